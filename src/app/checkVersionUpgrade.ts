import { logInfo } from "../foundation/log/logger";
import { services } from "../foundation/services";
import { startRecord } from "../foundation/startRecord";
import { readSetting, writeSetting } from "../foundation/storage/readSetting";

const lastVersionKey = "LastVersionCodeKey";

/** Notes in the log which version runs and which one ran before, and on a new device when the app was first used. */
export function checkVersionUpgrade(): void {
  const { keyValueStore } = services;
  const { version, buildNumber, buildTime } = startRecord();
  const lastVersion = keyValueStore.readInt(lastVersionKey, false) ?? 0;
  logInfo(
    "version",
    `version: ${version} versionCode: ${buildNumber} lastVersion: ${lastVersion} BUILD_TIME: ${buildTime}`,
  );
  if (!readSetting("firstLaunchTime")) {
    void writeSetting("firstLaunchTime", Date.now());
    void writeSetting("detectSimpleModeFlag", true);
  }
  if (lastVersion < buildNumber) void keyValueStore.writeInt(lastVersionKey, buildNumber, false);
}
