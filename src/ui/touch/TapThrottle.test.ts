/*
 * Drives the throttle with a faked clock, through an action that fails after 1000 ms.
 */
import { expect, it, vi } from "vitest";
import { TapThrottle } from "./TapThrottle";

it("runs one action at a time and none within the interval, also after one that failed", async () => {
  vi.useFakeTimers();
  const taps = new TapThrottle();
  const slow = vi.fn(() => new Promise((_resolve, reject) => setTimeout(() => reject(new Error("failed")), 1000)));
  const tapAgain = vi.fn();
  // Caught at once, since the rejection comes while the test is still advancing the clock.
  const failed = taps.run(slow, 200).catch(() => "failed");
  await taps.run(tapAgain, 200);
  vi.advanceTimersByTime(500);
  await taps.run(tapAgain, 200); // the first one still runs
  vi.advanceTimersByTime(500);
  expect(await failed).toBe("failed");
  // 1000 ms after the slow action began this one runs; the next comes 0 ms later and is dropped.
  await taps.run(tapAgain, 200);
  await taps.run(tapAgain, 200);
  expect(tapAgain).toHaveBeenCalledTimes(1);
});
