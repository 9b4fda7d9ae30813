import type { FileAttachmentEntity } from "../../data/tables/appTables";
import { services } from "../../foundation/services";

/** Lets the user choose a photo and keeps it. Call it right in the tap. Answers nothing when they choose none. */
export async function pickPhotoAttachment(): Promise<FileAttachmentEntity | undefined> {
  const { fileAttachments, fileManager } = services;
  const [path] = await fileManager.pickPhoto();
  return path === undefined ? undefined : fileAttachments.add(path);
}
