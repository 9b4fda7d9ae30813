import { expect, test } from "vitest";
import { stringifyValue } from "./stringifyValue";

// A `Set` is spread into an array first, as JSON would otherwise show it as "{}".
test.each([
  [3, "3"],
  [null, ""],
  ["null", ""],
  [{ a: 1 }, '{"a":1}'],
  [new Set(["a", "b"]), '["a","b"]'],
])("%j reads %s", (value, text) => expect(stringifyValue(value)).toBe(text));
