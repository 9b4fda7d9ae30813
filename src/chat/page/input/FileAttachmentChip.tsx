/*
 * Draws one attachment as a chip with an icon, a name, a line about its state and buttons to retry
 * and remove. What it shows follows from task.state, so it is drawn anew as the upload moves on.
 * Retrying goes through retryUpload, removing through the shared remove button.
 */
import { fileTypeOf } from "../../../data/records/fileType";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { FileBadge } from "../../../ui/pictures/FileBadge";
import { fileTypeLabel } from "../../../ui/pictures/fileTypes";
import { SiteIcon } from "../../../ui/pictures/SiteIcon";
import { siteNameOf } from "../../../ui/pictures/siteNameOf";
import { Icon } from "../../../ui/theme/Icon";
import { AttachmentRemoveButton } from "./AttachmentRemoveButton";
import styles from "./FileAttachmentChip.module.css";
import type { AttachmentProps } from "./InputAttachmentRow";
import { retryUpload } from "./retryUpload";

export function FileAttachmentChip(props: AttachmentProps) {
  const { task, single } = props;
  const text = useTexts();
  const { status, file, progress, error, isHopeless } = useNotifier(task.state);
  // Set only for a web page. Without a sourceUrl the chip falls back to the file badge, and with
  // neither title nor address to the file's name.
  const page = fileTypeOf(file) === "webpage" ? file.fileMetaInfo : undefined;
  const isUploading = status === "uploading";
  // Failure comes first in the state line: then the error stands there, during an upload the word
  // for it, and otherwise the site's name or the file type's label. Only a failure that isn't
  // hopeless gets the retry button.
  const hasFailed = status === "failed";
  return (
    <div className={`${styles.chip} ${single ? styles.single : ""}`}>
      {page?.sourceUrl ? (
        <SiteIcon address={page.sourceUrl} size={32} />
      ) : (
        <FileBadge extension={file.fileExt} progress={isUploading ? progress : undefined} failed={hasFailed} />
      )}
      <div className={styles.words}>
        <p className={styles.name} dir="auto">
          {page?.title || page?.sourceUrl || file.fileName}
        </p>
        <p className={`${styles.state} ${hasFailed ? styles.error : ""}`}>
          {hasFailed
            ? error
            : isUploading
              ? text("uploading")
              : page?.sourceUrl
                ? siteNameOf(page.sourceUrl)
                : fileTypeLabel(file.fileExt)}
        </p>
      </div>
      {hasFailed && !isHopeless && (
        <TapOpacity className={styles.retry} ariaLabel={text("retry")} onTap={() => void retryUpload(task)}>
          <Icon name="v5/line/refresh" size={20} />
        </TapOpacity>
      )}
      <div className={styles.remove}>
        <AttachmentRemoveButton {...props} />
      </div>
    </div>
  );
}
