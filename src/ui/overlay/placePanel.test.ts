/*
 * Checks where a panel lands beside a button on a screen of 390 by 844, given as the panel's upper
 * left corner.
 */
import { expect, it } from "vitest";
import { type Placing, placePanel } from "./placePanel";

const view = { width: 390, height: 844 };
const panel = { width: 200, height: 100 };
/**
 * Points run from -1 at the left or top to 1 at the right or bottom, with 0 in the middle: this
 * puts the panel's top middle on the anchor's bottom middle.
 */
const below: Placing = { panel: [0, -1], anchor: [0, 1] };
const belowStart: Placing = { panel: [-1, -1], anchor: [-1, 1] };
const button = (x: number, y: number) => ({ x, y, width: 40, height: 40 });

it.each([
  ["at the wanted points", button(180, 100), panel, below, { x: 100, y: 140 }],
  ["above when there is no room below", button(180, 780), panel, below, { x: 100, y: 680 }],
  ["at the edge when neither side has room", button(180, 50), { width: 200, height: 780 }, below, { x: 100, y: 64 }],
  ["from the other side of the anchor", button(340, 100), panel, belowStart, { x: 180, y: 140 }],
  [
    "at the start when it is wider than the screen",
    button(10, 100),
    { width: 500, height: 50 },
    below,
    { x: 0, y: 140 },
  ],
  ["flipped only upwards when both sides lack room", button(340, 780), panel, belowStart, { x: 190, y: 680 }],
  [
    "outside of the screen when it is fixed",
    button(0, 100),
    panel,
    { ...belowStart, shift: [-24, 0], fixed: true },
    { x: -24, y: 140 },
  ],
] as const)("puts a panel %s", (_where, anchor, size, placing, expected) => {
  expect(placePanel(view, anchor, size, placing)).toEqual(expected);
});

it("mirrors the points along the line from right to left", () => {
  const shifted: Placing = { ...belowStart, shift: [8, 0] };
  // The start is now the right edge: 340 - 200 gives 140, and the shift of 8 goes leftwards to
  // 132.
  expect(placePanel(view, button(300, 100), panel, shifted, true)).toEqual({ x: 132, y: 140 });
});
