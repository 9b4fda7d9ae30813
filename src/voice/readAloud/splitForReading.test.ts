/*
 * Checks, by the lengths of the parts alone, how a text is cut at line ends.
 */
import { expect, test } from "vitest";
import { splitForReading } from "./splitForReading";

const line = "x".repeat(60);

// Trimmed, the first text has exactly 100 characters, so it counts as short, yet it comes back
// untrimmed with all 104.
test.each([
  ["a short text stays whole", `  ${"x".repeat(50)}\n${"x".repeat(49)}  `, [104]],
  ["lines are joined to parts, and a blank rest is left out", `${line}\n${line}\n\n${line}\n${line}\n  `, [121, 121]],
  ["a long line is never cut", "x".repeat(900), [900]],
])("%s", (_name, text, lengths) => {
  expect(splitForReading(text).map(({ length }) => length)).toEqual(lengths);
});
