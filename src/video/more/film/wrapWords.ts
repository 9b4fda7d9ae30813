const words = new Intl.Segmenter(undefined, { granularity: "word" });
const letters = new Intl.Segmenter(undefined, { granularity: "grapheme" });

/** Cuts a text wherever a line may end: after a space, or between two words without one, as in Chinese. */
function breakable(text: string): string[] {
  const parts: string[] = [];
  let wasWord = false;
  for (const { segment, isWordLike = false } of words.segment(text)) {
    const last = parts.at(-1);
    const begins = last === undefined || (/\s$/.test(last) && !/^\s/.test(segment)) || (isWordLike && wasWord);
    if (begins) parts.push(segment);
    else parts[parts.length - 1] = last + segment;
    wasWord = isWordLike;
  }
  return parts;
}

/** Breaks a text into lines that are no wider than `room`. A word that is wider is broken, too. */
export function wrapWords(text: string, room: number, widthOf: (text: string) => number): string[] {
  return text.split("\n").flatMap((paragraph) => {
    const lines = [""];
    let width = 0;
    const add = (part: string) => {
      const own = widthOf(part);
      if (width > 0 && width + widthOf(part.trimEnd()) > room) {
        lines.push("");
        width = 0;
      }
      lines[lines.length - 1] += part;
      width += own;
    };
    for (const part of breakable(paragraph)) {
      if (widthOf(part.trimEnd()) <= room) add(part);
      else for (const { segment } of letters.segment(part)) add(segment);
    }
    return lines.map((line) => line.trimEnd());
  });
}
