import { readFileSync } from "node:fs";
import { expect, test } from "vitest";

const styles = readFileSync("src/ui/theme/colors.css", "utf8");
const valuesOf = (name: string) => {
  const [light, dark = light] = styles.match(new RegExp(`--${name}: .*;`))![0].match(/#\w{6}/g)!;
  return { light: light!, dark: dark! };
};

/** How bright the eye takes a colour for, from 0 to 1. */
function luminance(color: string): number {
  const [red, green, blue] = color.match(/\w\w/g)!.map((part) => {
    const value = Number.parseInt(part, 16) / 255;
    return value <= 0.04045 ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * red! + 0.7152 * green! + 0.0722 * blue!;
}

function contrast(text: string, ground: string): number {
  const [brighter, darker] = [luminance(text), luminance(ground)].sort((a, b) => b - a);
  return (brighter! + 0.05) / (darker! + 0.05);
}

const surfaces = ["colorPair_FFFFFF_222425", "colorPair_FFFFFF_1B1C1D", "colorPair_EDEFF2_141414"];

test.each([
  ["colorMutedText", 3, surfaces],
  ["colorPair_545C66_ACB0B4", 4.5, surfaces],
  ["colorLink", 4.5, surfaces],
  ["colorDangerText", 4.5, surfaces],
  ["colorBrand", 4.5, surfaces],
  ["colorOnChosen", 4.5, ["colorPair_F0EBFF_4E4181"]],
  ["colorOnBrand", 4.5, ["colorBrandFill", "colorDangerFill"]],
])("%s can be read in both themes, with %d:1", (text, least, grounds) => {
  for (const ground of grounds) {
    for (const theme of ["light", "dark"] as const) {
      expect(contrast(valuesOf(text)[theme], valuesOf(ground)[theme]), `${ground}, ${theme}`).toBeGreaterThan(least);
    }
  }
});
