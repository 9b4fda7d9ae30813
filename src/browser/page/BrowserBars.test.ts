/*
 * Plays made-up finger drags and page scrolls against a fresh set of bars and checks when they
 * hide and return. Each drag sends its scrolls and touches in the order a page would, on a clock
 * that only runs forward. The scroll offset carries over from one drag to the next, so the steps
 * of a test build on each other.
 */
import { beforeEach, expect, test } from "vitest";
import { BrowserBars } from "./BrowserBars";
import type { PageTouch } from "./BrowserPageComponent";

let bars: BrowserBars;
let time = 0;
let scroll = 0;

beforeEach(() => {
  bars = new BrowserBars();
  scroll = 0;
  // Bars start out with a page that can't scroll, and then the end of any touch would show them.
  bars.scrolled({ y: 0, canScroll: true });
});

/** A finger that moves by so many px in so many ms, and the page with it. */
function drag(distance: number, duration = 500, scrolls = true, steps = 10): void {
  const touch = (phase: PageTouch["phase"], y: number) => bars.touched({ type: "touch", phase, x: 0, y, time });
  touch("down", 0);
  for (let step = 1; step <= steps; step++) {
    time += duration / steps;
    // The scroll must come between "down" and "up": only a changed offset while the finger is down
    // counts as scrolling.
    if (scrolls) bars.scrolled({ y: Math.max(0, scroll - (distance * step) / steps), canScroll: true });
    touch("move", (distance * step) / steps);
  }
  if (scrolls) scroll = Math.max(0, scroll - distance);
  touch("up", distance);
}

test("the bars hide after 50 px of real scrolling", () => {
  drag(-300, 500, false);
  expect(bars.visible).toBe(true);
  drag(-49);
  expect(bars.visible).toBe(true);
  // Each touch counts from zero, so the 49 px before don't add up: ten moves of -5 px reach -50,
  // which is just enough.
  drag(-50);
  expect(bars.visible).toBe(false);
});

test("they come back with a quick way up, a touch at the top, a page that can't scroll, and a new page", () => {
  const hide = () => {
    bars.scrolled({ y: 0, canScroll: true });
    scroll = 0;
    drag(-200);
    expect(bars.visible).toBe(false);
  };
  hide();
  drag(60, 500);
  expect(bars.visible).toBe(false);
  // 60 px in 100 ms are 600 px a second, above the limit of 500; the drag before made 120.
  drag(60, 100);
  expect(bars.visible).toBe(true);
  hide();
  drag(300, 160, true, 1); // as browsers tell of it while the page scrolls
  expect(bars.visible).toBe(true);

  hide();
  drag(200, 2000);
  expect(bars.visible).toBe(false);
  // The slow drag has led back to offset 0, so a touch without scrolling is enough here.
  drag(0, 100, false);
  expect(bars.visible).toBe(true);

  hide();
  bars.scrolled({ y: 0, canScroll: false });
  expect(bars.visible).toBe(true);

  hide();
  bars.uriChanged();
  expect(bars.visible).toBe(true);
});
