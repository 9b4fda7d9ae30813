import { memo } from "react";
import { useNotifier } from "../../../foundation/useNotifier";
import { useChat } from "../CurrentChat";
import { AnswerVersionPager } from "./AnswerVersionPager";
import { AssistantTextContent } from "./AssistantTextContent";
import { BotMessageHeader } from "./BotMessageHeader";
import { MessageActionBar } from "./MessageActionBar";
import styles from "./MessageRow.module.css";
import { UserTextBubble } from "./UserTextBubble";

/** One message. A streamed item draws its row again and nothing else. */
export const MessageRow = memo(function MessageRow({ id }: { id: string }) {
  const { messageList } = useChat();
  const row = messageList.row(id);
  const isLast = useNotifier(messageList, ({ shownIds }) => shownIds.at(-1) === id);
  if (row.isFromUser) {
    return (
      <article className={`${styles.row} ${styles.question}`}>
        <AnswerVersionPager row={row} />
        <UserTextBubble row={row} isLast={isLast} />
      </article>
    );
  }
  return (
    <article className={styles.row}>
      <BotMessageHeader row={row} />
      <AssistantTextContent row={row} isLast={isLast} />
      {isLast && <MessageActionBar row={row} />}
    </article>
  );
});
