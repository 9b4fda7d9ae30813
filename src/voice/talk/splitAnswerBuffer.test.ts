/*
 * Checks where the splitter cuts a buffer, by the lengths of the parts and of the rest.
 */
import { expect, test } from "vitest";
import { splitAnswerBuffer } from "./splitAnswerBuffer";

const letters = (count: number) => "x".repeat(count);

// In the fourth row 123 characters exceed the limit of 100: 30 + 1 + 30 make a part of 61, and the
// 20 left over form the last one.
test.each([
  ["a line without an end waits", letters(300), [], 300],
  ["a short text goes without the line that has only begun", `${letters(30)}\n${letters(49)}`, [30], 49],
  ["a long one ends at its last line end", `${letters(60)}\n${letters(59)}`, [60], 59],
  ["short lines go together", `${letters(30)}\n${letters(30)}\n${letters(20)}\n${letters(40)}`, [61, 20], 40],
  ["empty lines are no part", `\n\n${letters(120)}`, [], 120],
])("%s", (_name, buffer, lengths, rest) => {
  const split = splitAnswerBuffer(buffer);
  expect(split.parts.map(({ length }) => length)).toEqual(lengths);
  expect(split.rest).toHaveLength(rest);
});
