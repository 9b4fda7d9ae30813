/*
 * Checks how much of a text is revealed, counted in UTF-16 units.
 */
import { expect, test } from "vitest";
import { revealedLength } from "./revealedLength";

// The family fills 3 to 10: 17 ms give 4.02, rounded up to 5, which is inside it, so all is shown
// up to 11.
test.each([
  ["sixty characters in a second", "a".repeat(180), 120, 500, 150],
  ["not more than there is", "short", 0, 1000, 5],
  ["the next character at once", "short", 0, 1, 1],
  ["a family as a whole", "hi 👨‍👩‍👧!", 3, 17, 11],
])("shows %s", (_, text, from, elapsed, length) => {
  expect(revealedLength(text, from, elapsed)).toBe(length);
});
