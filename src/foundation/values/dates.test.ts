/*
 * Checks reading times with full and short offsets, and that what is no date gives 0.
 */
import { expect, test } from "vitest";
import { parseTimeMs, timeMsToIso } from "./dates";

test.each([
  ["2024-01-01T00:00:00Z", 1704067200000],
  ["2024-01-01T02:00:00.123456+02:00", 1704067200123],
  ["2024-01-01 02:00:00.123+02", 1704067200123],
  ["page 1", 0],
  ["2024-13-99", 0],
  [undefined, undefined],
])("parseTimeMs(%j) is %s", (iso, expected) => {
  expect(parseTimeMs(iso)).toBe(expected);
  // 0 and undefined skip the way back, since neither stands for a time that was read.
  if (expected) expect(timeMsToIso(expected)).toMatch(/^2024-01-01T00:00:00\.\d{3}Z$/);
});
