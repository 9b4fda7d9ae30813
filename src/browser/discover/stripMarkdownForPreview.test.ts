/*
 * Compares the preview exactly, down to the two spaces left where `**hot**` was cut out from
 * between them.
 */
import { expect, test } from "vitest";
import { stripMarkdownForPreview } from "./stripMarkdownForPreview";

test.each([
  ["# Tea\nIt needs **hot** water.", "It needs  water."],
  ["First:\n\n- warm the pot\n1. wait", "First:\nwarm the pot\nwait"],
  ["See [here](https://a.test) `x`\n> quoted\nend", "See  \n\nend"],
])("%j reads %j", (markdown, plain) => {
  expect(stripMarkdownForPreview(markdown)).toBe(plain);
});
