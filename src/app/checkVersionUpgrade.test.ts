/*
 * Runs the version check against fake services, with a build number that each test sets. The
 * stored last version decides between first start, update and nothing to do. The settings are read
 * right after the call, so the tests also rely on writes being visible before their promises are
 * awaited.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { registerFakeServices } from "../foundation/fakeServices";
import { resetServices, services } from "../foundation/services";
import { readSetting, writeSetting } from "../foundation/storage/readSetting";
import { checkVersionUpgrade } from "./checkVersionUpgrade";

/**
 * Hoisted because vi.mock is moved above the imports and its factory needs this object. Tests
 * change buildNumber in place.
 */
const record = vi.hoisted(() => ({ version: "0.1.0", buildNumber: 100, buildTime: "", debugBuild: false }));
vi.mock("../foundation/startRecord", () => ({ startRecord: () => record }));

beforeEach(() => {
  resetServices();
  registerFakeServices();
});

test("only the first start marks the device as new", async () => {
  record.buildNumber = 129;
  checkVersionUpgrade();
  expect(readSetting("firstLaunchTime")).toBeGreaterThan(0);
  expect(readSetting("detectSimpleModeFlag")).toBe(true);

  await writeSetting("detectSimpleModeFlag", undefined);
  await writeSetting("firstLaunchTime", undefined); // as after "Clear all config key"
  // The first call stored 129, so 131 counts as an update although the settings are gone. The
  // launch time is then taken from the device id, and the flag for new devices isn't set again.
  record.buildNumber = 131;
  checkVersionUpgrade();
  expect(readSetting("firstLaunchTime")).toBe(services.keyValueStore.localDeviceIdCreateTime);
  expect(readSetting("detectSimpleModeFlag")).toBe(false);
});

// Columns are the old build, the new build and the two expected settings. From 120 to 310 both
// steps for disableOnboarding apply and the later false remains; from 470 to 120 nothing runs and
// 470 stays stored.
test.each([
  [129, 130, true, undefined],
  [120, 310, false, undefined],
  [465, 466, undefined, true],
  [466, 470, undefined, undefined],
  [470, 120, undefined, undefined],
])("from version %i to %i", async (from, to, disableOnboarding, showVeskAppGuide) => {
  await services.keyValueStore.writeInt("LastVersionCodeKey", from, false);
  record.buildNumber = to;
  checkVersionUpgrade();
  expect(readSetting("disableOnboarding")).toBe(disableOnboarding);
  expect(readSetting("showVeskAppGuide")).toBe(showVeskAppGuide);
  expect(services.keyValueStore.readInt("LastVersionCodeKey", false)).toBe(Math.max(from, to));
});
