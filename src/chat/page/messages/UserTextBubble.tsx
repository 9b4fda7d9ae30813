/*
 * Draws the words of a question in a bubble with a long-press menu, below the passage that it
 * quotes, if any. containsMath decides between ReplyText, which interprets the markup, and a plain
 * paragraph in which only links are made out. The quote stands outside the menu's frame, so a long
 * press on it doesn't open the menu.
 */
import { useNotifier } from "../../../foundation/useNotifier";
import { LongPressMenuFrame } from "../../../ui/overlay/LongPressMenuFrame";
import { ReplyText } from "../../../ui/reply/ReplyText";
import { containsMath } from "../../../ui/reply/reading/mathsSyntax";
import { openLink } from "../../../ui/web/openLink";
import { LinkifiedText } from "./LinkifiedText";
import type { MessageContentProps } from "./messageContents";
import { QuoteExcerpt } from "./QuoteExcerpt";
import styles from "./UserTextBubble.module.css";
import { useMessageMenu } from "./useMessageMenu";

/** A question as it was typed. One with formulas is drawn like an answer. */
export function UserTextBubble({ row, isLast }: MessageContentProps) {
  // Both the check for formulas and the drawing use this one value, so a changed text can also
  // change the way it is drawn.
  const text = useNotifier(row, ({ text }) => text);
  const menu = useMessageMenu(row, isLast);
  return (
    <>
      <QuoteExcerpt row={row} />
      <LongPressMenuFrame items={menu}>
        <div className={styles.bubble}>
          {containsMath(text) ? (
            <ReplyText text={text} onLinkTap={(address) => openLink(address, "chat")} />
          ) : (
            <p className={styles.plain}>
              <LinkifiedText text={text} />
            </p>
          )}
        </div>
      </LongPressMenuFrame>
    </>
  );
}
