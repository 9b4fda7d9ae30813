import { expect, test } from "vitest";
import { toStringKeyedMap } from "./toStringKeyedMap";

// Keys become texts inside nested arrays and maps too, with "" for an undefined one, while a list,
// broken JSON or a number gives an empty object.
test.each([
  [{ a: 1 }, { a: 1 }],
  [
    new Map<unknown, unknown>([
      [1, [new Map([[2, "b"]])]],
      [undefined, 0],
    ]),
    { 1: [{ 2: "b" }], "": 0 },
  ],
  ['{"a":{"b":1}}', { a: { b: 1 } }],
  ["[1]", {}],
  ["{", {}],
  [undefined, {}],
  [7, {}],
])("toStringKeyedMap(%j) is %j", (value, expected) => {
  expect(toStringKeyedMap(value)).toEqual(expected);
});
