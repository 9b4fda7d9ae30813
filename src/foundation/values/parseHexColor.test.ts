import { expect, test } from "vitest";
import { parseHexColor } from "./parseHexColor";

// "#fff" is no short form here: it is filled up to "00000fff", whose first two digits become the
// opacity.
test.each([
  ["#FF8000", "#FF8000ff"],
  ["ff8000", "#ff8000ff"],
  ["#80ff8000", "#ff800080"],
  ["#fff", "#000fff00"],
  ["red", "black"],
  ["", "black"],
])("parseHexColor(%j) is %s", (text, expected) => {
  expect(parseHexColor(text, "black")).toBe(expected);
});
