/*
 * Reads a picture from the device and uploads it under a random name, turning every failure into a
 * log entry and undefined.
 */
import { logError } from "../../foundation/log/logger";
import { type UploadedFileUrls, type UploadModule, uploadFile } from "../../foundation/requests/uploadFile";
import { files } from "../../platform/files";
import { extensionOf } from "../records/fileType";

/** Hands one of the app's own pictures to the service. Answers nothing when that fails. */
export async function uploadImage(path: string, module: UploadModule): Promise<UploadedFileUrls | undefined> {
  try {
    const image = await files.read(path);
    if (!image) throw new Error("file not exist");
    const extension = extensionOf(path);
    // The slice covers the whole picture and only gives it another type.
    const urls = await uploadFile(image.slice(0, image.size, "image/*"), {
      filename: `${crypto.randomUUID()}${extension && `.${extension}`}`,
      module,
    });
    // Thrown for the `catch` below, so an answer without this address counts as a failed upload.
    if (!urls.cdnUrl) throw new Error("cdn url is null");
    return urls;
  } catch (error) {
    logError("image_upload_manager", `upload image failure, ${path}`, error);
    return undefined;
  }
}
