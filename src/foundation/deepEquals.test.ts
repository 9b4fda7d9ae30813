import { expect, test } from "vitest";
import { deepEquals } from "./deepEquals";

test.each([
  [{ a: [1, { b: 2 }] }, { a: [1, { b: 2 }] }, true],
  [{ a: [1, 2] }, { a: [2, 1] }, false],
  [{ a: 1, b: undefined }, { a: 1 }, true],
  [{ a: 1 }, { a: 1, b: null }, false],
  [new Map([["a", [1]]]), new Map([["a", [1]]]), true],
  [new AbortController(), new AbortController(), false],
])("deepEquals(%j, %j) is %s", (left, right, equal) => {
  expect(deepEquals(left, right)).toBe(equal);
});
