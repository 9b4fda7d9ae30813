/** The languages that write no blanks between words. */
const unspaced = ["zh", "ja", "th"];

/** Spoken phrases as one text in this language, as "zh_CN". */
export function joinWords(phrases: readonly string[], language: string): string {
  const blank = unspaced.includes(language.split("_")[0]!) ? "" : " ";
  return phrases
    .map((phrase) => phrase.trim())
    .filter(Boolean)
    .join(blank);
}
