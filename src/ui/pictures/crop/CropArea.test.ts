/*
 * Exercises the geometry of CropArea in a view of 400 by 800, with no drawing. One test drives a
 * handle into its limits, the other moves and zooms the photo and reads the selection back in the
 * photo's own pixels.
 */
import { expect, test } from "vitest";
import { CropArea, type Rect } from "./CropArea";

const view = { width: 400, height: 800 };
const noMargins: Rect = { left: 0, top: 0, right: 0, bottom: 0 };
const onPhoto = (_: Rect, photo: Rect) => photo;

test("The frame stays on the photo, inside the margins, and at least 40 px wide", () => {
  // The photo fits at 400 by 200, so it lies from 300 to 500 down the view.
  const area = new CropArea({ width: 3000, height: 1500 }, view, { ...noMargins, left: 30 }, (whole) => whole);
  expect(area.cropRect).toEqual({ left: 30, top: 300, right: 400, bottom: 500 });

  area.moveHandle(["top", "left"], { x: 900, y: -900 });
  expect(area.cropRect).toEqual({ left: 360, top: 300, right: 400, bottom: 500 });
});

test("The photo covers the frame however it is moved and zoomed, and the selection follows", () => {
  const area = new CropArea({ width: 1000, height: 2000 }, view, noMargins, onPhoto);
  area.moveHandle(["right"], { x: -200, y: 0 });
  area.moveHandle(["bottom"], { x: 0, y: -600 });
  expect(area.selection).toEqual({ left: 0, top: 0, right: 500, bottom: 500 });

  // The moves below share this start, so the second spread of 2 keeps scale 2 instead of making it
  // 4.
  area.startGesture();
  area.movePhoto({ x: 0, y: 0 }, { x: 0, y: 0 }, 2);
  expect(area.selection).toEqual({ left: 0, top: 0, right: 250, bottom: 250 });
  area.movePhoto({ x: -9000, y: -9000 }, { x: 0, y: 0 }, 2);
  expect(area.selection).toEqual({ left: 750, top: 1750, right: 1000, bottom: 2000 });

  // The frame is 200 wide and the fitted photo 400, so the scale stops at 200 / 400.
  area.movePhoto({ x: 0, y: 0 }, { x: 100, y: 100 }, 0.01);
  expect(area.scale).toBe(0.5);
  expect(area.selection).toEqual({ left: 0, top: 1000, right: 1000, bottom: 2000 });
});
