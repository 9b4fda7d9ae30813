/*
 * Checks `compareVersions` on pairs in both directions, and that it throws for other texts.
 */
import { expect, test } from "vitest";
import { compareVersions } from "./compareVersions";

test.each([
  ["2.3", "2.3.0", 0],
  ["2.10.0", "2.9.9", 1],
  ["2.4.0-beta", "2.3.9", 1],
  ["2.4.0-beta", "2.4.0+5", -1],
  ["1.0.0-beta.2", "1.0.0-beta.11", -1],
  ["1.0.0-2", "1.0.0-beta", -1],
  ["1.0.0-beta", "1.0.0-beta.1", -1],
])("%s against %s", (first, second, order) => {
  // Only the sign counts: "beta.2" against "beta.11" gives 2 - 11 = -9.
  expect(Math.sign(compareVersions(first, second))).toBe(order);
  // `order && -order` keeps 0 as it is, because `toBe` tells -0 from 0.
  expect(Math.sign(compareVersions(second, first))).toBe(order && -order);
});

test("another text is no version", () => {
  expect(() => compareVersions("new", "1.0.0")).toThrow("new");
});
