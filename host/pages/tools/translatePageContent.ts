import type { ToolPage } from "./ToolPage";

interface Wish {
  readonly showMode: "translated" | "original";
  readonly showUnderline: boolean;
  /** Texts that were asked for before, by their numbers. */
  readonly translations?: readonly (readonly [number: number, text: string])[];
}

interface Place {
  readonly node: Text;
  /** What the page itself has written there. */
  original: string;
  translated?: string;
  isAsked?: boolean;
}

const mostTexts = 60;
const mostSigns = 8000;
const untouched =
  "script, style, noscript, textarea, input, select, code, pre, kbd, [translate=no], .notranslate, [contenteditable]";
const highlightName = "tessor-translation";

/** By their numbers, in the page's order as far as they came with it. */
let places: Place[] = [];
let known = new WeakMap<Node, Place>();
let observer: MutationObserver | undefined;

/**
 * Shows the page's texts in another language, in the text nodes that are there, so that no script of the page misses an
 * element. Each call brings translations and answers the texts that are wanted next, those in view first.
 */
export function translatePageContent(_: ToolPage, wish: Wish): { texts: [number, string][] } {
  if (wish.showMode === "original") {
    showOriginal();
    return { texts: [] };
  }
  if (!observer) follow();
  for (const [number, text] of wish.translations ?? []) show(places[number], text);
  underline(wish.showUnderline);
  return { texts: nextTexts() };
}

function follow(): void {
  collect(document.body);
  observer = new MutationObserver((changes) => {
    for (const { type, target, addedNodes } of changes) {
      if (type === "characterData") changed(target as Text);
      else for (const node of addedNodes) collect(node);
    }
  });
  observer.observe(document.body, { subtree: true, childList: true, characterData: true });
}

function collect(root: Node): void {
  if (root.nodeType === Node.TEXT_NODE) add(root as Text);
  if (root.nodeType !== Node.ELEMENT_NODE) return;
  const walker = document.createTreeWalker(root, NodeFilter.SHOW_ELEMENT | NodeFilter.SHOW_TEXT, (node) =>
    node instanceof Element && node.matches(untouched) ? NodeFilter.FILTER_REJECT : NodeFilter.FILTER_ACCEPT,
  );
  for (let node = walker.nextNode(); node; node = walker.nextNode()) if (node instanceof Text) add(node);
}

function add(node: Text): void {
  if (known.has(node) || !/\p{L}{2}/u.test(node.data) || node.parentElement?.closest(untouched)) return;
  const place: Place = { node, original: node.data };
  known.set(node, place);
  places.push(place);
}

/** The page has written something else there. */
function changed(node: Text): void {
  const place = known.get(node);
  if (!place) add(node);
  else if (node.data !== place.translated) {
    place.original = node.data;
    delete place.translated;
    place.isAsked = false;
  }
}

function show(place: Place | undefined, text: string): void {
  if (!place?.isAsked || place.node.data !== place.original) return;
  const [before = ""] = /^\s*/.exec(place.original) ?? [];
  const [after = ""] = /\s*$/.exec(place.original) ?? [];
  place.translated = before + text.trim() + after;
  place.node.data = place.translated;
}

function nextTexts(): [number, string][] {
  const texts: [number, string][] = [];
  let signs = 0;
  const first = firstInView();
  for (let step = 0; step < places.length && texts.length < mostTexts && signs < mostSigns; step++) {
    const number = (first + step) % places.length;
    const place = places[number]!;
    if (place.isAsked || !place.node.isConnected) continue;
    place.isAsked = true;
    texts.push([number, place.original.trim()]);
    signs += place.original.length;
  }
  return texts;
}

/** Texts mostly stand one below the other, so a few looks find the first one on the screen. */
function firstInView(): number {
  let [low, high] = [0, places.length];
  while (low < high) {
    const middle = (low + high) >> 1;
    const bottom = places[middle]!.node.parentElement?.getBoundingClientRect().bottom ?? 0;
    if (bottom < 0) low = middle + 1;
    else high = middle;
  }
  return low < places.length ? low : 0;
}

/** By a highlight, which leaves the document as it is. */
function underline(isOn: boolean): void {
  CSS.highlights.delete(highlightName);
  if (!isOn) return;
  const ranges = places.flatMap(({ node, translated }) => {
    if (translated === undefined || !node.isConnected) return [];
    const range = new Range();
    range.selectNodeContents(node);
    return range;
  });
  CSS.highlights.set(highlightName, new Highlight(...ranges));
  if (document.adoptedStyleSheets.some((sheet) => sheet.cssRules[0]?.cssText.includes(highlightName))) return;
  const sheet = new CSSStyleSheet();
  sheet.replaceSync(`::highlight(${highlightName}) { text-decoration: underline 1px; }`);
  document.adoptedStyleSheets.push(sheet);
}

function showOriginal(): void {
  observer?.disconnect();
  observer = undefined;
  for (const { node, original, translated } of places) if (node.data === translated) node.data = original;
  places = [];
  known = new WeakMap();
  underline(false);
}
