/*
 * Takes a photo from the picker through cropping to the upload, and puts its address into the
 * editor's edits. `photo` holds the picture until it's uploaded and `upload` holds the running
 * attempt, so a save can wait for it or start another. After a failure the photo stays in the
 * editor, and saving tries again.
 */
import { logError, logInfo } from "../../foundation/log/logger";
import { UploadModule, uploadFile } from "../../foundation/requests/uploadFile";
import { withoutQuery } from "../../foundation/requests/webAddresses";
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { files } from "../../platform/files";
import { showToast } from "../../ui/overlay/showToast";
import { cropImage } from "../../ui/pictures/crop/cropImage";
import type { CreateBotViewModel } from "./CreateBotViewModel";

const tag = "CreateBotViewModel";

/** Lets the user choose a photo and crop it to the bot's picture, which shows at once. Call it right in the tap. */
export async function changePicture(editor: CreateBotViewModel): Promise<void> {
  const [path] = await services.fileManager.pickPhoto();
  const picked = path && (await files.read(path));
  if (!picked) return logInfo(tag, "pick photo failure");
  // After a failed crop the handler returns undefined, so the check below ends the method.
  const photo = await cropImage(picked, { title: text("botPicture"), round: true, ratios: ["1:1"] }).catch((error) => {
    logError(tag, "the photo can't be shown", error);
    showToast(text("loadFailed"), { type: "error" });
  });
  if (!photo || editor.disposed) return;
  editor.update({ photo });
  await uploadPhoto(editor);
}

/** Uploads the chosen photo, if there is one. Returns false when that failed. */
export async function uploadPhoto(editor: CreateBotViewModel): Promise<boolean> {
  if (!editor.photo) return true;
  // A save during the upload joins the running attempt instead of sending the photo twice.
  editor.upload ??= sendPhoto(editor, editor.photo);
  const isSent = await editor.upload;
  // Cleared also after a failure; otherwise the next call would get the old result back.
  editor.upload = undefined;
  return isSent;
}

async function sendPhoto(editor: CreateBotViewModel, photo: Blob): Promise<boolean> {
  editor.update({ isPictureBusy: true });
  try {
    const { cdnUrl } = await uploadFile(photo, {
      filename: `${crypto.randomUUID()}.jpg`,
      module: UploadModule.chatBot,
      location: "chat_bot_avatar",
    });
    // Handled like a failed upload: the catch below logs it and returns false.
    if (!cdnUrl) throw new Error("cdn url is null");
    await services.imageCache.putFile(withoutQuery(cdnUrl), photo).catch(() => {}); // only saves a download
    // The address is set before the photo is cleared, so that no listener sees the former picture
    // in between.
    editor.edit({ logoUrl: cdnUrl });
    editor.update({ photo: undefined });
    return true;
  } catch (error) {
    logError(tag, "upload avatar failed", error);
    return false;
  } finally {
    editor.update({ isPictureBusy: false });
  }
}
