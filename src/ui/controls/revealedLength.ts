const charactersPerSecond = 60;
const characters = new Intl.Segmenter(undefined, { granularity: "grapheme" });

/**
 * How much of a text is to be seen when so much was seen so many milliseconds ago. An emoji or an accented character
 * comes as a whole.
 */
export function revealedLength(text: string, from: number, elapsed: number): number {
  const length = Math.ceil(from + (elapsed / 1000) * charactersPerSecond);
  const cut = characters.segment(text).containing(length);
  return !cut || cut.index === length ? Math.min(length, text.length) : cut.index + cut.segment.length;
}
