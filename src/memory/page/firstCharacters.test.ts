/*
 * Checks that a text is cut to a number of codes without splitting a character that consists of
 * several.
 */
import { expect, test } from "vitest";
import { firstCharacters } from "./firstCharacters";

// The astronaut is 5 codes long, so 97 + 5 goes beyond 100 and the loop stops there. The "!" after
// it is left out too, although it alone would still fit.
test.each([
  ["short", 100, "short"],
  ["x".repeat(130), 100, "x".repeat(100)],
  [`${"x".repeat(97)}👩‍🚀!`, 100, "x".repeat(97)],
])("%j within %i", (text, most, expected) => {
  expect(firstCharacters(text, most)).toBe(expected);
});
