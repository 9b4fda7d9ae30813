import type { FileAttachmentEntity } from "../../data/tables/appTables";
import { logWarning } from "../../foundation/log/logger";
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { decodePhoto } from "../../platform/decodePhoto";
import { files } from "../../platform/files";
import { showToast } from "../../ui/overlay/showToast";
import { pickPhotoAttachment } from "../engine/pickPhotoAttachment";

/** In bytes. */
const sizeLimit = 10 * 2 ** 20;

/** As `pickPhotoAttachment`, for templates and videos: the user is told when they can't take the photo. */
export async function choosePhoto(): Promise<FileAttachmentEntity | undefined> {
  const photo = await pickPhotoAttachment();
  if (!photo) return undefined;
  const { mimeType, filepath, cdnUrl } = photo;
  const isTooLarge = !cdnUrl && (await files.size(filepath)) > sizeLimit;
  const isKnown = mimeType === "image/jpeg" || mimeType === "image/png";
  if (isKnown && !isTooLarge && (await canDecode(filepath))) return photo;
  logWarning("ImageWorkFlowPage", `startWorkFlowGen ${mimeType} is not supported, broken or too large`);
  void services.fileAttachments.remove(photo);
  showToast(text("supportedImageFormats"), { type: "error" });
  return undefined;
}

async function canDecode(path: string): Promise<boolean> {
  try {
    const picture = await decodePhoto((await files.read(path))!, 64);
    picture.close();
    return true;
  } catch {
    return false;
  }
}
