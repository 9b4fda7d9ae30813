/*
 * Turns the service's record into the file info of a message, filling in missing counts with 0.
 */
import { withoutQuery } from "../../foundation/requests/webAddresses";
import type { FileInfo } from "../records/FileInfo";
import type { FileRecord } from "../records/FileRecord";
import { extensionOf, fileTypeOf } from "../records/fileType";

/** A file that the service has read, as messages carry it. */
export function fileInfoFromRecord(record: FileRecord): FileInfo {
  const type = fileTypeOf({ fileType: record.fileType ?? "" });
  // Used only when neither the file name nor the address yields an extension: "png" then becomes
  // "jpeg", and "webpage" becomes "json".
  const byType = /^(jpg|png|webp)$/.test(type) ? "jpeg" : type === "webpage" ? "json" : type;
  return {
    fileChunks: record.fileChunks ?? 0,
    fileExt: extensionOf(record.fileName) || extensionOf(withoutQuery(record.objectUrl)) || byType,
    fileMetaInfo: record.fileMetaInfo,
    fileName: record.fileName,
    fileSize: record.fileSize,
    fileTokens: record.fileTokens ?? 0,
    fileType: type,
    fileUid: record.fileUid,
    fileUrl: record.objectUrl,
    useFullText: true,
  };
}
