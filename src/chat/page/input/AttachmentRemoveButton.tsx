/*
 * Draws the small cross that takes one task out of the attachments of the host's input, and leaves
 * everything else about the question as it is.
 */
import { useTexts } from "../../../l10n/useTexts";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { Icon } from "../../../ui/theme/Icon";
import styles from "./AttachmentRemoveButton.module.css";
import type { AttachmentProps } from "./InputAttachmentRow";

export function AttachmentRemoveButton({ host, task }: AttachmentProps) {
  const text = useTexts();
  return (
    <TapOpacity className={styles.button} ariaLabel={text("remove")} onTap={() => host.input.attachments.remove(task)}>
      <Icon name="v5/line/close" size={12} />
    </TapOpacity>
  );
}
