/** Lists show a line or two. */
const longestDigest = 300;

/** What makes sense only where a reply is drawn, and what stays of it. */
const marks: readonly (readonly [RegExp, string])[] = [
  [/^````artifact\n[\s\S]*?^\s*name:(.*)[\s\S]*?(?:^````$|$(?![\s\S]))/gm, "$1"], // an artifact's name
  [/\$(?:CITE|PAGE)_\{?\d+[}$]?/g, ""], // the service's markers for sources
  [/^\s*(?:```|~~~).*$/gm, ""],
  [/^[\s|:-]*-[\s|:-]*$/gm, ""], // between a table's head and its rows, or between two paragraphs
  [/^[\s>]*(?:#{1,6}|[-*+]|>)\s+/gm, ""],
  [/!?\[([^\]]*)\]\([^)]*\)/g, "$1"],
  [/^\s*\$\$([^$]+)\$\$|\\[()[\]]/gm, "$1"], // around a formula
  [/\$\$?(?=\S)([^$\n]+?)(?<=\S)\$\$?(?!\d)/g, "$1"], // a formula, not two prices
  [/(?<![\w*])(\*{1,3}|__|~~|`)(?=\S)(.+?)(?<=\S)\1(?!\w)/g, "$2"],
];

/** A table's row as a sentence would put it. */
function listCells(row: string): string {
  const cells = row.split("|").map((cell) => cell.trim());
  return cells.filter(Boolean).join(", ");
}

/** The beginning of a message in plain words, for the lists of conversations. */
export function digestOf(message: string): string {
  const beginning = message.slice(0, longestDigest * 3);
  const words = marks.reduce((text, [mark, kept]) => text.replace(mark, kept), beginning);
  const lines = words.replace(/^\s*\|.*$/gm, listCells);
  return lines.replace(/\s+/g, " ").trim().slice(0, longestDigest);
}
