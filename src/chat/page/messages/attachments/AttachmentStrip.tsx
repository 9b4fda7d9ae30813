import type { FileInfo } from "../../../../data/records/FileInfo";
import { isImageFile } from "../../../../data/records/fileType";
import type { FileUpLoadTask } from "../../../../data/uploads/FileUpLoadTask";
import styles from "./AttachmentStrip.module.css";
import { FileCard } from "./FileCard";
import { SentPicture } from "./SentPicture";

interface AttachmentStripProps {
  files: readonly FileInfo[];
  /** What is still on its way. */
  upload: FileUpLoadTask | undefined;
}

/** The files of a question, side by side. */
export function AttachmentStrip({ files, upload }: AttachmentStripProps) {
  if (files.length === 0) return null;
  return (
    <ul className={styles.strip}>
      {files.map((file, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a sent question keeps its files
        <li key={index}>
          {isImageFile(file) ? (
            <SentPicture file={file} single={files.length === 1} />
          ) : (
            <FileCard file={file} upload={upload} />
          )}
        </li>
      ))}
    </ul>
  );
}
