import { loggedBody } from "../../foundation/log/loggedBody";
import { logError } from "../../foundation/log/logger";
import { imageFileName } from "../../foundation/pictures/imageFileName";
import { noteLatestPhoto } from "../../foundation/pictures/latestPhoto";
import { readPicture } from "../../foundation/pictures/readPicture";
import { withoutQuery } from "../../foundation/requests/webAddresses";
import { networkErrorText, text } from "../../l10n/texts";
import { saveFile, shareFile } from "../../platform/shareSheet";
import { showToast } from "../overlay/showToast";

/** A source is a web address or the path of one of the app's own files. */
async function readImageFile(source: string): Promise<File> {
  const image = await readPicture(source, withoutQuery(source));
  return new File([image], imageFileName(source, image.type), { type: image.type });
}

/** Puts a picture among the user's own ones. */
export async function saveImage(source: string): Promise<void> {
  try {
    const image = await readImageFile(source);
    saveFile(image);
    noteLatestPhoto(image);
    showToast(text("savedToDevice"));
  } catch (error) {
    logError("ImageUtil", `saveImage: ${loggedBody(source.slice(0, 100))}`, error);
    showToast(text("imageSaveFailed"), { type: "error" });
  }
}

/** Hands a picture to the phone's share sheet. */
export async function shareImage(source: string): Promise<void> {
  try {
    if ((await shareFile(await readImageFile(source))) === "saved") showToast(text("savedToDevice"));
  } catch (error) {
    logError("ImageUtil", `shareImage: ${loggedBody(source.slice(0, 100))}`, error);
    showToast(networkErrorText(), { type: "error" });
  }
}
