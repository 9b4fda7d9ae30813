import type { ToolPage } from "./ToolPage";

interface Wish {
  readonly showMode: "translated" | "original";
  readonly showUnderline: boolean;
  /**
   * Of the texts that the last call has answered, by their numbers. What is missing is asked for again. Without any list
   * only the underline changes.
   */
  readonly translations?: readonly (readonly [number: number, text: string])[];
}

interface Place {
  readonly node: Text;
  /** What the page itself has written there. */
  readonly original: string;
  translated?: string;
}

const mostTexts = 60;
const mostSigns = 8000;
/** No request takes more, and the rest of the page goes without it. */
const longestText = 30_000;
/** How many places change at a time. A page can have the same words in thousands of them. */
const mostShown = 200;
/** After more changes off the screen all of the page is read again. */
const mostUnseen = 10_000;
const untouched =
  "script, style, noscript, textarea, input, select, code, pre, kbd, [translate=no], .notranslate, [contenteditable]";
const highlightName = "tessor-translation";
const highlight = new Highlight();
const sheet = new CSSStyleSheet();

/** All that were wanted, by their numbers. */
let places: Place[] = [];
let known = new WeakMap<Node, Place>();
/** The last call has answered them. */
let asked = new Set<Place>();
/** By the page's own words, which many pages write again and again. */
let translations = new Map<string, string>();
/** What the page has written since. */
let fresh: Node[] = [];
/** The same, until the next frame. */
let unseen: Node[] = [];
/** Whether a frame was drawn since the last answer. Off the screen none is, and nothing needs a translation. */
let isDrawn = true;
let nextFrame = 0;
/** While the app waits for more, as the last answer was empty. */
let tellOfMore: (() => void) | undefined;
let observer: MutationObserver | undefined;
/** Goes from what is in view to the end, then through the whole page. In a long one only that is read which is needed. */
let reading: { readonly walker: TreeWalker; readonly isWhole: boolean; readonly scrolled: number } | undefined;
let isThrough = false;

/**
 * Shows the page's texts in another language, in the text nodes that are there, so that no script of the page misses an
 * element. Each call brings translations and returns the texts that are wanted next, those in view first. After an empty
 * answer the page tells when there are more.
 */
export function translatePageContent({ tell }: ToolPage, wish: Wish): { texts: [number, string][] } {
  if (wish.showMode === "original") {
    showOriginal();
    return { texts: [] };
  }
  underline(wish.showUnderline);
  if (!wish.translations) return { texts: [] };
  if (!observer) follow();
  beginInView(); // before the page changes: to ask where it stands would lay it out once more
  for (const [number, text] of wish.translations) show(places[number], text);
  const unanswered = [...asked].filter(({ translated }) => translated === undefined);
  fresh.unshift(...unanswered.map(({ node }) => node));
  const texts = isDrawn ? nextTexts() : [];
  isDrawn = false;
  tellOfMore = texts.length > 0 ? undefined : () => tell({ type: "untranslated" });
  lookWithFrame();
  return { texts };
}

function follow(): void {
  observer = new MutationObserver((changes) => {
    for (const { type, target, addedNodes } of changes) {
      if (type === "childList") for (const node of addedNodes) hear(node);
      else if ((target as Text).data !== known.get(target)?.translated) hear(target);
    }
  });
  // Some pages bring a new body with each of their parts.
  observer.observe(document.documentElement, { subtree: true, childList: true, characterData: true });
}

function hear(written: Node): void {
  unseen.push(written);
  fresh.push(written);
  if (unseen.length > mostUnseen) [unseen, fresh, reading, isThrough] = [[document.body], [], undefined, false];
  lookWithFrame();
}

function lookWithFrame(): void {
  if (!nextFrame) nextFrame = requestAnimationFrame(look);
}

function look(): void {
  nextFrame = 0;
  isDrawn = true;
  // What was translated before is so again before anybody sees it.
  for (const root of unseen) for (const node of textsIn(root)) showAgain(node);
  unseen = [];
  if (!tellOfMore) return;
  beginInView();
  if (nextTexts().length > 0) {
    tellOfMore();
    tellOfMore = undefined;
  } else if (fresh.length > 0 || !isThrough) lookWithFrame();
}

/** Returns whether the words were translated before. */
function showAgain(node: Text): boolean {
  const text = translations.get(node.data.trim());
  if (text !== undefined && node.data !== known.get(node)?.translated) show(placeOf(node), text);
  return text !== undefined;
}

function placeOf(node: Text): Place {
  const place = { node, original: node.data };
  known.set(node, place);
  places.push(place);
  return place;
}

