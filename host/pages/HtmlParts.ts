import type { Token } from "parse5";
import { SAXParser } from "parse5-sax-parser";
import type { Tag } from "./Tag";

/** A piece of a page as it's written there. */
export interface HtmlPart {
  readonly text: string;
  /** It's this whole tag, or the script behind it. */
  readonly tag?: Tag;
  readonly isScript?: boolean;
  /** In a drawing a script's text is markup. */
  readonly isMarkup?: boolean;
}

const changedNames: ReadonlySet<string> = new Set(["link", "meta", "script"]);
const longestScript = 30_000_000;
/** Each takes a hundred times as much memory as its characters. No honest page comes near that. */
const mostAttributes = 2000;
/** How many characters the parser gets at once. Each of them could begin an attribute. */
const pieceLength = 2 ** 16;

/**
 * Reads HTML as browsers do, in pieces as they come, and singles out what the host may change: scripts, and the tags of
 * links, metas and scripts. What only looks like one, in an attribute, a comment or a text, stays as it is.
 */
export class HtmlParts extends SAXParser {
  /** Stands in front of all that the page says, but behind its document type. */
  #first: string | undefined;
  #parts: HtmlPart[] = [];
  /** The text that isn't in a part yet, where in the page it begins, and how far the parser has read. */
  #held = "";
  #start = 0;
  #read = 0;
  /** The text that the parser hasn't been given yet. */
  #next = "";
  /** What follows passes as it is. */
  #isGivenUp = false;
  /** The tag whose script is coming. */
  #script: Tag | undefined;
  /** The last "svg" or "math" that has begun: only the former has scripts. */
  #foreign = "";

  constructor(first?: string) {
    super({ sourceCodeLocationInfo: true });
    this.#first = first;
  }

  /** How many characters wait for the end of their tag, comment or script. */
  get waiting(): number {
    return this.#held.length + this.#next.length;
  }

  /** Returns the parts that this text completes, and with the last text all that is left. */
  add(text: string, isLast = false): readonly HtmlPart[] {
    this.#next += text;
    // The parser copies an unfinished tag with each piece. So the longer a tag is, the longer its next piece has to be.
    const unfinished = this.#start + this.#held.length - this.#read;
    if (this.#next.length < unfinished / 64 && !isLast) return [];
    const next = this.#next;
    this.#next = "";
    this.#held += next;
    const length = Math.max(pieceLength, Math.ceil(unfinished / 64));
    for (let at = 0; at < next.length && !this.#isGivenUp; at += length) {
      this._transformChunk(next.slice(at, at + length));
      if (this.#attributes > mostAttributes) this.#giveUp();
    }
    if (this.#isGivenUp) this.#read = this.#start + this.#held.length;
    else this.tokenizer.flushCharacters();
    if (this.#held.length > longestScript) this.#script = undefined;
    if (isLast) this.#begin(this.#read);
    if (isLast || !(this.#script || this.#first)) this.#cut(isLast ? this.#start + this.#held.length : this.#read);
    return this.#parts.splice(0);
  }

  override onDoctype({ location }: Token.DoctypeToken): void {
    this.#read = location!.endOffset;
    this.#begin(this.#read);
  }

  override onComment({ location }: Token.CommentToken): void {
    this.#read = location!.endOffset;
  }

  override onWhitespaceCharacter({ location }: Token.CharacterToken): void {
    this.#read = location!.endOffset;
  }

  override onCharacter({ location }: Token.CharacterToken): void {
    this.#begin(location!.startOffset);
    this.#read = location!.endOffset;
  }

  override onNullCharacter(token: Token.CharacterToken): void {
    this.onCharacter(token);
  }

  override onStartTag({ tagName, attrs, selfClosing, location }: Token.TagToken): void {
    const { startOffset, endOffset } = location!;
    this.#begin(startOffset);
    this.#read = endOffset;
    this.#script = undefined; // in a drawing
    if (tagName === "svg" || tagName === "math") this.#foreign = tagName;
    if (!changedNames.has(tagName)) return;
    const tag = { name: tagName, attributes: new Map(attrs.map(({ name, value }) => [name, value])) };
    const { inForeignNode: isForeign } = this.tokenizer;
    if (isForeign && (tagName !== "script" || this.#foreign === "math" || selfClosing)) return;
    this.#cut(startOffset);
    this.#cut(endOffset, isForeign ? {} : { tag });
    if (tagName === "script") this.#script = tag;
  }

  override onEndTag({ location }: Token.TagToken): void {
    this.#begin(location!.startOffset);
    this.#read = location!.endOffset;
    const isMarkup = this.tokenizer.inForeignNode;
    if (this.#script) this.#cut(location!.startOffset, { tag: this.#script, isScript: true, isMarkup });
    this.#script = undefined;
  }

  /** How many attributes the unfinished tag has. The parser itself tells of a tag only when it's whole. */
  get #attributes(): number {
    // biome-ignore lint/complexity/useLiteralKeys: only so the type check lets it pass, and tells when the name changes
    const token = this.tokenizer["currentToken"];
    return token && "attrs" in token ? token.attrs.length : 0;
  }

  #giveUp(): void {
    this.#begin(this.#read);
    this.#script = undefined;
    this.#isGivenUp = true;
  }

  #begin(at: number): void {
    if (this.#first === undefined) return;
    this.#cut(at);
    this.#parts.push({ text: this.#first });
    this.#first = undefined;
  }

  #cut(end: number, what: Omit<HtmlPart, "text"> = {}): void {
    const text = this.#held.slice(0, end - this.#start);
    if (text) this.#parts.push({ text, ...what });
    this.#held = this.#held.slice(text.length);
    this.#start = end;
  }
}
