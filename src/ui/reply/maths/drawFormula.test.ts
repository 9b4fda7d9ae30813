// @vitest-environment happy-dom
import { expect, test } from "vitest";

// The test's document has no doctype, without which nothing is drawn.
Object.defineProperty(document, "compatMode", { value: "CSS1Compat" });
const { drawFormula } = await import("./drawFormula");

function draw(tex: string): HTMLElement {
  const place = document.createElement("span");
  drawFormula(tex, false, place);
  return place;
}

test("a formula is drawn, and one that can't be shows its source", () => {
  expect(draw("x^2").querySelector(".katex-html")?.textContent).toBe("x2");
  expect(draw("\\frac{a").innerHTML).toBe("\\frac{a");
});

test.each([
  "\\href{javascript:alert(1)}{x}",
  "\\url{https://example.org}",
  "\\includegraphics{https://example.org/x.png}",
  "\\htmlStyle{position: fixed}{x}",
  "\\htmlData{x=y}{x}",
  "\\def\\a{\\a\\a}\\a",
])("%s opens, loads and styles nothing", (tex) => {
  expect(draw(tex).querySelector('a, img, [src], [href], [data-x], [style*="fixed"]')).toBeNull();
});
