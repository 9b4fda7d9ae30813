/*
 * Tests which events reach the service and when, by driving a fake life cycle and looking at the
 * parameters handed to `executeRequest`. Building a tracker already reports `app_foreground`,
 * because the fake announces `resumed` as soon as it is followed. Tests that look at a later event
 * alone therefore wait for that first one and clear the mock.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { registerFakeServices } from "../fakeServices";
import { replaceService, resetServices, services } from "../services";
import { writeSetting } from "../storage/readSetting";
import { EventTracker } from "./EventTracker";
import { InstallReports } from "./InstallReports";

/**
 * Hoisted because `vi.mock` factories are moved above the imports, where an ordinary constant
 * would not exist yet.
 */
const page = vi.hoisted(() => ({ state: "resumed", setState: (_state: string) => {}, debugBuild: false }));
vi.mock("../../platform/lifeCycle", () => ({
  lifeCycle: {
    state: {
      get value() {
        return page.state;
      },
      follow(subscriber: (state: string) => void) {
        page.setState = (state) => {
          // The state changes before the subscriber hears of it, since the tracker reads
          // `lifeCycle.state.value` while it reports.
          page.state = state;
          subscriber(state);
        };
        page.setState("resumed");
      },
    },
  },
}));
vi.mock("../../platform/device", () => ({ readDevice: async () => ({ name: "Phone 7", osVersion: "14" }) }));
vi.mock("../startRecord", () => ({ startRecord: () => page }));

const executeRequest = vi.fn();
/**
 * Waits for the first request only; later ones may still be on their way.
 */
const sentEvents = () =>
  vi.waitFor(() => {
    expect(executeRequest).toHaveBeenCalled();
    return executeRequest.mock.calls.map(([, , { parameters }]) => parameters);
  });

beforeEach(() => {
  resetServices();
  registerFakeServices();
  replaceService("apiClient", () => ({ executeRequest }) as never);
  replaceService("installReports", () => new InstallReports());
  executeRequest.mockReset();
  page.debugBuild = false;
});

test("an event tells what happened, on which device and in which run", async () => {
  const tracker = new EventTracker();
  await sentEvents();
  executeRequest.mockClear();
  // 301 characters are cut to 300 and get three dots, while exactly 300 stay whole.
  tracker.reportEvent("chat_send_click", { text: "x".repeat(301), model: "y".repeat(300) });
  const [event] = await sentEvents();
  expect(event).toEqual({
    client_info: {
      os: "android",
      os_channel: "web",
      os_version: "14",
      app_channel: "google_play",
      client_time: expect.stringMatching(/Z$/),
      device: "Phone 7",
      device_id: services.keyValueStore.localDeviceId,
      device_id_create_time: expect.stringMatching(/Z$/),
      client_ip_location: "Unknown",
    },
    event_name: "chat_send_click",
    event_parameters: JSON.stringify({ text: `${"x".repeat(300)}...`, model: "y".repeat(300) }),
    session_id: expect.stringMatching(/^[0-9a-f-]{36}$/),
  });
});

test("the way to the background is reported once, also when the page is closed afterwards", async () => {
  new EventTracker();
  await sentEvents();
  // `detached` after `paused` is no change, as both count as background, so these three states add
  // two events.
  for (const state of ["paused", "detached", "resumed"]) page.setState(state);
  await vi.waitFor(async () => {
    const names = (await sentEvents()).map((event) => event.event_name);
    expect(names).toEqual(["app_foreground", "app_background", "app_foreground"]);
  });
});

test("a page that is being left tells so before it is gone", async () => {
  new EventTracker();
  await sentEvents();
  executeRequest.mockClear();
  page.setState("detached");
  // Awaiting `undefined` lets pending promise steps run but no timer or frame, so an upload put
  // off until after a frame would miss this check.
  for (let turn = 0; turn < 5; turn++) await undefined; // nothing that comes later runs there
  expect(executeRequest).toHaveBeenCalledOnce();
});

test("a debug build on the production hosts reports nothing", async () => {
  page.debugBuild = true;
  void writeSetting("envSwitcher", true);
  new EventTracker().reportEvent("chat_send_click");
  // Uploads are asynchronous, so checking at once would pass even with a request on its way.
  await new Promise((resolve) => setTimeout(resolve, 5));
  expect(executeRequest).not.toHaveBeenCalled();
});
