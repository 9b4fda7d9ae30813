/*
 * Draws an answer while it is written and after it is complete, with its error text below when
 * there is one. The row's notifier supplies text and state, and until something has come only the
 * loading dots stand here. The finished text gets a long-press menu and, outside shared pages,
 * actions on its blocks. Taps on reference numbers reach the list of sources through a handler
 * that is provided around the text.
 */
import { useMemo } from "react";
import { MessageType } from "../../../foundation/enumerations";
import { useNotifier } from "../../../foundation/useNotifier";
import { LoadingDots } from "../../../ui/controls/LoadingDots";
import { LongPressMenuFrame } from "../../../ui/overlay/LongPressMenuFrame";
import { ReferenceTapHandler } from "../../../ui/reply/ReferenceTapHandler";
import { ReplyText } from "../../../ui/reply/ReplyText";
import { openLink } from "../../../ui/web/openLink";
import { WithArtifacts } from "../../artifacts/WithArtifacts";
import type { MessageItemViewModel } from "../../MessageItemViewModel";
import { sourcesOf } from "../../replySources";
import styles from "./AssistantTextContent.module.css";
import { useMessageRowContext } from "./MessageRowContext";
import type { MessageContentProps } from "./messageContents";
import { showReplySources } from "./sources/showReplySources";
import { useMessageMenu } from "./useMessageMenu";
import { useSummaryKind } from "./useSummaryKind";

/** An answer as far as it has come, and why there is no more of it. */
export function AssistantTextContent({ row, isLast }: MessageContentProps) {
  // Text and error don't exclude each other: an answer that broke off can show both.
  const { text, errorText, isWaiting, isGenerating, isCutOff } = useNotifier(row, readAnswer);
  const { isShared } = useMessageRowContext();
  const isAboutPage = useSummaryKind(row) === "page";
  const menu = useMessageMenu(row, isLast);
  // All hooks stand above the early return for the waiting state, since React needs them in the
  // same order at each draw.
  const references = useReferences(row);
  if (isWaiting) {
    return (
      <div className={styles.waiting}>
        <LoadingDots />
      </div>
    );
  }
  return (
    <div className={styles.answer}>
      {text && (
        <LongPressMenuFrame items={isGenerating ? [] : menu}>
          <ReferenceTapHandler value={references}>
            <WithArtifacts row={row}>
              <ReplyText
                text={text}
                streaming={isGenerating}
                cutOff={isCutOff}
                blockActionsEnabled={!isGenerating && !isShared}
                showCodeHeader={!isShared}
                hideNumbers={isAboutPage} // those of its paragraphs, which nobody sees here
                onLinkTap={(address) => openLink(address, "chat")}
              />
            </WithArtifacts>
          </ReferenceTapHandler>
        </LongPressMenuFrame>
      )}
      {errorText && (
        <div className={styles.error}>
          <ReplyText text={errorText} onLinkTap={(address) => openLink(address, "chat")} />
        </div>
      )}
    </div>
  );
}

/** Opens the source whose number was tapped in the text. */
function useReferences(row: MessageItemViewModel) {
  const { live } = useMessageRowContext();
  // The same handler object is kept until the row or the chat changes, so a growing text doesn't
  // hand a new context value to its readers at each step.
  return useMemo(
    () => ({
      onTapReference(number: string) {
        // The content is read at the time of the tap, so sources that came after the handler was
        // made are found too. Other message types have none, and then the tap does nothing.
        const sources = row.content.type === MessageType.qaText ? sourcesOf(row.content) : [];
        // In a shared conversation there is no live chat, and the events go nowhere.
        const report = (event: string) => live?.chat.trackChatEvent(event);
        if (sources.length) showReplySources({ sources, number: Number(number), report });
      },
    }),
    [row, live],
  );
}

function readAnswer({ text, errorText, isWaiting, isGenerating, isCutOff }: MessageItemViewModel) {
  return { text, errorText, isWaiting, isGenerating, isCutOff };
}
