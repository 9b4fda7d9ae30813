/*
 * Lays out the answers of a compare message as a list of cards. In a live chat the list is a strip
 * that scrolls sideways, and when it comes to rest, the card in front is passed to stickyBottom.
 */
import type { UIEvent } from "react";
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
  // A message of another type gives an empty list.
  const answers = useNotifier(row, ({ content }) =>
    content.type === MessageType.compare ? comparePayloadOf(content) : [],
  );
  /** A card has snapped into its place. */
  const onScrollEnd = ({ currentTarget: strip }: UIEvent) => {
    const { left, right } = strip.getBoundingClientRect();
    const middle = (left + right) / 2;
    // The card in front is the one that covers the middle of the strip. For a strip from 0 to 400
    // the middle is 200, so a card from 30 to 370 is found and one from 380 on isn't.
    const isInFront = (card: Element) => {
      const box = card.getBoundingClientRect();
      return box.left <= middle && middle <= box.right;
    };
    const card = [...strip.children].find(isInFront);
    // If the middle falls into a gap between cards, none is found and the scroll position is left
    // alone.
    if (card) live?.stickyBottom.showBeginning(card);
  };
  return (
    <ul
      className={live ? styles.strip : styles.column}
      aria-label={text("compareTo")}
      onScrollEnd={live && onScrollEnd}
    >
      {answers.map((answer) => (
        <CompareAnswerCard key={answer.itemId} answer={answer} messageId={row.id} />
      ))}
    </ul>
  );
}
