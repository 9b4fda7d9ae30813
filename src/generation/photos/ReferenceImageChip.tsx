/*
 * Shows one attachment as a small row and holds no state of its own: the picture and what happens
 * on removal come from the parent.
 */
import type { FileAttachmentEntity } from "../../data/tables/appTables";
import { useTexts } from "../../l10n/useTexts";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { AttachmentPicture } from "./AttachmentPicture";
import styles from "./ReferenceImageChip.module.css";

interface ReferenceImageChipProps {
  picture: FileAttachmentEntity;
  /**
   * The chip stays until the parent stops rendering it.
   */
  onRemove: () => void;
}

/** A chosen picture with the name that the user knows, and a button that takes it away. */
export function ReferenceImageChip({ picture, onRemove }: ReferenceImageChipProps) {
  const text = useTexts();
  // A picture with id 0 is labelled with the general text, any other with its filename, whose own
  // letters set the direction.
  return (
    <div className={styles.chip}>
      <span className={styles.thumbnail}>
        <AttachmentPicture attachment={picture} />
      </span>
      <span className={styles.name} dir="auto">
        {picture.id === 0 ? text("referenceImage") : picture.filename}
      </span>
      <SizedAssetIcon
        name="v5/line/close_circle_outlined"
        ariaLabel={text("remove")}
        iconSize={20}
        boxSize={40}
        onTap={onRemove}
      />
    </div>
  );
}
