import type { Token } from "marked";
import { type BlockToken, lexBlocks, normalizeLabel } from "./lexBlocks";
import { preprocessCitations, withoutOpenMarker } from "./preprocessCitations";
import type { Block, Inline } from "./Reply";
import { type ReadText, readBlocks } from "./readBlocks";
import { readInline } from "./readInline";
import { withoutUndecidedEnd } from "./withoutUndecidedEnd";
import { withTypingMark } from "./withTypingMark";

const comparedWhileGrowing = 1000;

/**
 * Reads a reply again and again while it grows. Finished blocks are kept and only the last one is read anew, so that a
 * long reply grows as quickly as a short one. A complete reply reads the same whether or not it was seen growing.
 */
export class ReplyReader {
  readonly #hideCitations: boolean;
  #finishedText = "";
  #finished: readonly Block[] = [];
  /** The texts in the last block as they were read. Those that stay are the same objects and aren't drawn again. */
  #texts = new Map<string, readonly Inline[]>();
  #links = new Map<string, string>();
  #notes = new Map<string, readonly Block[]>();
  /** The labels of the notes in the order in which the text refers to them. */
  #references: string[] = [];

  constructor(hideCitations: boolean) {
    this.#hideCitations = hideCitations;
  }

  read(text: string, growing: boolean): readonly Block[] {
    // To compare a long text takes longer than to read a new word, so until it is complete its latest part will do.
    const known = growing ? this.#finishedText.slice(-comparedWhileGrowing) : this.#finishedText;
    if (!text.startsWith(known, this.#finishedText.length - known.length)) this.#startAgain();
    const rest = text.slice(this.#finishedText.length).replaceAll("\r\n", "\n");
    const prepared = preprocessCitations(growing ? withoutOpenMarker(rest) : rest, this.#hideCitations);
    const settled = growing ? withoutUndecidedEnd(prepared) : prepared;
    const { tokens, links } = lexBlocks(settled);

    const isNote = (label: string) =>
      this.#notes.has(label) || tokens.some((token) => token.type === "footnote" && token.label === label);
    const definesLink = [...links].some(([label, address]) => this.#links.get(label) !== address);
    const lacksNote = !growing && !this.#references.every(isNote);
    if ((this.#finishedText || this.#texts.size > 0) && (definesLink || lacksNote)) {
      // What was read so far took the label for something else.
      this.#startAgain();
      return this.read(text, growing);
    }
    for (const [label, address] of links) this.#links.set(label, address);

    const readText: ReadText = (words, wordsGrow) => {
      const known = wordsGrow ? undefined : this.#texts.get(words);
      if (known) return known;
      // Behind the end of a line no word goes on.
      const content = readInline(wordsGrow && settled.endsWith("\n") ? `${words}\n` : words, wordsGrow, {
        linkAddress: (label) => this.#links.get(normalizeLabel(label)),
        footnoteNumber: (label) => (growing || isNote(normalizeLabel(label)) ? this.#numberOf(label) : undefined),
      });
      if (!wordsGrow) this.#texts.set(words, content);
      return content;
    };
    let last = tokens.findLastIndex((token) => token.type !== "space");
    while (tokens[last - 1]?.type === "def") last--; // what a line below a definition is depends on it
    if (last > 0) {
      this.#finished = [...this.#finished, ...this.#readTokens(tokens.slice(0, last), false, readText)];
      this.#finishedText = text.slice(0, skipLines(text, this.#finishedText.length, countLines(tokens.slice(0, last))));
      this.#texts.clear();
    }
    const blocks = [...this.#finished, ...this.#readTokens(tokens.slice(last), growing, readText)];
    const notes = this.#references.flatMap((label) => (this.#notes.has(label) ? [this.#notes.get(label)!] : []));
    if (notes.length > 0) blocks.push({ type: "footnotes", notes });
    return blocks;
  }

  #readTokens(tokens: readonly BlockToken[], growing: boolean, readText: ReadText): readonly Block[] {
    const read = (inner: readonly Token[]) => {
      const blocks = readBlocks(inner, growing, readText);
      return growing ? withTypingMark(blocks) : blocks;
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

function countLines(tokens: readonly BlockToken[]): number {
  return tokens.reduce((count, { raw }) => count + raw.split("\n").length - 1, 0);
}

/** The place behind so many lines. Markers were taken out of what was read, but its lines are those of the text. */
function skipLines(text: string, from: number, count: number): number {
  let at = from;
  for (let line = 0; line < count; line++) at = text.indexOf("\n", at) + 1;
  return at;
}
