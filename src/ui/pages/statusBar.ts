import { afterFrame } from "../../platform/frames";
import { darkTheme } from "../theme/theme";
import type { PageStack } from "./PageStack";

/** Gives the phone's status bar the colour of the page below it, also while that still moves in. */
export function colorStatusBar(pages: PageStack): void {
  let cancel = () => {};
  const color = () => {
    cancel();
    cancel = afterFrame(() => {
      const layers = [document.body, ...document.querySelectorAll("[data-motion]:not([data-closed])")];
      let top: string | undefined;
      for (let layer = layers.pop(); layer && !top; layer = layers.pop()) top = colorAtTop(layer);
      for (const bar of document.querySelectorAll<HTMLMetaElement>('meta[name="theme-color"]')) {
        if (top) bar.content = top;
      }
    });
  };
  pages.subscribe(color);
  darkTheme.follow(color);
}

/** What is to be seen in the middle of an element's upper edge, as far as it is opaque. */
function colorAtTop(layer: Element): string | undefined {
  const { x, y, width } = layer.getBoundingClientRect();
  const find = (element: Element): string | undefined => {
    const box = element.getBoundingClientRect();
    const isThere = box.left <= x + width / 2 && box.right > x + width / 2 && box.top <= y && box.bottom > y;
    if (!isThere) return undefined;
    for (const child of [...element.children].reverse()) {
      const color = find(child);
      if (color) return color;
    }
    const { backgroundColor, visibility } = getComputedStyle(element);
    return visibility === "visible" && backgroundColor.startsWith("rgb(") ? backgroundColor : undefined;
  };
  return find(layer);
}
