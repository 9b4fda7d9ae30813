import type { FileInfo } from "../records/FileInfo";
import type { FileRecord } from "../records/FileRecord";
import { extensionOf, fileTypeOf, isImageExtension } from "../records/fileType";

/** A file that the service has read, as messages carry it. */
export function fileInfoFromRecord(record: FileRecord): FileInfo {
  const type = fileTypeOf({ fileType: record.fileType ?? "" });
  const byType = isImageExtension(type) ? "jpeg" : type === "webpage" ? "json" : type;
  return {
    fileChunks: record.fileChunks ?? 0,
    fileExt: extensionOf(record.fileName) || extensionOf(record.objectUrl.split("?")[0]!) || byType,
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
