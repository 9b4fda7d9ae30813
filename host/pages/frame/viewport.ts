import { facts } from "./facts";
import { tell } from "./tell";

/*
 * Browsers heed a page's "viewport" tag only in a tab of its own. Here the app makes the frame as wide as the page wants
 * it, and draws it smaller.
 */
/** On phones, for pages that say nothing. */
const usualWidth = 980;

/** 0 stands for the frame's own width. */
function wantedWidth(): number {
  const told = [...document.head.querySelectorAll<HTMLMetaElement>("meta[name='viewport' i]")].at(-1)?.content ?? "";
  const [, width] = /\bwidth\s*=\s*([\w.-]+)/i.exec(told) ?? [];
  if (width) return Number.parseFloat(width) || 0;
  return /\binitial-scale\s*=/i.test(told) ? 0 : usualWidth;
}

let width = 0;

/** Once the page's head is there, and until all of it is. The service's pages are made for the app. */
export function fitFrame(): void {
  if (facts.domains || !document.body || document.readyState === "complete") return;
  const wanted = wantedWidth();
  if (wanted === width) return;
  width = wanted;
  tell({ type: "width", width });
}
