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

/** A line that opens a block of maths. */
export const mathsOpening = /[ \t]*(?:\$\$|\\\[|\\\()[ \t]*(?:\n|$)/;
const opensMaths = new RegExp(`^${mathsOpening.source}`);
/** They end a line, maybe with blanks behind them. */
const closings: Readonly<Record<string, RegExp>> = {
  $$: /\$\$[ \t]*(?:\n|$)/g,
  "\\[": /\\][ \t]*(?:\n|$)/g,
  "\\(": /\\\)[ \t]*(?:\n|$)/g,
};

/** A block of maths at the start of the text. Without a closing line it runs to the end. */
export function readMathsBlock(text: string): { raw: string; tex: string; closed: boolean } | undefined {
  const opening = opensMaths.exec(text);
  if (!opening) return undefined;
  const start = opening[0].length;
  const closing = closings[opening[0].trim()]!;
  closing.lastIndex = start;
  const end = closing.exec(text);
  return {
    raw: end ? text.slice(0, closing.lastIndex) : text,
    tex: text.slice(start, end?.index).trim(),
    closed: end !== null,
  };
}

const surelyMaths = [new RegExp(opensMaths, "m"), parenthesis, squareBracket, doubleDollar];

/** Whether a text needs the reply's drawing for its maths. Single dollars are too common to tell. */
export function containsMath(text: string): boolean {
  return surelyMaths.some((pattern) => pattern.test(text));
}
