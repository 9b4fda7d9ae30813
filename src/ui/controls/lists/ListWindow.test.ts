/*
 * Checks how a `ListWindow` keeps the view in place when a row above it grows.
 */
import { expect, test } from "vitest";
import { ListWindow } from "./ListWindow";

test("a row that ends less than a pixel below the view's top pushes nothing down when it grows", () => {
  const rows = new ListWindow<string>();
  rows.setItems(["above", "viewed"], String);
  rows.cover(0, 500);
  // The row ends at 100.3, within 100 plus the rounding of 1, so its growth of 20 counts as above.
  rows.measure([100.3, 400], 0, true);
  expect(rows.measure([120.3, 400], 100, false)).toBeCloseTo(20);
});
