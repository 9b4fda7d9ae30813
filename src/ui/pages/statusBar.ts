import { afterFrame } from "../../platform/frames";
import { darkTheme } from "../theme/theme";
import type { PageStack } from "./PageStack";

/** Gives the phone's status bar the colour of the page below it, also while that still moves in. */
export function colorStatusBar(pages: PageStack): void {
  let cancel = () => {};
  /** The layer that the bar has its colour from. */
  let source: Element | undefined;
  const color = () => {
    cancel();
    cancel = afterFrame(() => {
      const isMoving = pages.drawing.duration > 0;
      const layers = [document.body, ...document.querySelectorAll("[data-motion]:not([data-closed])")];
      const onTop = layers.at(-1);
      for (let layer = layers.pop(); layer; layer = layers.pop()) {
        // What came above it shows nothing there, or has gone again. Its own colour is read anew once all stands still.
        if (layer === source && (isMoving || layer !== onTop)) return;
        const top = colorAtTop(layer);
        if (!top) continue;
        source = layer;
        for (const bar of document.querySelectorAll<HTMLMetaElement>('meta[name="theme-color"]')) bar.content = top;
        return;
      }
    });
  };
  pages.subscribe(color);
  darkTheme.subscribe(() => {
    source = undefined;
    color();
  });
  color();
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
