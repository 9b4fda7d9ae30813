/*
 * Checks the look of a dragged piece and what becomes of it on release.
 */
import { expect, test } from "vitest";
import { liftedBy, releaseLifted } from "./liftedDrag";

test("a lifted piece shrinks on its way down, and its menu goes before it is at its smallest", () => {
  expect(liftedBy(-200, 800)).toEqual({ offset: 0, scale: 1, showsMenu: true });
  // 740 / 800 gives 0.925, still above the 0.9 that the menu needs. Below, 600 / 800 would be 0.75
  // and is held at 0.8.
  expect(liftedBy(60, 800)).toEqual({ offset: 60, scale: 0.925, showsMenu: true });
  expect(liftedBy(200, 800)).toEqual({ offset: 200, scale: 0.8, showsMenu: false });
});

test.each([
  [0.95, 0, "swing"],
  [0.8, 0, "close"],
  [0.99, 600, "close"],
  [0.8, -600, "return"],
] as const)("let go at scale %d with speed %d: %s", (scale, speed, outcome) => {
  expect(releaseLifted(scale, speed)).toBe(outcome);
});
