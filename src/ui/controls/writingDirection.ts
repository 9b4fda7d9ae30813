/** Each line of a text has its own direction, which takes browsers very long where there are many. In letters. */
const longestMixed = 10_000;

/**
 * The `dir` of a text field. The text decides once it has a letter; until then the field begins where the lines of the
 * app do, for which "auto" would take the left.
 */
export function writingDirection(text: string): "auto" | "ltr" | "rtl" | undefined {
  const letter = /\p{Letter}/u.exec(text)?.[0];
  if (!letter) return undefined;
  if (text.length <= longestMixed) return "auto";
  return /[\p{Script=Arabic}\p{Script=Hebrew}]/u.test(letter) ? "rtl" : "ltr";
}
