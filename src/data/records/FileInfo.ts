/*
 * Describes a file attached to a message, together with details of its origin or sound that
 * `FileRecord` uses as well.
 */
import { flag, integer, optional, type RecordOf, real, record, text } from "../../foundation/record";

export const FileMetaInfo = record("FileMetaInfo", {
  /** In seconds. */
  audioDuration: optional(real),
  audioLanguage: optional(text),
  browserTabIcon: optional(text),
  browserTabTitle: optional(text),
  desc: optional(text),
  sourceUrl: optional(text),
  title: optional(text),
});
/**
 * `real` keeps the fraction of `audioDuration`; `integer` would turn 12.7 into 12.
 */
export type FileMetaInfo = RecordOf<typeof FileMetaInfo>;

/** A file attached to a message. `fileTypeOf` tells its type. */
export const FileInfo = record("FileInfo", {
  fileChunks: optional(integer),
  fileExt: optional(text),
  fileMetaInfo: optional(FileMetaInfo),
  fileName: optional(text),
  fileSize: optional(integer),
  fileTokens: optional(integer),
  fileType: optional(text),
  fileUid: optional(text),
  fileUrl: optional(text),
  useFullText: optional(flag),
});
/**
 * Nothing is required, so an older entry with only a `file_name` still reads.
 */
export type FileInfo = RecordOf<typeof FileInfo>;
