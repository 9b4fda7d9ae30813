import type { FileInfo } from "../../../../data/records/FileInfo";
import { fileTypeOf } from "../../../../data/records/fileType";
import { formatFileSize } from "../../../../foundation/values/formatFileSize";
import { FileBadge } from "../../../../ui/pictures/FileBadge";
import { SiteIcon } from "../../../../ui/pictures/SiteIcon";
import { siteNameOf } from "../../../../ui/pictures/siteNameOf";
import styles from "./FileCard.module.css";

/** A file of a question, or the web page that it is about. */
export function FileCard({ file }: { file: FileInfo }) {
  const { fileExt, fileName = "", fileSize = 0, fileMetaInfo } = file;
  const page = fileTypeOf(file) === "webpage" && fileMetaInfo?.sourceUrl;
  return (
    <div className={styles.card}>
      {page ? <SiteIcon address={page} size={32} /> : <FileBadge extension={fileExt} />}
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
