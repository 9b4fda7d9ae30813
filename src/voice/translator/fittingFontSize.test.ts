/*
 * Measures a size as its own height, so the results show just the search's steps.
 */
import { expect, test } from "vitest";
import { fittingFontSize } from "./fittingFontSize";

// For 29, size 32 is too tall, 26 fits, 29.5 doesn't, 27.75 fits, and then the range is empty.
test.each([
  [40, 32],
  [29, 27.75],
  [26.5, 26],
  [20.8, 20.75],
  [5, 20],
])("a text that fits up to %d px has %d", (fits, size) => {
  expect(fittingFontSize(fits, (tried) => tried)).toBe(size);
});
