/*
 * Checks which errors are worth a report, and that a locked database is reported again only after
 * a pause.
 */
import { expect, test, vi } from "vitest";
import { RequestError } from "../requests/RequestError";
import { shouldReportError } from "./shouldReportError";

// A failed import of a module starts like a lost connection but is reported, since the pattern
// must match the description to its end.
test.each([
  [new RequestError("badResponse", "unexpected status 500", { status: 500 }), true],
  [new RequestError("timeout", "no answer within 20 s"), false],
  [new DOMException("The user aborted a request.", "AbortError"), false],
  [new TypeError("Failed to fetch"), false],
  [new TypeError("Failed to fetch (localhost:3000)"), false],
  [new TypeError("Failed to fetch dynamically imported module: /assets/chat.js"), true],
  [new TypeError("x is undefined"), true],
  [undefined, true],
])("%s: %s", (error, reported) => {
  expect(shouldReportError(error)).toBe(reported);
});

test("a locked database is reported once in ten minutes", () => {
  vi.useFakeTimers();
  const locked = new Error("SqliteError: database is locked");
  expect([shouldReportError(locked), shouldReportError(locked)]).toEqual([true, false]);
  // Exactly the length of the pause: the check asks for less than it, so the error counts again.
  vi.advanceTimersByTime(10 * 60_000);
  expect(shouldReportError(locked)).toBe(true);
});
