/*
 * Draws a card with a sign and two lines of words: badge, name and size for a file, or site icon,
 * title and site name for a web page. While an upload is given and running, a progress ring lies
 * over the sign.
 */
import type { FileInfo } from "../../../../data/records/FileInfo";
import { fileTypeOf } from "../../../../data/records/fileType";
import type { FileUpLoadTask } from "../../../../data/uploads/FileUpLoadTask";
import { useNotifier } from "../../../../foundation/useNotifier";
import { formatFileSize } from "../../../../foundation/values/formatFileSize";
import { FileBadge } from "../../../../ui/pictures/FileBadge";
import { ProgressRing } from "../../../../ui/pictures/ProgressRing";
import { SiteIcon } from "../../../../ui/pictures/SiteIcon";
import { siteNameOf } from "../../../../ui/pictures/siteNameOf";
import styles from "./FileCard.module.css";

interface FileCardProps {
  file: FileInfo;
  /** Undefined once the service has read the file. */
  upload: FileUpLoadTask | undefined;
}

/** A file of a question, or the web page that it is about. */
export function FileCard({ file, upload }: FileCardProps) {
  const { fileExt, fileName = "", fileSize = 0, fileMetaInfo } = file;
  // Holds the address of the page, or something falsy. A web page without a source address is
  // therefore drawn as a file, and the checks of page below also guarantee that fileMetaInfo is
  // there.
  const page = fileTypeOf(file) === "webpage" && fileMetaInfo?.sourceUrl;
  return (
    <div className={styles.card}>
      <span className={styles.sign}>
        {page ? <SiteIcon address={page} size={32} /> : <FileBadge extension={fileExt} />}
        {upload && <UploadProgress upload={upload} />}
      </span>
      <div className={styles.words}>
        <p className={styles.name} dir="auto">
          {page ? fileMetaInfo.title || page : fileName}
        </p>
        <p className={styles.detail}>
          <bdi>{page ? siteNameOf(page) : formatFileSize(fileSize)}</bdi>
        </p>
      </div>
    </div>
  );
}

/**
 * A component of its own, so that the hook runs only when there is an upload, and each step of
 * progress draws the ring again but not the card.
 */
function UploadProgress({ upload }: { upload: FileUpLoadTask }) {
  const { status, progress } = useNotifier(upload.state);
  if (status !== "uploading") return null;
  return (
    <span className={styles.veil}>
      <ProgressRing progress={progress} />
    </span>
  );
}
