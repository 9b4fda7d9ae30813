import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { SizedAssetIcon } from "../../../ui/controls/SizedAssetIcon";
import type { ChatInputHost } from "../../ChatInputHost";
import styles from "./EditBanner.module.css";

/** Says that the next question takes the place of a sent one. */
export function EditBanner({ host }: { host: ChatInputHost }) {
  const text = useTexts();
  const isEditing = useNotifier(host, ({ editedMessageId }) => editedMessageId !== undefined);
  if (!isEditing) return null;
  return (
    <div className={styles.banner}>
      <p className={styles.notice}>{text("editQuestion")}</p>
      <SizedAssetIcon
        name="v5/line/close"
        ariaLabel={text("commonCancel")}
        iconSize={20}
        boxSize={20}
        onTap={() => host.cancelEditing?.()}
      />
    </div>
  );
}
