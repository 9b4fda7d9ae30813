/*
 * Pins down which texts count as maths, including an opening line without its close and doubled
 * backslashes.
 */
import { expect, test } from "vitest";
import { containsMath } from "./mathsSyntax";

test.each([
  ["costs $5 and $10", false],
  ["only $x$ here", false],
  ["the area \\(a^2\\)", true],
  ["$$x+1$$", true],
  ["so\n\\[\nis enough", true],
  ["no \\\\(maths\\\\) at all", false],
])("%s", (text, expected) => expect(containsMath(text)).toBe(expected));
