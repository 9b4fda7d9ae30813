import { integer, optional, type RecordOf, record, text } from "../../foundation/record";
import { FileMetaInfo } from "./FileInfo";

/** How far the service is with reading a file. Any other number means that it still reads. */
export const IndexState = { read: 1, failed: 2, readToo: 3 } as const;

/** A file as the service knows it. */
export const FileRecord = record("FileRecord", {
  driveFileUid: optional(text),
  errorMessage: optional(text),
  fileChunks: optional(integer),
  fileMetaInfo: optional(FileMetaInfo),
  fileName: text,
  fileSize: integer,
  fileTokens: optional(integer),
  fileType: optional(text),
  fileUid: text,
  indexDesc: text,
  /** In per cent. */
  indexProgress: optional(integer),
  indexState: integer,
  objectUrl: text,
  url: optional(text),
});
export type FileRecord = RecordOf<typeof FileRecord>;
