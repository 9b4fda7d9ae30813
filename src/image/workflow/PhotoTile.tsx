/*
 * Draws one tile in two forms: an invitation with label and format hint while `photo` is
 * undefined, otherwise the picture with a badge and its name. It keeps no state; both forms call
 * the same `onPick`, and the new photo comes back through the props.
 */
import type { FileAttachmentEntity } from "../../data/tables/appTables";
import { AttachmentPicture } from "../../generation/photos/AttachmentPicture";
import { useTexts } from "../../l10n/useTexts";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { Icon } from "../../ui/theme/Icon";
import styles from "./PhotoTile.module.css";

interface PhotoTileProps {
  /**
   * The caller words it for the empty or the filled tile.
   */
  label: string;
  photo: FileAttachmentEntity | undefined;
  onPick: () => unknown;
}

/** A place for a photo. A tap chooses one, or another one. */
export function PhotoTile({ label, photo, onPick }: PhotoTileProps) {
  const text = useTexts();
  if (!photo) {
    return (
      <TapOpacity className={styles.tile} onTap={onPick}>
        <Icon name="v3/line/image_add" size={24} className={styles.icon} />
        <span className={styles.label}>{label}</span>
        <span className={styles.hint}>{text("supportedImageFormats")}</span>
      </TapOpacity>
    );
  }
  // The filled tile gets its label as accessible name too, since its content is mainly a picture.
  return (
    <TapOpacity className={styles.tile} ariaLabel={label} onTap={onPick}>
      <span className={styles.photo}>
        <AttachmentPicture attachment={photo} />
      </span>
      <span className={styles.badge}>
        <Icon name="v3/line/image_add" size={16} />
      </span>
      <span className={styles.name}>{label}</span>
    </TapOpacity>
  );
}
