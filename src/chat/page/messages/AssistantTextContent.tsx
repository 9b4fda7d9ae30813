import { openUrlExternally } from "../../../foundation/requests/webAddresses";
import { useNotifier } from "../../../foundation/useNotifier";
import { LoadingDots } from "../../../ui/controls/LoadingDots";
import { LongPressMenuFrame } from "../../../ui/overlay/LongPressMenuFrame";
import { ReplyText } from "../../../ui/reply/ReplyText";
import type { MessageItemViewModel } from "../../MessageItemViewModel";
import styles from "./AssistantTextContent.module.css";
import { useMessageMenu } from "./useMessageMenu";

interface AssistantTextContentProps {
  row: MessageItemViewModel;
  isLast: boolean;
}

/** An answer as far as it has come, and why there is no more of it. */
export function AssistantTextContent({ row, isLast }: AssistantTextContentProps) {
  const { text, errorText, isWaiting, isGenerating } = useNotifier(row, readAnswer);
  const menu = useMessageMenu(row, isLast);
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
        <LongPressMenuFrame items={menu} enabled={!isGenerating}>
          <ReplyText
            text={text}
            streaming={isGenerating}
            blockActionsEnabled={!isGenerating}
            onLinkTap={openUrlExternally}
          />
        </LongPressMenuFrame>
      )}
      {errorText && (
        <div className={styles.error}>
          <ReplyText text={errorText} onLinkTap={openUrlExternally} />
        </div>
      )}
    </div>
  );
}

function readAnswer({ text, errorText, isWaiting, isGenerating }: MessageItemViewModel) {
  return { text, errorText, isWaiting, isGenerating };
}
