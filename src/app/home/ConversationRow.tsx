/*
 * Draws one conversation as a row whose tap hands the same entity to `openChat`. The row is
 * memoized, so a render of the list around it repaints it only when it gets another `conversation`
 * object.
 */
import { memo } from "react";
import { openChat } from "../../chat/openChat";
import type { ConversationEntity } from "../../data/tables/coreTables";
import { relativeTimeText } from "../../l10n/relativeTime";
import { useTexts } from "../../l10n/useTexts";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import styles from "./ConversationRow.module.css";

export const ConversationRow = memo(function ConversationRow({ conversation }: { conversation: ConversationEntity }) {
  const text = useTexts();
  // An empty title shows as the text for a new chat, and an empty digest leaves its line out.
  const { title, digest, updatedAtMs } = conversation;
  return (
    <TapOpacity className={styles.row} onTap={() => openChat({ conversation })}>
      <span className={styles.title} dir="auto">
        {title || text("newChat")}
      </span>
      <time className={styles.time}>{relativeTimeText(updatedAtMs)}</time>
      {digest && (
        <span className={styles.digest} dir="auto">
          {digest}
        </span>
      )}
    </TapOpacity>
  );
});
