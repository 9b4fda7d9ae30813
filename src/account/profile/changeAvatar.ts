/*
 * Takes a new profile picture from the photo picker through cropping and upload to the saved
 * profile. Each step needs the result of the one before, and the flow ends early when one gives
 * nothing. The account's lifetime is checked after the slow steps, so that a picture chosen in one
 * account isn't saved in another.
 */
import { currentAccount } from "../../foundation/account";
import { logError, logInfo } from "../../foundation/log/logger";
import { isCancelled } from "../../foundation/requests/RequestError";
import { UploadModule, uploadFile } from "../../foundation/requests/uploadFile";
import { services } from "../../foundation/services";
import { requestFailedText, successText, text } from "../../l10n/texts";
import { files } from "../../platform/files";
import { hideLoading, showLoading } from "../../ui/overlay/showLoading";
import { showToast } from "../../ui/overlay/showToast";
import { cropImage } from "../../ui/pictures/crop/cropImage";
import { saveProfile } from "./saveProfile";

const tag = "UserInformationViewModel";

/** Lets the user choose a photo and cut out their new picture. Call it directly in the tap's handler. */
export async function changeAvatar(): Promise<void> {
  // Taken before the first await, while it still belongs to the account in which the user tapped.
  const { lifetime } = currentAccount.value;
  const [path] = await services.fileManager.pickPhoto();
  const photo = path && (await files.read(path));
  if (!photo) return logInfo(tag, "pick photo failure");
  logInfo(tag, "start crop avatar");
  // After a failure the handler returns undefined, which the check below treats like a crop
  // without a result.
  const picture = await cropImage(photo, { title: text("changeAvatar"), round: true }).catch((error) => {
    logError(tag, "the photo can't be shown", error);
    showToast(text("loadFailed"), { type: "error" });
  });
  if (!picture || lifetime.aborted) return;
  showLoading();
  try {
    const filename = `${crypto.randomUUID()}.jpg`;
    const { cdnUrl } = await uploadFile(picture, { filename, module: UploadModule.userAvatar });
    if (!cdnUrl) throw new Error("cdn url is null");
    await services.imageCache.putFile(cdnUrl, picture).catch(() => {}); // the picture then loads from the service
    // The account may have been left during the upload. Without this the profile saved next could
    // be that of another account.
    lifetime.throwIfAborted();
    // saveProfile has shown the reason already, so no second toast follows. The loading sign still
    // goes, in the finally block.
    if (!(await saveProfile({ avatar: cdnUrl }))) return;
    logInfo(tag, "avatar changed");
    services.eventTracker.reportEvent("settings_profile_edit_avatar_success");
    showToast(successText());
  } catch (error) {
    if (isCancelled(error)) return;
    logError(tag, "upload avatar failed", error);
    showToast(requestFailedText(), { type: "error" });
  } finally {
    hideLoading();
  }
}
