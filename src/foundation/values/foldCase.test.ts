import { expect, test } from "vitest";
import { foldCase } from "./foldCase";

// The two "İ" and the space fill places 0 to 2; plain lower-casing would make each "İ" two units
// long.
test.each([
  ["İSTANBUL", "istanbul"],
  ["IŞIK", "ışık"],
  ["Cafe\u0301", "CAFÉ"],
])("%s is found by %s, in its place", (name, keyword) => {
  expect(foldCase(`İİ ${name}`).indexOf(foldCase(keyword))).toBe(3);
});
