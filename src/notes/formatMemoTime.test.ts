/*
 * Sets the clock to 10 June 2026, 15:00, and checks each of the three forms that a time can take.
 */
import { afterEach, expect, test, vi } from "vitest";
import { formatMemoTime } from "./formatMemoTime";

afterEach(() => vi.useRealTimers());

test("a note of today has its time, one of this week its weekday, and an older one its date", () => {
  vi.useFakeTimers({ now: new Date(2026, 5, 10, 15, 0) });
  const at = (day: number, hour: number) => formatMemoTime(new Date(2026, 5, day, hour, 5).getTime());
  expect(at(10, 9)).toContain("9:05");
  // 23:05 on the 9th is less than 16 hours ago, but on another day, and so gives a weekday. The
  // 4th is a little over 6 days back and still within the week; the 2nd is over 8.
  expect([at(9, 23), at(4, 9), at(2, 9)]).toEqual(["Tuesday", "Thursday", "6/2/2026"]);
});
