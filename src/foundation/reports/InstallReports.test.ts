import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { type FakeAccountSession, registerFakeServices } from "../fakeServices";
import { registerService, resetServices, services } from "../services";
import { ConfigManager } from "../storage/ConfigManager";
import { InstallReports } from "./InstallReports";

vi.mock("../startRecord", () => ({ startRecord: () => ({ attributionAddress: "/milestones" }) }));

const executeRequest = vi.fn();
const sendBeacon = vi.fn((_address: string, _body: string) => true);
let account: FakeAccountSession;
let reports: InstallReports;

beforeEach(() => {
  resetServices();
  account = registerFakeServices();
  registerService("apiClient", () => ({ executeRequest }) as never);
  registerService("configManager", () => new ConfigManager(services.keyValueStore));
  executeRequest.mockReset().mockResolvedValue({ code: 0 });
  sendBeacon.mockClear();
  vi.stubGlobal("navigator", { sendBeacon });
  reports = new InstallReports();
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test("an account reports the installation once, and again after a failure", async () => {
  executeRequest.mockResolvedValueOnce({ code: -1 });
  await Promise.all([reports.reportAppInstallOnce(), reports.reportAppInstallOnce()]);
  expect(executeRequest).toHaveBeenCalledTimes(1);
  await reports.reportAppInstallOnce();
  await reports.reportAppInstallOnce();
  expect(executeRequest).toHaveBeenCalledTimes(2);
  account.activeUserUid = "u2";
  await reports.reportAppInstallOnce();
  expect(executeRequest).toHaveBeenCalledTimes(3);
});

test("an answer for the former account marks nothing for the next one", async () => {
  executeRequest.mockImplementationOnce(async () => {
    account.activeUserUid = "u2";
    return { code: 0 };
  });
  await reports.sendAttributionIds();
  await reports.sendAttributionIds();
  const ids = { ad_id: services.keyValueStore.localDeviceId };
  expect(executeRequest.mock.calls.map(([, , { parameters }]) => parameters)).toEqual([ids, ids]);
});

test("nobody signed in, nothing to report", async () => {
  account.activeUserUid = "";
  await reports.sendAttributionIds();
  expect(executeRequest).not.toHaveBeenCalled();
});

test.each([
  ["the same day", new Date(2024, 0, 5, 23, 59, 30), 0],
  ["just after midnight", new Date(2024, 0, 6, 0, 1), 1],
  ["late on the next day", new Date(2024, 0, 6, 23, 59), 1],
  ["two days later", new Date(2024, 0, 7, 0, 1), 0],
])("a return %s counts as next-day activity %s times", (_when, now, times) => {
  void services.configManager.writeConfigValue("firstLaunchTime", new Date(2024, 0, 5, 23, 59).getTime());
  vi.useFakeTimers({ now });
  reports.reportNextDayActive();
  reports.reportNextDayActive();
  expect(sendBeacon).toHaveBeenCalledTimes(times);
});
