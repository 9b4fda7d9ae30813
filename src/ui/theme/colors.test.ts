/*
 * Checks the style sheet as plain text, without a browser. It is read once, by a path relative to
 * the working directory, and both tests search that text. One takes the light and dark values of a
 * text and its ground and computes their contrast, the other spells each pair's name from its
 * values.
 */
import { readFileSync } from "node:fs";
import { expect, test } from "vitest";

const styles = readFileSync("src/ui/theme/colors.css", "utf8");
/** For whoever has asked for more contrast: that block comes last. */
const valuesOf = (name: string) => {
  const declared = [...styles.matchAll(new RegExp(`--${name}: .*;`, "g"))].at(-1)![0];
  // A single colour counts for both themes. Only six digits are taken, so an alpha value behind
  // them is ignored.
  const [light, dark = light] = declared.match(/#\w{6}/g)!;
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
  // Sorted, so that the order of the arguments doesn't matter: black and white give 1.05 / 0.05 =
  // 21 either way.
  const [brighter, darker] = [luminance(text), luminance(ground)].sort((a, b) => b - a);
  return (brighter! + 0.05) / (darker! + 0.05);
}

const surfaces = ["colorPair_FFFFFF_222425", "colorPair_FFFFFF_1B1C1D", "colorPair_EDEFF2_141414"];

test.each([
  ["colorMutedText", surfaces],
  ["colorPair_545C66_ACB0B4", surfaces],
  ["colorPair_1E6FFF_3767EB", surfaces],
  ["colorPair_FF4747_BC4341", surfaces],
  ["colorBrand", surfaces],
  ["colorOnChosen", ["colorPair_F0EBFF_4E4181"]],
  ["colorOnBrand", ["colorBrandFill", "colorDangerFill"]],
])("%s can be read in both themes with more contrast", (text, grounds) => {
  for (const ground of grounds) {
    for (const theme of ["light", "dark"] as const) {
      expect(contrast(valuesOf(text)[theme], valuesOf(ground)[theme]), `${ground}, ${theme}`).toBeGreaterThan(4.5);
    }
  }
});

test("a pair has the values that its name tells", () => {
  const [usual = ""] = styles.split("@media");
  const pairs = [...usual.matchAll(/--colorPair_(\w+): light-dark\((.*)\);/g)];
  /** `#4f59661f` is told as `4F5966a12`. */
  const told = (value: string) => {
    const color = value.slice(1, 7).toUpperCase();
    // `1f` is 31, and 31 / 2.55 rounds to 12. Without alpha digits `ff` gives 100, which the name
    // leaves out.
    const alpha = Math.round(Number.parseInt(value.slice(7) || "ff", 16) / 2.55);
    return alpha === 100 ? color : `${color}a${String(alpha).padStart(2, "0")}`;
  };
  expect(pairs.map(([, , values]) => values!.split(", ").map(told).join("_"))).toEqual(pairs.map(([, name]) => name));
});
