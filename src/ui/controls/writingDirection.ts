/** Where each line of a text has its own direction, long texts take browsers very long. In characters. */
const longestMixed = 10_000;

/**
 * The `dir` of a text field. The text decides once it has a letter; until then the field begins where the lines of the
 * app do, for which "auto" would take the left.
 */
export function writingDirection(text: string): "auto" | "ltr" | "rtl" | undefined {
  if (!/\p{Letter}/u.test(text)) return undefined;
  if (text.length <= longestMixed) return "auto";
  return isRightToLeft(text) ? "rtl" : "ltr";
}

/** As the text's first letter says. */
export const isRightToLeft = (text: string) => /^\P{Letter}*[\p{Script=Arabic}\p{Script=Hebrew}]/u.test(text);
