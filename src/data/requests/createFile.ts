import { flag, integer, optional, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";
import { FileMetaInfo } from "../records/FileInfo";
import { FileRecord } from "../records/FileRecord";

/** Has the service read an uploaded file. */
export const createFile = serviceCall("POST", "/files/create_file", {
  fields: {
    embedding: flag,
    fileMetaInfo: optional(FileMetaInfo),
    fileName: text,
    fileSize: integer,
    fileType: text,
    objectUrl: text,
    parse: flag,
  },
  reply: FileRecord,
});
