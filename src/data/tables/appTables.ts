import { FileAttachmentType, FileAttachmentUploadStatus, JumpTypeEnum } from "../../foundation/enumerations";
import { closedEnum, integer, optional, real, text, withDefault } from "../../foundation/record";
import { PopularToolTagEnum } from "../records/config/ToolListConfig";
import { position, truth } from "./columns";
import { type Columns, type RowOf, table } from "./table";

/** A tool from the service's list. */
export const toolEntities = table(
  "id",
  {
    id: text,
    title: optional(text),
    icon: optional(text),
    iconDark: optional(text),
    linkUrl: optional(text),
    /** Where the link opens. */
    type: optional(position({ ...JumpTypeEnum, unknown: "" })),
    tag: optional(position({ ...PopularToolTagEnum, unknown: "" })),
    isPinned: truth,
  },
  { isPinned: () => false },
);
export type ToolEntity = RowOf<typeof toolEntities>;

/** A local file on its way to the service. */
export const fileAttachmentEntities = table(
  "id",
  {
    id: integer,
    /** SHA-1 of the content. */
    digest: text,
    filename: text,
    filepath: text,
    cdnUrl: optional(text),
    objUrl: optional(text),
    /** From 0 to 1. */
    progress: real,
    status: withDefault(
      closedEnum(FileAttachmentUploadStatus, FileAttachmentUploadStatus.notUploaded),
      FileAttachmentUploadStatus.notUploaded,
    ),
    type: withDefault(closedEnum(FileAttachmentType, FileAttachmentType.image), FileAttachmentType.file),
    mimeType: optional(text),
  },
  {
    id: () => undefined,
    progress: () => 0,
    status: () => FileAttachmentUploadStatus.notUploaded,
    type: () => FileAttachmentType.file,
  },
);
export type FileAttachmentEntity = RowOf<typeof fileAttachmentEntities>;

/** The tables of the database that all accounts share, by their names in queries. */
export interface AppTables {
  tool_entities: Columns<ToolEntity>;
  file_attachment_entities: Columns<FileAttachmentEntity>;
}
