import type { Token } from "marked";
import type { Block, Inline } from "./Block";
import { type BlockToken, lexBlocks, normalizeLabel } from "./lexBlocks";
import { preprocessCitations, withoutOpenMarker } from "./preprocessCitations";
import { type ReadText, readBlocks } from "./readBlocks";
import { readInline } from "./readInline";
import type { Definitions } from "./syntax";
import { withoutNumbers } from "./withoutNumbers";
import { withoutUndecidedEnd } from "./withoutUndecidedEnd";
import { withTypingMark } from "./withTypingMark";

const comparedLength = 1000;

/**
 * Reads a reply again and again while it grows. Finished blocks are kept and only the last one is read anew, so that a
 * long reply grows as quickly as a short one. A complete reply is read as a whole, whatever its end once looked like.
 */
export class ReplyReader {
  readonly #hideCitations: boolean;
  readonly #hideNumbers: boolean;
  readonly #sourceNumbers: ReadonlySet<string> | undefined;
  #finishedText = "";
  #finished: readonly Block[] = [];
  /** The texts in the last block as they were read. Those that stay are the same objects and aren't drawn again. */
  #texts = new Map<string, readonly Inline[]>();
  #links = new Map<string, string>();
  #notes = new Map<string, readonly Block[]>();
  /** The labels of the notes in the order in which the text refers to them. */
  #references: string[] = [];

  constructor(hideCitations: boolean, hideNumbers = false, sourceNumbers?: ReadonlySet<string>) {
    this.#hideCitations = hideCitations;
    this.#hideNumbers = hideNumbers;
    this.#sourceNumbers = sourceNumbers;
  }

  /** A text that was cut off reads like one that grows, but nobody types it. */
  read(text: string, growing: boolean, typed = growing): readonly Block[] {
    if (!growing || !this.#continues(text)) this.#startAgain();
    const open = prepare(text.slice(this.#finishedText.length), growing, this.#hideCitations);
    const { tokens, links } = lexBlocks(open);
    const notes = new Set(this.#notes.keys());
    for (const token of tokens) if (token.type === "footnote") notes.add(token.label);

    // A label that is defined late was taken for text until now.
    const definesLink = [...links].some(([label, address]) => this.#links.get(label) !== address);
    if (definesLink && (this.#finishedText || this.#texts.size > 0)) {
      this.#startAgain();
      return this.read(text, growing, typed);
    }
    for (const [label, address] of links) this.#links.set(label, address);

    const definitions: Definitions = {
      linkAddress: (label) => this.#links.get(normalizeLabel(label)),
      footnoteNumber: (label) => (growing || notes.has(normalizeLabel(label)) ? this.#numberOf(label) : undefined),
      isSource: (number) => this.#sourceNumbers?.has(number) ?? false,
    };
    const readWords: ReadText = (words, wordsGrow) => {
      const content = readInline(words, wordsGrow, definitions);
      return this.#hideNumbers ? withoutNumbers(content) : content;
    };
    const readText: ReadText = (words, wordsGrow) => {
      // Behind the end of a line no word goes on.
      if (wordsGrow) return readWords(open.endsWith("\n") ? `${words}\n` : words, true);
      const content = this.#texts.get(words) ?? readWords(words, false);
      this.#texts.set(words, content);
      return content;
    };

    let last = tokens.findLastIndex((token) => token.type !== "space");
    while (tokens[last - 1]?.type === "def") last--; // what a line below a definition is depends on it
    if (last > 0) {
      const finished = tokens.slice(0, last);
      this.#finished = [...this.#finished, ...this.#readTokens(finished, false, readText)];
      this.#finishedText = text.slice(0, skipLines(text, this.#finishedText.length, countLines(finished)));
      this.#texts.clear();
    }
    const blocks = [...this.#finished, ...this.#readTokens(tokens.slice(last), growing, readText, typed)];
    const shownNotes = this.#references.map((label) => this.#notes.get(label) ?? []).filter((note) => note.length > 0);
    return shownNotes.length > 0 ? [...blocks, { type: "footnotes", notes: shownNotes }] : blocks;
  }

  /** To compare a long text takes longer than to read a word, so its latest part will do. */
  #continues(text: string): boolean {
    const known = this.#finishedText.slice(-comparedLength);
    return text.startsWith(known, this.#finishedText.length - known.length);
  }

  #readTokens(tokens: readonly BlockToken[], growing: boolean, readText: ReadText, typed = false): readonly Block[] {
    const read = (inner: readonly Token[]) => {
      const blocks = readBlocks(inner, growing, readText);
      return typed ? withTypingMark(blocks) : blocks;
    };
    const notes = tokens.filter((token) => token.type === "footnote");
    for (const note of notes) this.#notes.set(note.label, read(note.tokens));
    return growing && notes.length > 0 ? [] : read(tokens);
  }

  #numberOf(label: string): number {
    const known = this.#references.indexOf(normalizeLabel(label));
    return known < 0 ? this.#references.push(normalizeLabel(label)) : known + 1;
  }

  #startAgain(): void {
    this.#finishedText = "";
    this.#finished = [];
    this.#texts = new Map();
    this.#links = new Map();
    this.#notes = new Map();
    this.#references = [];
  }
}

/** They turn round the text behind them, which no honest text needs. */
const overrides = /[\u202D\u202E]/g;

function prepare(text: string, growing: boolean, hideCitations: boolean): string {
  const lines = text.replaceAll("\r\n", "\n").replace(overrides, "");
  if (!growing) return preprocessCitations(lines, hideCitations);
  return withoutUndecidedEnd(preprocessCitations(withoutOpenMarker(lines), hideCitations));
}

function countLines(tokens: readonly BlockToken[]): number {
  return tokens.reduce((count, { raw }) => count + raw.split("\n").length - 1, 0);
}

/** The place behind so many lines. Markers were taken out of what was read, but its lines are those of the text. */
function skipLines(text: string, from: number, count: number): number {
  let at = from;
  for (let line = 0; line < count; line++) at = text.indexOf("\n", at) + 1;
  return at;
}
