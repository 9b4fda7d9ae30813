import type { FileAttachmentEntity } from "../../data/tables/appTables";
import { logWarning } from "../../foundation/log/logger";
import { services } from "../../foundation/services";
import { type PlainMessageKey, text } from "../../l10n/texts";
import { decodePhoto } from "../../platform/decodePhoto";
import { files } from "../../platform/files";
import { showToast } from "../../ui/overlay/showToast";

/** Finds what speaks against a photo. */
type PhotoCheck = (photo: File) => Promise<PlainMessageKey | undefined>;

export const checkPicture: PhotoCheck = async (photo) => {
  try {
    const picture = await decodePhoto(photo, 64);
    picture.close();
    return undefined;
  } catch {
    return "notAPicture";
  }
};

/**
 * Lets the user choose a photo and keeps it. Call it right in the tap. Returns nothing when they choose none, or one that
 * can't be taken: then they are told why.
 */
export async function pickPhotoAttachment(check = checkPicture): Promise<FileAttachmentEntity | undefined> {
  const [path] = await services.fileManager.pickPhoto();
  if (path === undefined) return undefined;
  const photo = (await files.read(path))!;
  const objection = await check(photo);
  const kept = objection ? undefined : await services.fileAttachments.add(path);
  if (kept) return kept;
  logWarning("FileAttachmentManager", `a photo of the type ${photo.type} can't be taken: ${objection}`);
  showToast(text(objection ?? "unknownErrorTryAgain"), { type: "error" });
  return undefined;
}
