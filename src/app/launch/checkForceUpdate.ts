/*
 * Asks the service for its latest version and, when that one is forced and newer than the running
 * one, shows a dialog whose one button reloads the page. `checkForceUpdate` ends without the
 * dialog after a failed request.
 */
import { logWarning } from "../../foundation/log/logger";
import { openEnum, optional, record, text as textCodec } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";
import { startRecord } from "../../foundation/startRecord";
import { text } from "../../l10n/texts";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { showMessageDialog } from "../../ui/overlay/showMessageDialog";
import { compareVersions } from "./compareVersions";

export const VersionForUpdateCoPlatform = {
  windows: "windows",
  mac: "mac",
  macArm64: "mac_arm64",
  android: "android",
  ios: "ios",
  extension: "extension",
} as const;

export const VersionForUpdateCoChannel = { stable: "stable", beta: "beta", alpha: "alpha" } as const;

/** How strongly the service wants the update. */
export const VersionForUpdateCoUpdateType = {
  force: "force",
  optionalForce: "optional_force",
  recommend: "recommend",
  notify: "notify",
} as const;

/**
 * The update type may be absent. It then differs from `force`, so such a reply leads to no dialog.
 */
const getVersion = serviceCall("GET", "/version/get", {
  reply: record("VersionInfo", {
    platform: openEnum(VersionForUpdateCoPlatform),
    channel: optional(openEnum(VersionForUpdateCoChannel)),
    lastVersion: textCodec,
    updateType: optional(openEnum(VersionForUpdateCoUpdateType)),
    updateTitle: textCodec,
    updateMessage: textCodec,
  }),
  inBackground: true,
});

/** Asks the user to reload when the service no longer works with this version. The host then sends its newest one. */
export async function checkForceUpdate(): Promise<void> {
  const reply = await getVersion();
  if (commonHandleRespError(reply, false)) return;
  const { platform, lastVersion, updateType, updateTitle, updateMessage } = reply.data;
  const { version } = startRecord();
  // The comparison stands last, so a version text that `compareVersions` can't read throws only
  // for a forced ios reply. With 2.10.0 from the service and 2.9.9 running it gives 10 - 9 = 1,
  // and the dialog follows. Equal versions give 0 and end here.
  if (
    platform !== VersionForUpdateCoPlatform.ios ||
    updateType !== VersionForUpdateCoUpdateType.force ||
    compareVersions(lastVersion, version) <= 0
  )
    return;
  logWarning("version", `should force update! current: ${version} latest: ${lastVersion}`);
  showMessageDialog({
    tag: "forceUpdateDialog",
    title: updateTitle,
    content: updateMessage,
    actions: [{ text: text("reload"), onTap: () => location.reload() }],
    autoDismiss: false,
  });
}
