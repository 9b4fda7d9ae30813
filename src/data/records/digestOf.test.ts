/*
 * Pins down the plain text that `digestOf` makes of Markdown, artifacts, source markers and
 * formulas.
 */
import { expect, test } from "vitest";
import { digestOf } from "./digestOf";

// The last row shows the cut: of 5000 characters 900 are worked on and 300 kept, which is 60 times
// "word ". Its final space stays because trimming comes before the cut.
test.each([
  ["### Ways\n\n| Way | Time |\n|:--|--:|\n| On foot | 45 min |", "Ways Way, Time On foot, 45 min"],
  ["> > Simple\n\n1. **First** *one*\n   - `a` ~~b~~\n\n---\nEnd", "Simple 1. First one a b End"],
  ["See ![](a.png) [the **guide**](https://example.com/a)$CITE_1$, $PAGE_2", "See the guide,"],
  ["```ts\nconst a = b * c * d;\n```", "const a = b * c * d;"],
  ["Here:\n````artifact\nid: a\nname: Clock\ntype: html\n```html\n<p>12</p>\n```\n````\nEnjoy", "Here: Clock Enjoy"],
  ["Is 2*3*4 - 1 > some_long_name | 7?", "Is 2*3*4 - 1 > some_long_name | 7?"],
  ["It grows by $r$ a year, from $5 to $10", "It grows by r a year, from $5 to $10"],
  ["It is\n$$\na = b^2\n$$\nfor \\(b = 3\\), in a place for $$", "It is a = b^2 for b = 3, in a place for $$"],
  ["word ".repeat(1000), "word ".repeat(60)],
])("%j", (message, digest) => {
  expect(digestOf(message)).toBe(digest);
});
