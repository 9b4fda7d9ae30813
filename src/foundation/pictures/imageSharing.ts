import { files } from "../../platform/files";
import { saveFile, shareFile } from "../../platform/shareSheet";
import { logError } from "../log/logger";
import { services } from "../services";
import { imageFileName } from "./imageFileName";

/** A source is a web address or the path of one of the app's own files. */
async function readImageFile(source: string): Promise<File> {
  const image = source.startsWith("http")
    ? await services.imageCache.fetchFile(source, source.split("?")[0])
    : await files.read(source);
  if (!image) throw new Error(`There is no file ${source}.`);
  return new File([image], imageFileName(source, image.type), { type: image.type });
}

/** Puts a picture among the user's own ones. */
export async function saveImage(source: string): Promise<void> {
  try {
    saveFile(await readImageFile(source));
    services.userMessages.showImageSaved();
  } catch (error) {
    logError("ImageUtil", `saveImage: ${source.slice(0, 100)}`, error);
    services.userMessages.showImageNotSaved();
  }
}

/** Hands a picture to the phone's share sheet. */
export async function shareImage(source: string): Promise<void> {
  try {
    await shareFile(await readImageFile(source));
  } catch (error) {
    logError("ImageUtil", `shareImage: ${source.slice(0, 100)}`, error);
    services.userMessages.showNetworkError();
  }
}
