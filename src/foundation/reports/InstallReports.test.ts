/*
 * Runs InstallReports on fake services, with executeRequest and sendBeacon replaced by mocks that
 * count what would go out. The install report and the milestones take different ways, so the first
 * two tests count requests and the last one counts beacons. Fresh services and a fresh instance
 * before each test keep marks and running reports from leaking into the next.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { type FakeAccountSession, registerFakeServices } from "../fakeServices";
import { replaceService, resetServices, services } from "../services";
import { writeSetting } from "../storage/readSetting";
import { InstallReports } from "./InstallReports";

// Without an address, sendMilestone returns before it reaches sendBeacon.
vi.mock("../startRecord", () => ({ startRecord: () => ({ attributionAddress: "/milestones" }) }));

const executeRequest = vi.fn();
const sendBeacon = vi.fn((_address: string, _body: string) => true);
let account: FakeAccountSession;
let reports: InstallReports;

beforeEach(() => {
  resetServices();
  account = registerFakeServices();
  replaceService("apiClient", () => ({ executeRequest }) as never);
  executeRequest.mockReset().mockResolvedValue({ code: 0 });
  sendBeacon.mockClear();
  vi.stubGlobal("navigator", { sendBeacon });
  vi.spyOn(crypto.subtle, "digest").mockResolvedValue(new ArrayBuffer(32)); // at once, not in a thread of its own
  reports = new InstallReports();
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test("an account reports the installation once, and again after a failure", async () => {
  executeRequest.mockResolvedValueOnce({ code: -1, error: "lost" });
  // The second call starts while the first still awaits its answer, finds the id in #running and
  // sends nothing. The failure leaves no mark, so the next call sends again.
  await Promise.all([reports.reportAppInstallOnce(), reports.reportAppInstallOnce()]);
  expect(executeRequest).toHaveBeenCalledTimes(1);
  await reports.reportAppInstallOnce();
  await reports.reportAppInstallOnce();
  expect(executeRequest).toHaveBeenCalledTimes(2);
  account.activeUserUid = "u2";
  await reports.reportAppInstallOnce();
  expect(executeRequest).toHaveBeenCalledTimes(3);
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
])("a return %s counts as next-day activity %s times", async (_when, now, times) => {
  // Started on 5 January at 23:59, the counted span runs from 6 January 0:00 to 7 January 0:00,
  // however short the first day was.
  void writeSetting("firstLaunchTime", new Date(2024, 0, 5, 23, 59).getTime());
  // Only Date is faked: the setTimeout below must really fire, after the pending digest has led to
  // the beacon.
  vi.useFakeTimers({ now, toFake: ["Date"] });
  reports.reportNextDayActive();
  reports.reportNextDayActive();
  await new Promise((resolve) => setTimeout(resolve));
  expect(sendBeacon).toHaveBeenCalledTimes(times);
  expect(JSON.stringify(sendBeacon.mock.calls)).not.toContain(services.keyValueStore.localDeviceId);
});
