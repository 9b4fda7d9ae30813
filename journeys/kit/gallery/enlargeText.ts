/** As on a phone whose user wants larger letters: all texts of the style sheets grow, nothing else does. */
export function enlargeText(factor: number): void {
  const enlarge = (text: string) => text.replace(/[\d.]+px/g, (length) => `${Number.parseFloat(length) * factor}px`);
  for (const rule of [...document.styleSheets].flatMap((sheet) => [...sheet.cssRules])) {
    if (!(rule instanceof CSSStyleRule)) continue;
    const { style } = rule;
    const sizes = [...style].filter((name) => name.startsWith("--size"));
    for (const name of [...sizes, ...(style.font ? ["font"] : ["font-size", "line-height"])]) {
      style.setProperty(name, enlarge(style.getPropertyValue(name)));
    }
  }
}
