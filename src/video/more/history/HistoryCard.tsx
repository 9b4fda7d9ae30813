/*
 * Draws one conversation of the history as a row that can be tapped or swiped. The tap is left to
 * the caller, while deleting is handled here: the uncovered button asks for confirmation and then
 * calls the repository. The card doesn't hide itself afterwards, so whoever supplies the
 * conversation has to take it out of the list.
 */
import type { ConversationEntity } from "../../../data/tables/coreTables";
import { withoutQuery } from "../../../foundation/requests/webAddresses";
import { services } from "../../../foundation/services";
import { RelativeTime } from "../../../l10n/RelativeTime";
import { text as currentText } from "../../../l10n/texts";
import { useTexts } from "../../../l10n/useTexts";
import { SwipeRevealRow } from "../../../ui/controls/lists/SwipeRevealRow";
import { SizedAssetIcon } from "../../../ui/controls/SizedAssetIcon";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { showConfirmDialog } from "../../../ui/overlay/showConfirmDialog";
import { NetworkImageView } from "../../../ui/pictures/NetworkImageView";
import { showNotStored } from "../../../ui/showNotStored";
import styles from "./HistoryCard.module.css";

interface HistoryCardProps {
  conversation: ConversationEntity;
  /** The chat shows this conversation now. */
  isCurrent: boolean;
  onTap: () => void;
}

/**
 * Returns without a change when the user declines. The button doesn't wait for the result, so a
 * failure has to be reported in here.
 */
async function deleteConversation(id: string): Promise<void> {
  const { conversationRepository } = services;
  const isSure = await showConfirmDialog({
    title: currentText("deleteConfirm"),
    content: currentText("moreChatDeleteExplanation"),
    confirmText: currentText("deleteButton"),
  });
  // The order matters: the repository is called only after a yes, and the notice appears only when
  // it answers that nothing was deleted.
  if (isSure && !(await conversationRepository.deleteConversationEntity(id))) showNotStored();
}

/** A conversation in the history. A swipe uncovers the button that deletes it. */
export function HistoryCard({ conversation, isCurrent, onTap }: HistoryCardProps) {
  const text = useTexts();
  const { id, title, digest, updatedAtMs, extra } = conversation;
  // `extra` may be absent, and so may the picture. The card then shows words alone.
  const picture = extra?.mimLastImageUrl;
  const remove = (
    <div className={styles.remove}>
      <SizedAssetIcon
        name="v3/line/delete"
        ariaLabel={text("deleteButton")}
        iconSize={20}
        boxSize={44}
        onTap={() => deleteConversation(id)}
      />
    </div>
  );
  // A conversation without a title gets the text for a new chat, and a digest that equals the
  // title is left out, so that the same words don't stand there twice. `aria-current` is left off
  // rather than set to false. The picture is cached under its address without the query, so
  // addresses that differ only there share one entry.
  return (
    <div className={styles.row}>
      <SwipeRevealRow actions={remove} extent={0.25}>
        <TapOpacity className={styles.card} aria-current={isCurrent || undefined} onTap={onTap}>
          <span className={styles.words}>
            <span className={styles.title} dir="auto">
              {isCurrent && <span className={styles.current}>{text("current")}</span>}
              {title || text("newChat")}
            </span>
            {digest && digest !== title && (
              <span className={styles.digest} dir="auto">
                {digest}
              </span>
            )}
            <time>
              <RelativeTime timeMs={updatedAtMs} />
            </time>
          </span>
          {picture && (
            <NetworkImageView
              url={picture}
              cacheKey={withoutQuery(picture)}
              width={79}
              height={79}
              fit="cover"
              className={styles.picture}
            />
          )}
        </TapOpacity>
      </SwipeRevealRow>
    </div>
  );
}
