const parenthesis = /(?<!\\)\\\((.+?)(?<!\\)\\\)/;
const doubleDollar = /(?<!\\)\$\$(.+?)(?<!\\)\$\$/;
const singleDollar = /(?<!\\)\$(.+?)(?<!\\)\$/;
const squareBracket = /(?<!\\)\\\[(.+?)(?<!\\)\\]/;

/** The inline forms in the order in which they are tried. */
export const inlineMaths = [
  { opening: "\\(", closing: "\\)", pattern: new RegExp(parenthesis, "y"), display: false },
  { opening: "$$", closing: "$$", pattern: new RegExp(doubleDollar, "y"), display: true },
  { opening: "$", closing: "$", pattern: new RegExp(singleDollar, "y"), display: false },
  { opening: "\\[", closing: "\\]", pattern: new RegExp(squareBracket, "y"), display: true },
] as const;

const blockOpening = /^[ \t]*(\$\$|\\\[|\\\()[ \t]*$/m;
const blockOpeningHere = new RegExp(blockOpening, "my");
const closingMarks: Readonly<Record<string, string>> = { $$: "$$", "\\[": "\\]", "\\(": "\\)" };

/** The place of the next line that opens a block of maths. */
export function findMathsBlock(text: string): number | undefined {
  return blockOpening.exec(text)?.index;
}

/** A block of maths at the start of the text. Without a closing line it runs to the end. */
export function readMathsBlock(text: string): { raw: string; tex: string; closed: boolean } | undefined {
  blockOpeningHere.lastIndex = 0;
  const opening = blockOpeningHere.exec(text);
  if (!opening) return undefined;
  const closing = closingMarks[opening[1]!]!;
  const start = opening[0].length + 1;
  let lineEnd = text.indexOf(`${closing}\n`, start);
  if (lineEnd < 0 && text.endsWith(closing) && text.length >= start + 2) lineEnd = text.length - 2;
  const closed = lineEnd >= 0;
  return {
    raw: closed ? text.slice(0, lineEnd + 3) : text,
    tex: text.slice(start, closed ? lineEnd : undefined).trim(),
    closed,
  };
}

/** Whether a text needs the reply's drawing for its maths. Single dollars are too common to tell. */
export function containsMath(text: string): boolean {
  return [blockOpening, parenthesis, squareBracket, doubleDollar].some((pattern) => pattern.test(text));
}
