import type { FileAttachmentEntity } from "../../data/tables/appTables";
import { photoTypeOf } from "../../data/uploads/photoTypeOf";
import { logWarning } from "../../foundation/log/logger";
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { decodePhoto } from "../../platform/decodePhoto";
import { files } from "../../platform/files";
import { showToast } from "../../ui/overlay/showToast";

/** In bytes. */
const sizeLimit = 10 * 2 ** 20;

/**
 * As `pickPhotoAttachment`, for templates and videos: the user is told when they can't take the photo. It isn't kept then,
 * and stays wherever it is in use already.
 */
export async function choosePhoto(): Promise<FileAttachmentEntity | undefined> {
  const [path] = await services.fileManager.pickPhoto();
  if (path === undefined) return undefined;
  const photo = await files.read(path);
  if (photo && (await canBeChanged(photo))) return services.fileAttachments.add(path);
  logWarning("ImageWorkFlowPage", `startWorkFlowGen ${photo?.type} is not supported, broken or too large`);
  showToast(text("supportedImageFormats"), { type: "error" });
  return undefined;
}

async function canBeChanged(photo: File): Promise<boolean> {
  const type = await photoTypeOf(photo);
  const isKnown = type === "image/jpeg" || type === "image/png";
  return isKnown && photo.size <= sizeLimit && (await canDecode(photo));
}

async function canDecode(photo: File): Promise<boolean> {
  try {
    const picture = await decodePhoto(photo, 64);
    picture.close();
    return true;
  } catch {
    return false;
  }
}
