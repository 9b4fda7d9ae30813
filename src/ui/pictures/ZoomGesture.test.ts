/*
 * Drives ZoomGesture with made-up finger positions, without a page, in a viewport of 400 by 800
 * px. Tests call start, then move, then end, and compare the view and backdrop, or the resting
 * place that end returns.
 */
import { beforeEach, expect, test } from "vitest";
import { ZoomGesture } from "./ZoomGesture";

const height = 800;
const still = { x: 0, y: 0 };
let gesture: ZoomGesture;

beforeEach(() => {
  gesture = new ZoomGesture();
  gesture.viewport = { width: 400, height };
});

/** One finger, in steps of 10 px. */
function drag(x: number, y: number): void {
  // Positions are measured from this start, while the last argument of move is the step since the
  // previous one.
  gesture.start(still);
  const steps = Math.max(Math.abs(x), Math.abs(y)) / 10;
  for (let step = 1; step <= steps; step++) {
    gesture.move(1, { x: (x * step) / steps, y: (y * step) / steps }, 1, { x: x / steps, y: y / steps });
  }
}

test("a picture shrinks and its backdrop fades while it is dragged down, and both come back", () => {
  drag(0, 100);
  // The scale follows the offset before the last step, 90 px: 1 - 90 / 330. The backdrop already
  // counts all 100 px: 1 - 100 / 200.
  expect(gesture.view.scale).toBeCloseTo(0.727);
  expect(gesture.backdrop).toBe(0.5);
  expect(gesture.end(still, height)).toEqual({ scale: 1, offset: still });
  expect(gesture.backdrop).toBe(1);
});

test("it closes when it was dragged or flung far enough", () => {
  drag(0, 150);
  // 150 px leave a backdrop of 0.25, which is just enough to close. Below, 20 px close only
  // through the speed of one screen height per second.
  expect(gesture.end(still, height)).toBe("closed");
  gesture = new ZoomGesture();
  drag(0, 20);
  expect(gesture.end({ x: 0, y: height }, height)).toBe("closed");
});

test("a first move to the side only moves it", () => {
  gesture.start(still);
  gesture.move(1, { x: 10, y: 2 }, 1, { x: 10, y: 2 });
  // The first move settled the axis as horizontal, so these 90 px down change neither scale nor
  // backdrop, which stays at 0.99.
  gesture.move(1, { x: 10, y: 90 }, 1, { x: 0, y: 88 });
  expect(gesture.view).toEqual({ scale: 1, offset: { x: 10, y: 90 } });
  expect(gesture.backdrop).toBeGreaterThan(0.9);
});

// The offset shrinks with the scale: 150 * 1.6 / 3 = 80 and 150 * 2.25 / 3 = 112.5.
test.each([
  [undefined, { scale: 1.6, offset: { x: 80, y: 160 } }],
  [2.25, { scale: 2.25, offset: { x: 112.5, y: 225 } }],
])("a wide pinch goes back to the most that stays and takes the place along: %s", (most, rest) => {
  gesture = new ZoomGesture(most);
  gesture.viewport = { width: 400, height };
  gesture.start(still);
  gesture.move(2, { x: 150, y: 300 }, 3, still);
  gesture.move(3, { x: 0, y: 0 }, 9, still); // a third finger changes nothing
  expect(gesture.view).toEqual({ scale: 3, offset: { x: 150, y: 300 } });
  expect(gesture.end(still, height)).toEqual(rest);
});

test("an enlarged picture glides on, but never past its own edges", () => {
  gesture.show({ scale: 1.5, offset: { x: 0, y: 0 } });
  gesture.start(still);
  gesture.move(1, { x: 90, y: 40 }, 1, { x: 90, y: 40 });
  // The glide is 100 px along the velocity, here 60 across and 80 down. That leads to 150 and 120,
  // but at scale 1.5 only (600 - 400) / 2 = 100 px are free across.
  expect(gesture.end({ x: 300, y: 400 }, height)).toEqual({ scale: 1.5, offset: { x: 100, y: 120 } });
  // end leaves the stored offset alone, so a second call without speed still finds 90 and 40.
  expect(gesture.end(still, height)).toEqual({ scale: 1.5, offset: { x: 90, y: 40 } });
});

test("a double tap enlarges it and brings it back", () => {
  // doubleTap only returns the target; the gesture takes it on through show.
  expect(gesture.doubleTap()).toEqual({ scale: 2, offset: still });
  gesture.show({ scale: 1.2, offset: { x: 5, y: 5 } });
  expect(gesture.doubleTap()).toEqual({ scale: 1, offset: still });
});
