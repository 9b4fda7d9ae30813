/*
 * Runs decodeSize over a table of files and boxes, where undefined means that the file is kept as
 * it is.
 */
import { expect, test } from "vitest";
import { decodeSize } from "./decodeSize";

const photo = { width: 4000, height: 3000 };

// Filling takes the larger scale: 400 / 3000 makes 4000 wide into 533. A width of 3600 gives 0.9,
// above the limit of 0.7.
test.each([
  ["fits inside its box", photo, { width: 400, height: 400 }, false, { width: 400, height: 300 }],
  ["fills its box without being enlarged again", photo, { width: 400, height: 400 }, true, { width: 533, height: 400 }],
  ["has one side only", photo, { width: 100 }, false, { width: 100, height: 75 }],
  ["is never enlarged", { width: 40, height: 30 }, { width: 400, height: 400 }, true, undefined],
  ["stays as it is when little would be saved", photo, { width: 3600 }, false, undefined],
  [
    "keeps a pixel of a very long picture",
    { width: 10_000, height: 10 },
    { width: 100 },
    false,
    { width: 100, height: 1 },
  ],
])("a picture that %s", (_, file, box, fills, size) => {
  expect(decodeSize(file, box, fills)).toEqual(size);
});
