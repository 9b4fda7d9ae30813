import { dataAddress } from "./dataAddress";

/** The page's own fonts that are in use, as styles with their files in them. A picture can't load any. */
export async function usedFonts(): Promise<string> {
  const used = new Set([...document.fonts].filter(({ status }) => status === "loaded").map(nameOf));
  const rules = [...document.styleSheets].flatMap(fontsIn).filter(({ style }) => {
    const [family, weight, slant, range] = ["font-family", "font-weight", "font-style", "unicode-range"].map((name) =>
      style.getPropertyValue(name),
    );
    return used.has(nameOf({ family: family!, weight: weight!, style: slant!, unicodeRange: range! }));
  });
  const texts = await Promise.all(rules.map((rule) => withItsFile(rule).catch(() => "")));
  return texts.join("\n");
}

type FontName = Pick<FontFace, "family" | "weight" | "style" | "unicodeRange">;

const nameOf = ({ family, weight, style, unicodeRange }: FontName) =>
  [family.replaceAll('"', ""), weight || "normal", style || "normal", unicodeRange || "U+0-10FFFF"].join();

/** Also in the styles that this one imports, and within its conditions. */
function fontsIn(styles: CSSStyleSheet | CSSGroupingRule): CSSFontFaceRule[] {
  return rulesOf(styles).flatMap((rule) => {
    if (rule instanceof CSSFontFaceRule) return rule;
    if (rule instanceof CSSImportRule) return rule.styleSheet ? fontsIn(rule.styleSheet) : [];
    return rule instanceof CSSGroupingRule ? fontsIn(rule) : [];
  });
}

function rulesOf(styles: CSSStyleSheet | CSSGroupingRule): CSSRule[] {
  try {
    return [...styles.cssRules];
  } catch {
    return []; // another site's, which the page may use but not read
  }
}

async function withItsFile({ cssText, style, parentStyleSheet }: CSSFontFaceRule): Promise<string> {
  const source = style.getPropertyValue("src");
  const address = /url\("?([^")]+)"?\)/.exec(source)?.[1] ?? "";
  const file = await dataAddress(
    await (await fetch(new URL(address, parentStyleSheet?.href ?? document.baseURI))).blob(),
  );
  return cssText.replace(source, () => `url("${file}")`);
}
