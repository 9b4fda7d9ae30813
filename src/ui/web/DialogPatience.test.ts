/*
 * Plays a page that answers each question after a fixed time, on a fake clock, and checks whether
 * its patience lasts.
 */
import { afterEach, expect, test, vi } from "vitest";
import { DialogPatience } from "./DialogPatience";

afterEach(() => void vi.useRealTimers());

/** Whether a page may still show dialogs after so many seconds. It answers after so many ms. */
function lasts(seconds: number, answerTime: number, tapEvery = Number.POSITIVE_INFINITY): boolean {
  vi.useFakeTimers();
  const patience = new DialogPatience(
    () => setTimeout(() => patience.hear(), answerTime),
    () => {},
  );
  patience.begin();
  for (let second = 1; second <= seconds; second++) {
    vi.advanceTimersByTime(1000);
    if (second % tapEvery === 0) patience.renew();
  }
  patience.end();
  return !patience.isOver;
}

// Answers after 10 ms are under the usual 200 and don't count. Those after 700 ms add up without a
// pause between them, so 60 s are used up before second 70, unless a tap every 5 s sets the sum
// back.
test.each([
  ["shows none", 3600, 10, undefined, true],
  ["shows one for long enough to read it", 50, 50_000, undefined, true],
  ["shows one that never goes", 61, 3_600_000, undefined, false],
  ["shows one after the other", 70, 700, undefined, false],
  ["shows many, each for a tap", 600, 700, 5, true],
])("a page that %s keeps its dialogs: %#", (_, seconds, answerTime, tapEvery, isLasting) => {
  expect(lasts(seconds, answerTime, tapEvery)).toBe(isLasting);
});
