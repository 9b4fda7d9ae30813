/*
 * Draws the actions below an answer: answering again, copying, reading aloud, sharing, and the
 * cards that lead further. Row and chat are both observed, because an answer can be complete while
 * the chat is still at work. The whole bar is left out for image bots, for rows that can't be
 * acted on and for a part of the answer in progress. Copying and reading aloud need text, so an
 * answer without any keeps only the other actions.
 */
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { SizedAssetIcon } from "../../../ui/controls/SizedAssetIcon";
import { copyText } from "../../../ui/reply/copyText";
import { spellOutArtifacts } from "../../artifacts/writtenArtifacts";
import type { ChatViewModel } from "../../ChatViewModel";
import type { MessageItemViewModel } from "../../MessageItemViewModel";
import { shareConversation } from "../../share/openSharePage";
import { ShareButton } from "../../share/ShareButton";
import { CompareAnswersCard } from "../compare/CompareAnswersCard";
import { ReadAloudButton } from "../ReadAloudButton";
import { SearchGuideChip } from "../SearchGuideChip";
import styles from "./MessageActionBar.module.css";
import { RecommendedAction } from "./RecommendedAction";

interface MessageActionBarProps {
  row: MessageItemViewModel;
  chat: ChatViewModel;
}

/** What can be done with the newest answer, once it is complete. */
export function MessageActionBar({ row, chat }: MessageActionBarProps) {
  const text = useTexts();
  const hasActions = useNotifier(row, canBeActedOn);
  const isImageBot = useNotifier(chat, (chat) => chat.isImageBot);
  // True also while the chat answers something else than this row, which is why it alone doesn't
  // hide the bar.
  const isAnswering = useNotifier(chat, ({ isGenerating }) => isGenerating);
  // Of an answer in several messages each is complete before the next one is there.
  const goesOn = useNotifier(chat, ({ isGenerating, replyId }) => isGenerating && row.id.startsWith(replyId!));
  // The replyId is looked at only while the chat generates. A row whose id begins with it belongs
  // to the running answer, so its actions wait until the last part is done.
  if (!hasActions || isImageBot || goesOn) return null;
  // During another answer these blocks and the refresh button stay mounted and merely get one more
  // class. Copying and reading aloud are left as they are, since they only need the finished text.
  const further = `${styles.further} ${isAnswering ? styles.keepsPlace : ""}`;
  return (
    <>
      <div className={styles.bar}>
        <SizedAssetIcon
          className={isAnswering ? styles.keepsPlace : ""}
          name="v3/line/refresh"
          ariaLabel={text("answerAgain")}
          iconSize={20}
          boxSize={36}
          onTap={() => chat.answerAgain()}
        />
        {row.text && (
          <SizedAssetIcon
            name="v5/line/copy"
            ariaLabel={text("copy")}
            iconSize={20}
            boxSize={36}
            onTap={() => copyText(spellOutArtifacts(row.copiedText))}
          />
        )}
        {row.text && (
          <ReadAloudButton
            itemId={row.id}
            words={row.copiedText}
            iconSize={20}
            onTap={() => services.eventTracker.reportEvent("chat_message_read_aloud_click")}
          />
        )}
        <div className={further}>
          <ShareButton className={styles.share} onTap={() => shareConversation(chat)} />
          <RecommendedAction row={row} chat={chat} />
        </div>
      </div>
      <div className={further}>
        <CompareAnswersCard row={row} chat={chat} />
      </div>
      <SearchGuideChip row={row} />
    </>
  );
}

/** Not the summary of a video, nor a message that only a newer version understands. */
function canBeActedOn({ isGenerating, data }: MessageItemViewModel): boolean {
  // Data of other types has no isVideoSummary at all, so its presence is checked before its value.
  return !isGenerating && data !== undefined && !("isVideoSummary" in data && data.isVideoSummary);
}
