/** What a copy of the page would lose. */
const filled = "canvas, input, option, style, textarea";

/** Prints a copy of the page from a window that may show the browser's dialogs. `base` is what its addresses count from. */
export function printPage({ document: place }: Window, base: string): void {
  dispatchEvent(new Event("beforeprint"));
  const paper = place.createElement("iframe");
  paper.srcdoc = `${document.compatMode === "BackCompat" ? "" : "<!doctype html>"}${copyOfPage(base).outerHTML}`;
  paper.addEventListener("load", () => {
    paper.contentWindow!.print();
    dispatchEvent(new Event("afterprint"));
  });
  place.documentElement.replaceChildren(paper);
}

function copyOfPage(href: string): Element {
  // In a document of its own nothing of it begins to load or to work.
  const copy = document.implementation.createHTMLDocument().importNode(document.documentElement, true);
  const copies = copy.querySelectorAll(filled);
  for (const [at, element] of document.querySelectorAll(filled).entries()) fill(copies[at]!, element);
  // No script runs there, but then the browser shows what is meant for that.
  for (const each of copy.querySelectorAll("script, noscript")) each.remove();
  const base = Object.assign(document.createElement("base"), { href });
  const adopted = document.createElement("style");
  adopted.textContent = document.adoptedStyleSheets.map(rulesOf).join("\n");
  const head = copy.querySelector("head");
  head?.prepend(base);
  head?.append(adopted);
  return copy;
}

function fill(copy: Element, element: Element): void {
  if (element instanceof HTMLCanvasElement) copy.replaceWith(pictureOf(element));
  else if (element instanceof HTMLOptionElement) copy.toggleAttribute("selected", element.selected);
  else if (element instanceof HTMLTextAreaElement) copy.textContent = element.value;
  else if (element instanceof HTMLInputElement) {
    copy.toggleAttribute("checked", element.checked);
    if (element.type !== "file") copy.setAttribute("value", element.value);
  } else if (element instanceof HTMLStyleElement && element.sheet && !element.textContent?.trim()) {
    copy.textContent = rulesOf(element.sheet);
  }
}

function pictureOf(canvas: HTMLCanvasElement): Element {
  const picture = document.createElement("img");
  for (const { name, value } of canvas.attributes) picture.setAttribute(name, value);
  try {
    picture.src = canvas.toDataURL();
  } catch {
    // It has pictures of other sites in it.
  }
  return picture;
}

const rulesOf = ({ cssRules }: CSSStyleSheet) => [...cssRules].map(({ cssText }) => cssText).join("\n");
