/** The languages that write no spaces between words. */
const unspaced = ["zh", "ja", "th"];

/** Joins spoken phrases to one text. `language` is as in "zh_CN". */
export function joinWords(phrases: readonly string[], language: string): string {
  const blank = unspaced.includes(language.split("_")[0]!) ? "" : " ";
  return phrases
    .map((phrase) => phrase.trim())
    .filter(Boolean)
    .join(blank);
}
