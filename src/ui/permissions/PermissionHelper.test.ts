/*
 * Runs the permission check against a made-up browser and looks at its answer, at what was asked
 * for and at whether the settings were offered. The mocks read one shared object, which each test
 * refills before it calls the helper.
 */
import { beforeEach, expect, test, vi } from "vitest";
import type { PermissionKind, PermissionStatus } from "../../platform/permissions";
import { PermissionHelper } from "./PermissionHelper";

/**
 * `vi.mock` is lifted above the imports, so what its factories use has to be hoisted as well.
 */
const browser = vi.hoisted(() => ({
  statuses: {} as Partial<Record<PermissionKind, PermissionStatus>>,
  answer: "granted" as PermissionStatus,
  requested: [] as PermissionKind[],
}));
vi.mock("../../platform/permissions", () => ({
  permissionStatus: async (kind: PermissionKind) => browser.statuses[kind],
  requestPermissions: async (kinds: PermissionKind[]) => {
    browser.requested.push(...kinds);
    return new Map(kinds.map((kind) => [kind, browser.answer]));
  },
}));

const showPermissionSettings = vi.hoisted(() => vi.fn());
vi.mock("./showPermissionSettings", () => ({ showPermissionSettings }));

// Calls outlive a test: the one from "refused for good" would otherwise count against the case
// after it.
beforeEach(() => showPermissionSettings.mockClear());

test.each<[string, typeof browser.statuses, PermissionStatus, boolean, PermissionKind[], PermissionKind[] | undefined]>(
  [
    ["all granted", { camera: "granted" }, "denied", true, [], undefined],
    [
      "one missing",
      { microphone: "granted", speechRecognition: "denied" },
      "granted",
      true,
      ["speechRecognition"],
      undefined,
    ],
    ["refused when asked", { camera: "denied" }, "permanentlyDenied", false, ["camera"], undefined],
    ["refused for good", { camera: "permanentlyDenied" }, "granted", false, [], ["camera"]],
    ["notifications refused for good", { notification: "permanentlyDenied" }, "granted", false, [], undefined],
  ],
)("%s", async (_case, statuses, answer, allowed, requested, dialog) => {
  // Refills the object in place, since the mocks hold on to it. `requested` needs a new array
  // because the mock pushes into it.
  Object.assign(browser, { statuses, answer, requested: [] });
  const kinds = Object.keys(statuses) as PermissionKind[];
  expect(await new PermissionHelper().checkPermissions(kinds)).toBe(allowed);
  expect(browser.requested).toEqual(requested);
  expect(showPermissionSettings.mock.calls).toEqual(dialog ? [[dialog]] : []);
});

test("a second check while one runs answers no, the next one works again", async () => {
  Object.assign(browser, { statuses: { camera: "denied" }, answer: "granted" });
  const helper = new PermissionHelper();
  const fail = () => {
    throw new Error("a caller's mistake");
  };
  // Not awaited: the helper marks itself as running before its first `await`, so the second check
  // finds it busy. `fail` throws only later, once the statuses are known.
  const first = helper.checkPermissions(["camera"], { beforeRequest: fail });
  expect(await helper.checkPermissions(["camera"])).toBe(false);
  await expect(first).rejects.toThrow("mistake");
  // The mark is taken back even after a failure, so the camera, still "denied", is asked for and
  // granted.
  expect(await helper.checkPermissions(["camera"])).toBe(true);
});
