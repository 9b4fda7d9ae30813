/** Lists show a line or two. */
const longestDigest = 300;

/** What makes sense only where a reply is drawn, and what stays of it. */
const marks: readonly (readonly [RegExp, string])[] = [
  [/\$(?:CITE|PAGE)_\{?\d+[}$]?/g, ""], // the service's markers for sources
  [/^\s*(?:```|~~~).*$/gm, ""],
  [/^[\s|:-]*-[\s|:-]*$/gm, ""], // between a table's head and its rows, or between two paragraphs
  [/^\s*\||\|\s*$/gm, ""],
  [/^[\s>]*(?:#{1,6}|[-*+]|>)\s+/gm, ""],
  [/!?\[([^\]]*)\]\([^)]*\)/g, "$1"],
  [/(?<![\w*])(\*{1,3}|__|~~|`)(?=\S)(.+?)(?<=\S)\1(?!\w)/g, "$2"],
  [/\s+/g, " "],
];

/** The beginning of a message in plain words, for the lists of conversations. */
export function digestOf(message: string): string {
  const beginning = message.slice(0, longestDigest * 3);
  const words = marks.reduce((text, [mark, kept]) => text.replace(mark, kept), beginning);
  return words.trim().slice(0, longestDigest);
}
