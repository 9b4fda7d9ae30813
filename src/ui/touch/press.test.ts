// @vitest-environment happy-dom
import { expect, test, vi } from "vitest";
import { OverlayStack } from "../overlay/OverlayStack";
import { expectOtherLayer } from "./press";

/**
 * The click needs a `detail` of 1: with 0 it would pass for one from a key and skip the checks.
 */
function tap(button: HTMLButtonElement, clientX = 0): void {
  const touch = { clientX, bubbles: true, cancelable: true, isPrimary: true, pointerType: "touch", detail: 1 };
  button.dispatchEvent(new PointerEvent("pointerdown", touch));
  button.dispatchEvent(new MouseEvent("click", touch));
}

/**
 * Each call draws a new element, so only the label can show that the same button stands there
 * again.
 */
function tapNew(label: string, act: () => void, clientX?: number): void {
  document.body.innerHTML = `<button>${label}</button>`;
  const button = document.querySelector("button")!;
  button.onclick = act;
  tap(button, clientX);
}

// Both second taps come at once and in the same place. “Back” passes because its name was
// remembered when the layer closed; “Menu” counts as an echo.
test.each([
  ["Menu", 0],
  ["Back", 1],
])("the second of two quick taps, on “%s” below the page that “Back” has closed, acts %i times", (name, times) => {
  const onTap = vi.fn();
  tapNew("Back", () => expectOtherLayer(false));
  tapNew(name, onTap);
  expect(onTap).toHaveBeenCalledTimes(times);
});

// The module keeps its state between tests. At 200 px the first tap is far enough from the earlier
// ones not to be an echo itself.
test("the second of two quick taps on a dialog's “Cancel” does nothing to what lies below", () => {
  const overlays = new OverlayStack(() => {});
  const onTap = vi.fn();
  void overlays.show("Sure?", {});
  tapNew("Cancel", () => overlays.dismiss(), 200);
  tapNew("Delete", onTap, 200);
  expect([overlays.open, onTap.mock.calls]).toEqual([[], []]);
});

// Here no name is remembered; the second tap counts because it meets the very same element.
test("a button that a dialog has covered for a moment can be tapped again at once", () => {
  const onTap = vi.fn(() => expectOtherLayer(true));
  document.body.innerHTML = "<button>Save</button>";
  const button = document.querySelector("button")!;
  button.onclick = onTap;
  tap(button, 100);
  tap(button, 100);
  expect(onTap).toHaveBeenCalledTimes(2);
});
