import { Lexer, type MarkedOptions, type MarkedToken, type Token, Tokenizer, type Tokens } from "marked";
import { findMathsBlock, readMathsBlock } from "./mathsSyntax";

export type BlockToken =
  | MarkedToken
  | { readonly type: "maths"; readonly raw: string; readonly tex: string; readonly closed: boolean }
  | { readonly type: "footnote"; readonly raw: string; readonly label: string; readonly tokens: Token[] };

const footnote = /^ {0,3}\[\^([^\]\s]+)\]:[ \t]*(.*(?:\n(?! {0,3}\[\^).*\S.*|(?:\n[ \t]*)+\n(?: {4}|\t).*)*)(?:\n|$)/;

/** Deeper ones aren't drawn, and each level would be read as often as there are levels around it. */
const deepestNesting = 20;

class BlockTokenizer extends Tokenizer {
  #depth = 0;

  override list(text: string): Tokens.List | undefined {
    return this.#readInside(() => super.list(text));
  }

  override blockquote(text: string): Tokens.Blockquote | undefined {
    return this.#readInside(() => super.blockquote(text));
  }

  /** The parser fills each row up to the width of the header. */
  override table(text: string): Tokens.Table | undefined {
    if (!/^.*\|.*\n[ \t|:-]+(?:\n|$)/.test(text)) return undefined;
    const rows = text.split("\n\n", 1)[0]!.split("\n");
    return rows[0]!.split("|").length * rows.length > 20_000 ? undefined : super.table(text);
  }

  #readInside<T>(read: () => T): T | undefined {
    if (this.#depth === deepestNesting) return undefined;
    this.#depth++;
    try {
      return read();
    } finally {
      this.#depth--;
    }
  }

  /** A lone "=" or "-" in a block of maths underlines nothing. */
  override lheading(text: string): Tokens.Heading | undefined {
    const heading = super.lheading(text);
    return heading && findMathsBlock(heading.raw) === undefined ? heading : undefined;
  }
}

const options: MarkedOptions = {
  gfm: true,
  tokenizer: new BlockTokenizer(),
  extensions: {
    renderers: {},
    childTokens: {},
    startBlock: [
      // Without its first character, in which a paragraph never opens maths.
      function (text) {
        if (!this.lexer.state.top) return undefined; // only paragraphs ask, and an item's lines are none
        const start = text.startsWith("\n") ? 1 : 0;
        const rest = this.lexer["tokenizer"].rules.block.paragraph.exec(text.slice(start))?.[0] ?? "";
        return findMathsBlock(text.slice(0, start + rest.length));
      },
    ],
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
