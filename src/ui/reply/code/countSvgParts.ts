/** References that can't be followed: escaped ones, and those into a picture within the picture. */
const hidden = /\\|data:(?!image\/(?:png|jpeg|gif|webp))/i;

/**
 * How many parts a picture draws. A part counts as often as others refer to it, and so do those others: a short text can
 * make billions of them.
 */
export function countSvgParts(svg: string): number {
  const root = new DOMParser().parseFromString(svg, "image/svg+xml").documentElement;
  const parts = new Map(Array.from(root.querySelectorAll("[id]"), (element) => [element.id, element]));
  for (const style of root.querySelectorAll("style")) {
    const sheet = new CSSStyleSheet();
    sheet.replaceSync(style.textContent);
    writeStyles(sheet.cssRules, root);
  }

  const counts = new Map<Element, number>();
  const count = (element: Element | undefined): number => {
    if (!element) return 0;
    const known = counts.get(element);
    if (known !== undefined) return known;
    counts.set(element, 0); // nothing is drawn within itself
    let found = 1;
    for (const child of element.children) found += count(child);
    for (const { name, value } of element.attributes) {
      if (hidden.test(value)) found = Number.POSITIVE_INFINITY;
      // A marker is drawn at each corner of its line.
      const times = /marker/.test(name + value) ? countCorners(element) : 1;
      for (const [, id] of value.matchAll(/#([^\s"')]+)/g)) found += times * count(parts.get(id!));
    }
    counts.set(element, found);
    return found;
  };
  return count(root);
}

/** Writes the styles of a sheet to the elements that they are for. */
function writeStyles(rules: CSSRuleList, root: Element): void {
  for (const rule of rules) {
    if ("cssRules" in rule) writeStyles(rule.cssRules as CSSRuleList, root);
    if (!(rule instanceof CSSStyleRule)) continue;
    for (const element of root.querySelectorAll(rule.selectorText)) {
      element.setAttribute("styles", (element.getAttribute("styles") ?? "") + rule.style.cssText);
    }
  }
}

function countCorners(line: Element): number {
  return `${line.getAttribute("d")} ${line.getAttribute("points")}`.split(/\d[\s,a-z-]+/i).length;
}
