/**
 * A line of code with its colours, as one text that is quick to compare and to hand between threads: its pieces are
 * separated by line ends, each has the name of its colour and a tab before its text.
 */
export type ColoredLine = string;

export interface HighlightRequest {
  readonly code: string;
  readonly language: string;
}

interface ColoredPiece {
  readonly color: string;
  readonly text: string;
}

export function readColoredLine(line: ColoredLine): readonly ColoredPiece[] {
  return line.split("\n").map((piece) => {
    const tab = piece.indexOf("\t");
    return { color: piece.slice(0, tab), text: piece.slice(tab + 1) };
  });
}

/** The colours by the classes of the highlighter. What isn't here has the colour of what it stands in. */
const colors: Readonly<Record<string, string>> = {
  comment: "comment",
  quote: "comment",
  doctag: "keyword",
  keyword: "keyword",
  formula: "keyword",
  section: "name",
  name: "name",
  "selector-tag": "name",
  deletion: "name",
  subst: "name",
  literal: "literal",
  string: "string",
  regexp: "string",
  addition: "string",
  attribute: "string",
  attr: "number",
  variable: "number",
  "template-variable": "number",
  type: "number",
  "selector-class": "number",
  "selector-attr": "number",
  "selector-pseudo": "number",
  number: "number",
  symbol: "title",
  bullet: "title",
  link: "link",
  meta: "title",
  "selector-id": "title",
  title: "title",
  "title class_": "type",
  built_in: "type",
  emphasis: "emphasis",
  strong: "strong",
};

/** What the highlighter is given. It reads a very long word in quadratic time, so the line of such a word stays plain. */
export function withoutLongWords(code: string): string {
  return code.replace(/[\w-]{1000,}/g, "");
}

const characters: Readonly<Record<string, string>> = { amp: "&", lt: "<", gt: ">", quot: '"', "#x27": "'" };

/** Reads the highlighter's output, which is made of nothing but texts and nested spans with a class. */
export function readHighlighted(markup: string): readonly ColoredLine[] {
  const lines: string[][] = [[]];
  const open = [""];
  for (const [token, classes] of markup.matchAll(/<span class="([^"]*)">|<\/span>|[^<]+/g)) {
    if (classes !== undefined) {
      const [first = "", second] = classes.replace("hljs-", "").split(" ");
      open.push(colors[`${first} ${second}`] ?? colors[first] ?? open.at(-1)!);
    } else if (token === "</span>") {
      open.pop();
    } else {
      const text = token.replace(/&(\w+|#x27);/g, (_, name) => characters[name]!);
      for (const [index, part] of text.split("\n").entries()) {
        if (index > 0) lines.push([]);
        if (part) lines.at(-1)!.push(`${open.at(-1)}\t${part}`);
      }
    }
  }
  return lines.map((pieces) => pieces.join("\n"));
}
