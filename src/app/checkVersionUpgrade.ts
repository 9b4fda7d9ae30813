/*
 * Compares the running build number with the highest one stored and acts once per rise. A device
 * without a stored number gets its first-launch marks and none of the update steps; a known device
 * gets each step whose version lies between the two numbers. The new number is stored last, and
 * the writes are not awaited.
 */
import { isDebugBuild } from "../foundation/isDebugBuild";
import { logInfo } from "../foundation/log/logger";
import { services } from "../foundation/services";
import { startRecord } from "../foundation/startRecord";
import { readSetting, writeSetting } from "../foundation/storage/readSetting";

const tag = "version";
const lastVersionKey = "LastVersionCodeKey";

/** Settings that an update changes, in this order, if it leads from below `version` to that version or beyond. */
const steps = [
  { version: 130, setting: "disableOnboarding", value: true },
  { version: 300, setting: "disableOnboarding", value: false },
  { version: 466, setting: "showVeskAppGuide", value: true },
] as const;

/** Logs which version runs and which one ran before. On the first start and after updates it adapts the settings. */
export function checkVersionUpgrade(): void {
  const { keyValueStore } = services;
  const { version, buildNumber, buildTime } = startRecord();
  // A missing number becomes 0, which the test for less than 1 below takes as a first start.
  const lastVersion = keyValueStore.readInt(lastVersionKey, false) ?? 0;
  logInfo(
    tag,
    `version: ${version} versionCode: ${buildNumber} lastVersion: ${lastVersion} channel: google_play BUILD_TIME: ${buildTime} PreRelease:${isDebugBuild()} installTime: ${keyValueStore.localDeviceIdCreateTime}`,
  );
  // An older build doesn't lower the stored number. Going from 470 to 120 and back to 470 thus
  // repeats no step.
  if (lastVersion >= buildNumber) return;
  if (lastVersion < 1) onFirstInstall(buildNumber);
  else onVersionUpgrade(lastVersion, buildNumber);
  void keyValueStore.writeInt(lastVersionKey, buildNumber, false);
}

function onFirstInstall(version: number): void {
  logInfo(tag, `onFirstInstall version: ${version}, time: ${new Date().toISOString()}`);
  void writeSetting("firstLaunchTime", Date.now());
  void writeSetting("detectSimpleModeFlag", true);
}

function onVersionUpgrade(from: number, to: number): void {
  logInfo(tag, `onVersionUpgrade from: ${from} to: ${to}`);
  // The launch time can be missing on a device that has run the app before, for example after the
  // settings were cleared. The creation time of the device id then takes its place.
  if (!readSetting("firstLaunchTime")) {
    const installTime = services.keyValueStore.localDeviceIdCreateTime;
    logInfo(tag, `set first install time: ${new Date(installTime).toISOString()}`);
    void writeSetting("firstLaunchTime", installTime);
  }
  // The lower bound is exclusive and the upper one inclusive: 465 to 466 applies the step for 466,
  // 466 to 470 does not. The order counts where a setting occurs twice, as 120 to 310 writes true
  // and then false.
  for (const { version, setting, value } of steps) {
    if (from < version && to >= version) void writeSetting(setting, value);
  }
}
