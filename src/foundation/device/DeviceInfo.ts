import { readDevice } from "../../platform/device";
import { logDebug } from "../log/logger";
import { openEnum, optional, type RecordOf, record, text } from "../record";
import { services } from "../services";

export const BrowserName = {
  chrome: "chrome",
  edge: "edge",
  safari: "safari",
  other: "other",
  unknown: "unknown",
  kNull: "null",
} as const;

export const OsName = {
  unknown: "unknown",
  macos: "macos",
  windows: "windows",
  linux: "linux",
  android: "android",
  ios: "ios",
  osx: "osx",
  kNull: "null",
} as const;

/** How the app describes the device to the service. */
export const deviceFields = {
  deviceName: optional(text),
  deviceIdentifier: optional(text),
  browserName: optional(openEnum(BrowserName)),
  osName: optional(openEnum(OsName)),
  osVersion: optional(text),
  clientType: optional(text),
  productName: optional(text),
};
export const DeviceInfo = record("DeviceInfo", deviceFields);
export type DeviceInfo = RecordOf<typeof DeviceInfo>;

export async function getDeviceInfo(): Promise<DeviceInfo> {
  const { name, osVersion } = await readDevice();
  const info: DeviceInfo = {
    deviceName: name,
    deviceIdentifier: services.keyValueStore.localDeviceId,
    // The service knows this app as its phone client.
    browserName: BrowserName.other,
    osName: OsName.android,
    osVersion,
    clientType: "android",
    productName: "tessor-app",
  };
  logDebug("DeviceInfoManager", JSON.stringify(DeviceInfo.write(info)));
  return info;
}
