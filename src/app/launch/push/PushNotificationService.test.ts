/*
 * Sends the app to the background and back under changing permissions, and counts how often the
 * device gets registered. All that the service talks to is faked, so the count depends only on
 * what the service remembers between two returns.
 */
import { expect, test, vi } from "vitest";
import { registerFakeServices } from "../../../foundation/fakeServices";
import { replaceService } from "../../../foundation/services";
import { lifeCycle } from "../../../platform/lifeCycle";
import type { PermissionStatus } from "../../../platform/permissions";
import { PushNotificationService } from "./PushNotificationService";

/**
 * Hoisted together with the mocks, whose factories run before the ordinary constants of this
 * module exist.
 */
const browser = vi.hoisted(() => ({ permission: "permanentlyDenied" as PermissionStatus }));
vi.mock("../../../platform/permissions", () => ({ permissionStatus: async () => browser.permission }));
const registerDevice = vi.hoisted(() => vi.fn(async () => "token"));
vi.mock("./pushPlatform", () => ({ pushAddress: () => "/push", subscribe: async () => ({}), registerDevice }));
vi.mock("../../../foundation/startRecord", () => ({ startRecord: () => ({ version: "1.0.0" }) }));

test("notifications that are allowed in the browser's settings come as soon as the app is seen again", async () => {
  registerFakeServices();
  replaceService("accountManager", () => ({ isSignedIn: true, addAccountAwareListener: () => {} }) as never);
  replaceService("apiClient", () => ({ executeRequest: async () => ({ code: 0, msg: "" }) }) as never);
  // The constructor subscribes to the life cycle, so the instance needn't be kept.
  new PushNotificationService();

  const returnWith = async (permission: PermissionStatus) => {
    // Pausing first makes the later "resumed" a real change of state.
    lifeCycle.state.set("paused");
    browser.permission = permission;
    lifeCycle.state.set("resumed");
    // A timer fires after the pending promise callbacks, so the registration started by "resumed"
    // has got through its faked steps before the calls are counted.
    await new Promise((resolve) => setTimeout(resolve));
    return registerDevice.mock.calls.length;
  };
  expect(await returnWith("permanentlyDenied")).toBe(0);
  expect(await returnWith("granted")).toBe(1);
  // The account and topics are the same as before, so nothing is registered again.
  expect(await returnWith("granted")).toBe(1);
  expect(await returnWith("permanentlyDenied")).toBe(1);
  // The refusal in between cleared what the service remembered, so this grant registers a second
  // time.
  expect(await returnWith("granted")).toBe(2);
});
