import { useNotifier } from "../../../foundation/useNotifier";
import type { MessageItemViewModel } from "../../MessageItemViewModel";
import { BotAvatar } from "../BotAvatar";
import { useChat } from "../CurrentChat";
import { AnswerVersionPager } from "./AnswerVersionPager";
import styles from "./BotMessageHeader.module.css";

/** Who answered: the chat's bot, or the one that the question was addressed to. */
export function BotMessageHeader({ row }: { row: MessageItemViewModel }) {
  const chat = useChat();
  const addressed = useNotifier(row, ({ data }) => data?.atBotInfo);
  const bot = useNotifier(chat, ({ bot }) => bot);
  return (
    <header className={styles.header}>
      <BotAvatar uid={addressed?.uid ?? chat.botUid} logoUrl={addressed?.logoUrl ?? bot?.logoUrl} size={24} />
      <h2 className={styles.name} dir="auto">
        {addressed?.name ?? bot?.name}
      </h2>
      <AnswerVersionPager row={row} />
    </header>
  );
}
