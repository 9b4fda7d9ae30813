import { Lexer, type MarkedOptions, type MarkedToken, type Token, Tokenizer, type Tokens } from "marked";
import { mathsOpening, readMathsBlock } from "./mathsSyntax";

export type BlockToken =
  | MarkedToken
  | { readonly type: "maths"; readonly raw: string; readonly tex: string; readonly closed: boolean }
  | { readonly type: "footnote"; readonly raw: string; readonly label: string; readonly tokens: Token[] };

const footnote = /^ {0,3}\[\^([^\]\s]+)\]:[ \t]*(.*(?:\n(?! {0,3}\[\^).*\S.*|(?:\n[ \t]*)+\n(?: {4}|\t).*)*)(?:\n|$)/;

// Beyond these bounds lies nothing that anybody wrote to be read. It shows as it was written.
const deepestNesting = 16;
const mostColumns = 20;
const mostCells = 20_000;

const { paragraph, ...otherRules } = Lexer.rules.block.gfm;
/** A line that opens maths ends a paragraph. */
const endsAtMaths = new RegExp(paragraph.source.replace("\\n(?!", `\\n(?!${mathsOpening.source}|`));
const rules = { ...otherRules, paragraph: endsAtMaths };

const underlined = /^(?:.+\n){1,9}? {0,3}(?:=+|-+)[ \t]*(?:\n|$)/;
const holdsMaths = new RegExp(`\\n${mathsOpening.source}`);

class BlockTokenizer extends Tokenizer {
  #depth = 0;

  override blockquote(text: string): Tokens.Blockquote | undefined {
    return this.readInside(() => super.blockquote(text));
  }

  override list(text: string): Tokens.List | undefined {
    return this.readInside(() => super.list(text));
  }

  readInside<T>(read: () => T): T | undefined {
    if (this.#depth === deepestNesting) return undefined;
    this.#depth++;
    const block = read();
    this.#depth--;
    return block;
  }

  /** The parser fills each row up to the width of the header. */
  override table(text: string): Tokens.Table | undefined {
    const columns = text.split("\n", 1)[0]!.split("|").length;
    const isHuge = columns > mostColumns && columns * text.split("\n\n", 1)[0]!.split("\n").length > mostCells;
    return isHuge ? undefined : super.table(text);
  }

  /** A lone "=" or "-" in a block of maths underlines nothing. */
  override lheading(text: string): Tokens.Heading | undefined {
    // Each line of an item asks for one, and they can't all look through the rest of it.
    const heading = underlined.test(text) ? super.lheading(text) : undefined;
    return heading && !holdsMaths.test(heading.raw) ? heading : undefined;
  }
}

const extensions: MarkedOptions["extensions"] = {
  renderers: {},
  childTokens: {},
  block: [
    (text) => {
      const maths = readMathsBlock(text);
      return maths && { type: "maths", ...maths };
    },
    function (text) {
      const [raw, label, note] = footnote.exec(text) ?? [];
      if (!raw || !label || note === undefined) return undefined;
      const tokenizer = this.lexer.tokenizer as BlockTokenizer;
      const tokens = tokenizer.readInside(() => this.lexer.blockTokens(note.replace(/^(?: {4}|\t)/gm, "")));
      return tokens && { type: "footnote", raw, label: normalizeLabel(label), tokens };
    },
  ],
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
  const lexer = new Lexer({ gfm: true, tokenizer: new BlockTokenizer(), extensions });
  lexer.tokenizer.rules.block = rules;
  const tokens = lexer.blockTokens(text, lexer.tokens) as readonly BlockToken[];
  const links = Object.entries(lexer.tokens.links).map(([label, { href }]) => [normalizeLabel(label), href] as const);
  return { tokens, links: new Map(links) };
}
