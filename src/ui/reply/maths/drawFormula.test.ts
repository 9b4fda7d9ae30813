// @vitest-environment happy-dom
import { expect, test } from "vitest";

// The test's document has no doctype, without which nothing is drawn.
Object.defineProperty(document, "compatMode", { value: "CSS1Compat" });
/**
 * Imported only now, because KaTeX looks at `compatMode` while it loads, and a static import would
 * run before the line above.
 */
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

test("what would take the browser long, or its page, shows its source", () => {
  const began = process.cpuUsage(); // what other programs take doesn't count
  // The definition case has 1,608 characters, which leaves 10,000 / 1,608, about 6 expansions, for
  // 300 uses. The last case is over the length limit and never reaches KaTeX.
  for (const tex of [
    `${"a^{".repeat(150)}x${"}".repeat(150)}`,
    `\\def\\a{${"x".repeat(1000)}}${"\\a".repeat(300)}`,
    "x\\raisebox{-1000em}{y}",
    "x".repeat(20_000),
  ]) {
    expect(draw(tex).innerHTML).toBe(tex);
  }
  expect(process.cpuUsage(began).user / 1000).toBeLessThan(5000);
  // Twenty fractions at seven elements each make about 140 levels, within the 300 that are
  // allowed.
  const fractions = `${"\\cfrac{1}{1+".repeat(20)}x${"}".repeat(20)}`;
  for (const tex of [fractions, "\\newcommand{\\K}{\\mathbb{K}}\\K^2\\to\\K"]) {
    expect(draw(tex).querySelector(".katex-html")).not.toBeNull();
  }
});

test.each([
  "\\href{javascript:alert(1)}{x}",
  "\\url{https://example.org}",
  "\\includegraphics{https://example.org/x.png}",
  "\\htmlStyle{position: fixed}{x}",
  "\\htmlData{x=y}{x}",
  "\\def\\a{\\a\\a}\\a",
])("%s opens, loads and styles nothing", (tex) => {
  // `drawFormula` passes no `trust` option, so KaTeX refuses these commands. The endless
  // definition runs out of expansions and ends as plain text.
  expect(draw(tex).querySelector('a, img, [src], [href], [data-x], [style*="fixed"]')).toBeNull();
});