function nextTexts(): [number, string][] {
  const texts: [number, string][] = [];
  let [signs, shown] = [0, 0];
  asked = new Set();
  for (const node of textNodes()) {
    const before = known.get(node);
    const isAsked = before && asked.has(before) && before.original === node.data;
    const isText = /\p{L}{2}/u.test(node.data) && node.length <= longestText;
    if (isAsked || !isText || before?.translated === node.data) continue;
    if (showAgain(node)) {
      if (++shown < mostShown) continue;
      break;
    }
    asked.add(placeOf(node));
    texts.push([places.length - 1, node.data.trim()]);
    signs += node.length;
    if (texts.length >= mostTexts || signs >= mostSigns) break;
  }
  return texts;
}

/** What may still want a translation, the most wanted first. */
function* textNodes(): Generator<Text> {
  for (; fresh.length > 0; fresh.shift()) yield* textsIn(fresh[0]!); // it stays until all of it has been read
  while (reading && !isThrough) {
    yield* textsOf(reading.walker);
    isThrough = reading.isWhole;
    reading = { walker: walkerIn(document.body), isWhole: true, scrolled: reading.scrolled };
  }
}

function beginInView(): void {
  if (isThrough || (reading && Math.abs(scrollY - reading.scrolled) <= innerHeight / 2)) return;
  const walker = walkerIn(document.body);
  const { first, bar } = findInView();
  walker.currentNode = first ?? document.body;
  reading = { walker, isWhole: false, scrolled: scrollY };
  if (bar) fresh.unshift(bar);
}

/** The first words that scroll with the page, and the bar above them, which can stand anywhere in the document. */
function findInView(): { first?: Element | undefined; bar?: Element | undefined } {
  const hasWords = ({ childNodes }: Element) =>
    [...childNodes].some((node) => node instanceof Text && node.data.trim());
  let pinned: Element | undefined;
  for (let y = 1; y < innerHeight; y += 16) {
    for (const each of document.elementsFromPoint(innerWidth / 2, y).filter(hasWords)) {
      if (!barAround(each)) return { first: each, bar: pinned && barAround(pinned) };
      pinned ??= each;
    }
  }
  return { first: pinned };
}

function barAround(element: Element): Element | undefined {
  for (let each: Element | null = element; each; each = each.parentElement) {
    if (/fixed|sticky/.test(getComputedStyle(each).position)) return each;
  }
  return undefined;
}

const walkerIn = (root: Node) =>
  document.createTreeWalker(root, NodeFilter.SHOW_ELEMENT | NodeFilter.SHOW_TEXT, (node) =>
    node instanceof Element && node.matches(untouched) ? NodeFilter.FILTER_REJECT : NodeFilter.FILTER_ACCEPT,
  );

function* textsOf(walker: TreeWalker): Generator<Text> {
  for (let node = walker.nextNode(); node; node = walker.nextNode()) if (node instanceof Text) yield node;
}

function* textsIn(root: Node): Generator<Text> {
  if (!document.body.contains(root) || root.parentElement?.closest(untouched)) return;
  if (root instanceof Text) yield root;
  else if (root instanceof Element && !root.matches(untouched)) yield* textsOf(walkerIn(root));
}

function show(place: Place | undefined, text: string): void {
  if (!place) return;
  translations.set(place.original.trim(), text);
  if (place.node.data !== place.original) return;
  const [before = ""] = /^\s*/.exec(place.original) ?? [];
  const [after = ""] = /\s*$/.exec(place.original) ?? [];
  place.translated = before + text.trim() + after;
  const { node } = place;
  known.set(node, place); // two pages of the app can have asked for it
  node.data = place.translated;
  highlight.add(new StaticRange({ startContainer: node, startOffset: 0, endContainer: node, endOffset: node.length }));
}

/** By a highlight, which leaves the document as it is. */
function underline(isOn: boolean): void {
  if (isOn === CSS.highlights.has(highlightName)) return;
  if (!isOn) {
    CSS.highlights.delete(highlightName);
    return;
  }
  CSS.highlights.set(highlightName, highlight);
  if (document.adoptedStyleSheets.includes(sheet)) return;
  sheet.replaceSync(`::highlight(${highlightName}) { text-decoration: underline 1px; }`);
  document.adoptedStyleSheets.push(sheet);
}

function showOriginal(): void {
  observer?.disconnect();
  observer = undefined;
  for (const { node, original, translated } of places) if (node.data === translated) node.data = original;
  [places, known, asked, translations] = [[], new WeakMap(), new Set(), new Map()];
  [fresh, unseen, reading, isThrough, tellOfMore] = [[], [], undefined, false, undefined];
  highlight.clear();
  underline(false);
}
