/*
 * Draws a notice with a cross while the input's isEditing is set, and nothing otherwise. It keeps
 * no state of its own: the cross calls cancelEditing, and the banner goes once the input notifies
 * that editing is over.
 */
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { SizedAssetIcon } from "../../../ui/controls/SizedAssetIcon";
import type { VeskConversationInputViewModel } from "../../input/VeskConversationInputViewModel";
import styles from "./EditBanner.module.css";

/** Says that the next question takes the place of a sent one. */
export function EditBanner({ input }: { input: VeskConversationInputViewModel }) {
  const text = useTexts();
  const isEditing = useNotifier(input, ({ isEditing }) => isEditing);
  if (!isEditing) return null;
  return (
    <div className={styles.banner}>
      <p className={styles.notice}>{text("editQuestion")}</p>
      <SizedAssetIcon
        name="v5/line/close"
        ariaLabel={text("commonCancel")}
        iconSize={20}
        boxSize={20}
        onTap={() => input.cancelEditing()}
      />
    </div>
  );
}
