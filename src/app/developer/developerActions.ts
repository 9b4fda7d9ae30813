/*
 * Holds the actions behind the developer page's rows: restarting, erasing the database, sharing
 * the log, showing device data, opening a tab and dropping cached content. They work on the shared
 * services and report through toasts, dialogs or the share sheet.
 */
import { eraseDatabase } from "../../account/deletion/eraseAccountData";
import { DeviceInfo, getDeviceInfo } from "../../foundation/device/DeviceInfo";
import { JumpTypeEnum } from "../../foundation/enumerations";
import { appendToLogFile, logFilePath } from "../../foundation/log/appendToLogFile";
import { logWarning } from "../../foundation/log/logger";
import { maskSecrets } from "../../foundation/log/maskSecrets";
import { services } from "../../foundation/services";
import { files } from "../../platform/files";
import { shareFile } from "../../platform/shareSheet";
import { showMessageDialog } from "../../ui/overlay/showMessageDialog";
import { showToast } from "../../ui/overlay/showToast";
import { pages } from "../../ui/pages/pages";

/** Shows the reason, and loads the app anew two seconds later. */
export function restartApp(reason: string): void {
  logWarning("dev", "restart");
  showToast(reason);
  // The delay leaves the toast on screen for a while and gives settings written without waiting
  // some time to be stored.
  setTimeout(() => location.reload(), 2000);
}

/** Erases the account's database. After the restart there is a new, empty one. */
export async function cleanUpDatabase(): Promise<void> {
  // Disposed of before erasing, so the running app no longer holds the database that is about to
  // go. The restart comes last because this page's services can't use it any more.
  await services.coreDatabase.dispose();
  await eraseDatabase(services.accountManager.activeUserUid);
  restartApp("清除成功，应用自动退出，重新启动生效");
}

export async function shareLog(): Promise<void> {
  await appendToLogFile("");
  // A missing log file gives an empty text, so sharing still goes ahead.
  const log = (await (await files.read(logFilePath))?.text()) ?? "";
  await shareFile(new File([log], "tessor_log.text", { type: "text/plain" }));
}

export async function showDeviceInfo(): Promise<void> {
  // Secrets are masked in the finished JSON text, before it reaches the dialog.
  const content = maskSecrets(JSON.stringify(DeviceInfo.write(await getDeviceInfo()), undefined, 1));
  showMessageDialog({ tag: "device_info", title: "DeviceInfo", content, actions: [{ text: "Close" }] });
}

export async function showExploreTab(): Promise<void> {
  await pages.go("/home");
  // The home page is opened first for everybody; the explore tab follows only for a signed-in
  // user.
  if (services.accountManager.isSignedIn) await services.deepLinkRouter.route("/home?tab=explore", JumpTypeEnum.inApp);
}

/** Removes what the device has stored of the home page's content. The next refresh brings it back. */
export function clearContentCaches(): void {
  // These must match the stored keys letter by letter, including the uneven spelling of "key" and
  // "Key".
  const keys = [
    "app_banner_config_key",
    "app_tool_config_Key",
    "ai_images_Key",
    "discover_recommend_Key",
    "popular_bots_cache_key",
    "home_image_tool_Key",
    "workflow_list_config_key",
  ];
  for (const key of keys) void services.keyValueStore.removeKey(key, false);
}
