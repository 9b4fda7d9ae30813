/*
 * Pins the curve, its floor and the smallest counts.
 */
import { expect, test } from "vitest";
import { waveformLevels } from "./waveformLevels";

test("a recording's bars rise to the middle and mirror there", () => {
  // Middle is 3: bar 1 gives 1/9, bar 4 copies bar 2.
  expect(waveformLevels(6, 1, () => 0)).toEqual([0.1, 1 / 9, 4 / 9, 1, 4 / 9, 1 / 9]);
  expect(waveformLevels(6, 0)).toEqual([0, 0, 0, 0, 0, 0]);
  expect(Math.min(...waveformLevels(7, 0.01))).toBe(0.1);
  expect(waveformLevels(1, 1)).toEqual([0]);
  expect(waveformLevels(-2, 1)).toEqual([]);
});
