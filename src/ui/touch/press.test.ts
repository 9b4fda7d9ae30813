// @vitest-environment happy-dom
import { expect, test, vi } from "vitest";
import { expectOtherLayer } from "./press";

test.each([
  ["Menu", 0],
  ["Back", 1],
])("the second of two quick taps, on “%s” below the page that “Back” has closed, acts %i times", (name, times) => {
  const onTap = vi.fn();
  const tap = (label: string, act: () => void) => {
    document.body.innerHTML = `<button>${label}</button>`;
    const button = document.querySelector("button")!;
    button.onclick = act;
    const touch = { bubbles: true, cancelable: true, isPrimary: true, pointerType: "touch", detail: 1 };
    button.dispatchEvent(new PointerEvent("pointerdown", touch));
    button.dispatchEvent(new MouseEvent("click", touch));
  };
  tap("Back", () => expectOtherLayer(false));
  tap(name, onTap);
  expect(onTap).toHaveBeenCalledTimes(times);
});
