/*
 * Checks which orientation a window's size class asks for, and that an equal size reported again
 * asks for nothing. In the last row the height alone is compact, which is enough for portrait.
 */
import { expect, it, vi } from "vitest";
import { windowSizeClassOf } from "./viewport";
import { WindowOrientationManager } from "./WindowOrientationManager";

it.each([
  [599, 479, "compact", "compact", "portrait"],
  [600, 899, "medium", "medium", "any"],
  [840, 900, "expanded", "expanded", "any"],
  [700, 400, "medium", "compact", "portrait"],
])(
  "a window of %i x %i is %s by %s and may be turned to: %s",
  (width, height, widthClass, heightClass, orientation) => {
    const lock = vi.fn(async () => {});
    vi.stubGlobal("screen", { orientation: { lock } });
    const size = windowSizeClassOf(width, height);
    expect(size).toMatchObject({ width: widthClass, height: heightClass });
    const manager = new WindowOrientationManager();
    manager.onWindowSizeChanged(size);
    // A copy, so only a comparison by value keeps the lock at one call.
    manager.onWindowSizeChanged({ ...size });
    expect(lock.mock.calls).toEqual([[orientation]]);
  },
);
