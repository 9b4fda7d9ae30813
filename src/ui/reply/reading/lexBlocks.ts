import { Lexer, type MarkedOptions, type MarkedToken, type Token } from "marked";
import { findMathsBlock, readMathsBlock } from "./mathsSyntax";

export type BlockToken =
  | MarkedToken
  | { readonly type: "maths"; readonly raw: string; readonly tex: string; readonly closed: boolean }
  | { readonly type: "footnote"; readonly raw: string; readonly label: string; readonly tokens: Token[] };

const footnote = /^ {0,3}\[\^([^\]\s]+)\]:[ \t]*(.*(?:\n(?! {0,3}\[\^).*\S.*|(?:\n[ \t]*)+\n(?: {4}|\t).*)*)(?:\n|$)/;

const options: MarkedOptions = {
  gfm: true,
  extensions: {
    renderers: {},
    childTokens: {},
    startBlock: [(text) => findMathsBlock(text.split("\n\n", 1)[0]!)],
    block: [
      (text) => {
        const maths = readMathsBlock(text);
        return maths && { type: "maths", ...maths };
      },
      function (text) {
        const [raw, label, note] = footnote.exec(text) ?? [];
        if (!raw || !label || note === undefined) return undefined;
        const tokens = this.lexer.blockTokens(note.replace(/^(?: {4}|\t)/gm, ""));
        return { type: "footnote", raw, label: normalizeLabel(label), tokens };
      },
    ],
  },
};

/** Labels of links and notes are compared without regard to case and blanks. */
export function normalizeLabel(label: string): string {
  return label.trim().replace(/\s+/g, " ").toUpperCase();
}

/** The blocks of a text, the words in them as yet unread, and the addresses that it defines for labels. */
export function lexBlocks(text: string): {
  tokens: readonly BlockToken[];
  links: ReadonlyMap<string, string>;
} {
  const lexer = new Lexer(options);
  let tokens: readonly BlockToken[];
  try {
    tokens = lexer.blockTokens(text, lexer.tokens) as BlockToken[];
  } catch (error) {
    if (!(error instanceof RangeError)) throw error;
    // Thousands of quotes or lists within one another: nothing that anybody wrote to be read.
    tokens = [{ type: "paragraph", raw: text, text, tokens: [] }];
  }
  const links = Object.entries(lexer.tokens.links).map(([label, { href }]) => [normalizeLabel(label), href] as const);
  return { tokens, links: new Map(links) };
}
