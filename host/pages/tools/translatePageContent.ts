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
}

const mostTexts = 60;
const mostSigns = 8000;
const untouched =
  "script, style, noscript, textarea, input, select, code, pre, kbd, [translate=no], .notranslate, [contenteditable]";
const highlightName = "tessor-translation";
const highlight = new Highlight();
const sheet = new CSSStyleSheet();

/** Those that were asked for, by their numbers. */
let places: Place[] = [];
let known = new WeakMap<Node, Place>();
/** What the page has written since. */
let fresh: Node[] = [];
let observer: MutationObserver | undefined;
/** Goes from what is in view to the end, then through the whole page. In a long one only that is read which is needed. */
let way: { readonly walker: TreeWalker; readonly isWhole: boolean; readonly scrolled: number } | undefined;
let isThrough = false;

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
  const texts = nextTexts(); // before the page changes: to ask where it stands would lay it out once more
  for (const [number, text] of wish.translations ?? []) show(places[number], text);
  underline(wish.showUnderline);
  return { texts };
}

function follow(): void {
  observer = new MutationObserver((changes) => {
    for (const { type, target, addedNodes } of changes) {
      if (type === "childList") fresh.push(...addedNodes);
      else if ((target as Text).data !== known.get(target)?.translated) fresh.push(target);
    }
  });
  observer.observe(document.body, { subtree: true, childList: true, characterData: true });
}

const walkerIn = (root: Node) =>
  document.createTreeWalker(root, NodeFilter.SHOW_ELEMENT | NodeFilter.SHOW_TEXT, (node) =>
    node instanceof Element && node.matches(untouched) ? NodeFilter.FILTER_REJECT : NodeFilter.FILTER_ACCEPT,
  );

function nextTexts(): [number, string][] {
  const texts: [number, string][] = [];
  let signs = 0;
  for (const node of textNodes()) {
    const before = known.get(node);
    if (before?.original === node.data || before?.translated === node.data || !/\p{L}{2}/u.test(node.data)) continue;
    const place: Place = { node, original: node.data };
    known.set(node, place);
    texts.push([places.push(place) - 1, node.data.trim()]);
    signs += node.data.length;
    if (texts.length >= mostTexts || signs >= mostSigns) break;
  }
  return texts;
}

/** What may still want a translation, the most wanted first. */
function* textNodes(): Generator<Text> {
  for (; fresh.length > 0; fresh.shift()) {
    const root = fresh[0]!; // it stays until all of it has been read
    if (!root.isConnected || root.parentElement?.closest(untouched)) continue;
    if (root instanceof Text) yield root;
    else if (root instanceof Element && !root.matches(untouched)) yield* textsOf(walkerIn(root));
  }
  if (!isThrough && (!way || Math.abs(scrollY - way.scrolled) > innerHeight / 2)) {
    const walker = walkerIn(document.body);
    walker.currentNode = document.elementFromPoint(innerWidth / 2, 1) ?? document.body;
    way = { walker, isWhole: false, scrolled: scrollY };
  }
  while (way && !isThrough) {
    yield* textsOf(way.walker);
    isThrough = way.isWhole;
    way = { walker: walkerIn(document.body), isWhole: true, scrolled: way.scrolled };
  }
}

function* textsOf(walker: TreeWalker): Generator<Text> {
  for (let node = walker.nextNode(); node; node = walker.nextNode()) if (node instanceof Text) yield node;
}

function show(place: Place | undefined, text: string): void {
  if (!place || place.node.data !== place.original) return;
  const [before = ""] = /^\s*/.exec(place.original) ?? [];
  const [after = ""] = /\s*$/.exec(place.original) ?? [];
  place.translated = before + text.trim() + after;
  const { node } = place;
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
  [places, known, fresh, way, isThrough] = [[], new WeakMap(), [], undefined, false];
  highlight.clear();
  underline(false);
}
