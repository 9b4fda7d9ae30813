/*
 * Draws two ready-made questions about an attached photo and hands the tapped one to the host's
 * sendInputText. Field and host are watched apart: text in the field makes the pair inert, while a
 * photo that hasn't arrived or a host that is busy only takes the tap handler away.
 */
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { Icon } from "../../../ui/theme/Icon";
import type { ChatInputHost } from "../../input/ChatInputHost";
import styles from "./AttachmentPromptPair.module.css";

interface AttachmentPromptPairProps {
  host: ChatInputHost;
  /** The photo has arrived. */
  isReady: boolean;
}

/** Two questions about a photo, as long as the user writes none: a tap would take its place. */
export function AttachmentPromptPair({ host, isReady }: AttachmentPromptPairProps) {
  const text = useTexts();
  const isTextEmpty = useNotifier(host.input, ({ isTextEmpty }) => isTextEmpty);
  // Both must hold: during a reply the prompts stay in sight but get no onTap.
  const canAsk = useNotifier(host, ({ canSend, isGenerating }) => canSend && !isGenerating);
  return (
    <div className={styles.pair} inert={!isTextEmpty}>
      {[text("describePicture"), text("extractTextFromImage")].map((prompt) => (
        <TapOpacity
          key={prompt}
          className={styles.prompt}
          onTap={isReady && canAsk ? () => host.sendInputText(prompt) : undefined}
        >
          <span className={styles.text}>{prompt}</span>
          <Icon name="v5/line/arrow_right" size={12} />
        </TapOpacity>
      ))}
    </div>
  );
}
