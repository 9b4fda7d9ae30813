import { Icon } from "../theme/Icon";
import styles from "./FileBadge.module.css";
import { fileTypeColour, fileTypeIcon } from "./fileTypes";
import { ProgressRing } from "./ProgressRing";

interface FileBadgeProps {
  /** The file's extension. */
  extension: string | undefined;
  /** From 0 to 1, while the file is on its way. */
  progress?: number | undefined;
  failed?: boolean;
}

/** Stands for a file in lists and messages: a drawing on the colour of its kind. */
export function FileBadge({ extension, progress, failed = false }: FileBadgeProps) {
  return (
    <span className={styles.badge} style={{ background: fileTypeColour(extension) }}>
      {progress === undefined ? (
        <Icon name={failed ? "v3/line/info" : fileTypeIcon(extension)} size={20} />
      ) : (
        <ProgressRing progress={progress} />
      )}
    </span>
  );
}
