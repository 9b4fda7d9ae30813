import { comparePayloadOf } from "../../../data/records/messageParts";
import { MessageType } from "../../../foundation/enumerations";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { useMessageRowContext } from "../messages/MessageRowContext";
import type { MessageContentProps } from "../messages/messageContents";
import { CompareAnswerCard } from "./CompareAnswerCard";
import styles from "./CompareAnswersRow.module.css";

/** The answers of several bots: side by side in a chat, below one another where they are only read. */
export function CompareAnswersRow({ row }: MessageContentProps) {
  const text = useTexts();
  const { live } = useMessageRowContext();
  const answers = useNotifier(row, ({ content }) =>
    content.type === MessageType.compare ? comparePayloadOf(content) : [],
  );
  return (
    <ul className={live ? styles.strip : styles.column} aria-label={text("compareTo")}>
      {answers.map((answer) => (
        <CompareAnswerCard key={answer.itemId} answer={answer} messageId={row.id} />
      ))}
    </ul>
  );
}
