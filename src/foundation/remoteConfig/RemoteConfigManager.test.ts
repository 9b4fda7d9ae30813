/*
 * Tests how remote flags are fetched, kept and aged, with a stubbed `fetch` and a clock that is
 * moved by hand. Each `start` builds a new manager that restores what an earlier one stored, so
 * calling it again stands for a restart. `isInactiveMode` then reads that manager through the
 * services.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { registerFakeServices } from "../fakeServices";
import { replaceService } from "../services";
import { isInactiveMode } from "./isInactiveMode";
import { RemoteConfigManager } from "./RemoteConfigManager";

const page = vi.hoisted(() => ({ debugBuild: false, remoteFlagsAddress: "/flags" }));
vi.mock("../startRecord", () => ({ startRecord: () => page }));

const minute = 60_000;
/**
 * A function rather than a response, because the body of a `Response` can be read only once.
 */
let answer: () => Response;
const fetchFlags = vi.fn(async () => answer());
vi.stubGlobal("fetch", fetchFlags);
vi.useFakeTimers({ toFake: ["Date"] });

beforeEach(() => {
  registerFakeServices();
  page.debugBuild = false;
  fetchFlags.mockClear();
  answer = () => Response.json({ inactive: true, other: [1] });
});

function start(): RemoteConfigManager {
  const manager = new RemoteConfigManager();
  replaceService("remoteConfigManager", () => manager);
  return manager;
}

test("flags hold after a restart and while their address fails, and tell which of them have changed", async () => {
  const manager = start();
  expect(isInactiveMode()).toBe(false);
  const changes: string[][] = [];
  manager.updatedKeys.subscribe((keys) => changes.push([...keys]));
  await Promise.all([manager.checkRemoteConfigUpdate(), manager.checkRemoteConfigUpdate()]);
  expect(fetchFlags).toHaveBeenCalledTimes(1);
  expect(isInactiveMode()).toBe(true);

  vi.advanceTimersByTime(7 * 60 * minute);
  // The first body is not JSON; the other two parse but are no objects, so the codec refuses them.
  // A failed fetch leaves `fetchTime` as it was, so the next call asks again without the clock
  // moving.
  for (const reply of ["<html>", "[]", "null"]) {
    answer = () => new Response(reply);
    await manager.checkRemoteConfigUpdate();
  }
  answer = () => Response.json({}, { status: 500 });
  await manager.checkRemoteConfigUpdate();
  start();
  expect(isInactiveMode()).toBe(true);

  answer = () => Response.json({ other: [1] });
  await manager.checkRemoteConfigUpdate();
  // `other` holds an equal list both times, so the second fetch names only `inactive`, which is
  // gone.
  expect(changes).toEqual([["inactive", "other"], ["inactive"]]);
  start();
  expect(isInactiveMode()).toBe(false);
});

test.each([
  [false, 6 * 60 * minute],
  [true, 5 * minute],
])("in a debug build (%s) the address is asked again after %i ms", async (debugBuild, interval) => {
  page.debugBuild = debugBuild;
  await start().checkRemoteConfigUpdate();
  expect(isInactiveMode()).toBe(!debugBuild);
  // One millisecond short of the interval the flags still count as fresh; at exactly the interval
  // they don't.
  vi.advanceTimersByTime(interval - 1);
  await start().checkRemoteConfigUpdate();
  expect(fetchFlags).toHaveBeenCalledTimes(1);
  vi.advanceTimersByTime(1);
  await start().checkRemoteConfigUpdate();
  expect(fetchFlags).toHaveBeenCalledTimes(2);
});
