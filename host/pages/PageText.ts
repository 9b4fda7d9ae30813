import type { Readable } from "node:stream";
import { setImmediate as nextTurn } from "node:timers/promises";
import { type DefaultTreeAdapterTypes, parseFragment } from "parse5";
import { type HtmlPart, HtmlParts } from "./HtmlParts";
import { escapeHtml, inAscii, type Tag } from "./Tag";

type Element = DefaultTreeAdapterTypes.Element;

/** How many bytes browsers search for what a page says about its encoding. */
const encodingRange = 1024;
const markRange = 3;
const marks: readonly (readonly [string, string])[] = [
  ["\xef\xbb\xbf", "utf-8"],
  ["\xff\xfe", "utf-16le"],
  ["\xfe\xff", "utf-16be"],
];
/** In these, what looks like ASCII can be a part of another character. */
const hidingEncoding = /^(?:utf-16|iso-2022)/;
/** All else is data, such as "application/json". */
const codeType = /^(?:module|importmap|(?:text|application)\/(?:x-)?(?:java|ecma|j|live)script[\d.]*|)$/i;
/** In ms. Then others have their turn. */
const longestTurn = 2;

interface TagChanges {
  /** Of a meta, link or script element. Without an answer it stays as it is. */
  tag(tag: Tag): string | undefined;
  /** What stands in a script, in the page's encoding or in UTF-8. */
  script(source: Buffer, tag: Tag): Promise<Uint8Array>;
  /** Hears how many characters wait for the end of their tag or script. When it throws, the page ends. */
  wait(letters: number): void;
}

/** A page's HTML that can be changed on its way, whatever its encoding. */
export class PageText {
  readonly isEmpty: boolean;
  /** With the page's encoding: behind a long first tag browsers no longer find what the page says itself. */
  readonly type: string;
  readonly #decoder: TextDecoder;
  readonly #bytes: AsyncIterable<Buffer>;
  readonly #tags = new HtmlParts();

  private constructor(start: Buffer, type: string, decoder: TextDecoder, bytes: AsyncIterable<Buffer>) {
    this.isEmpty = start.length === 0;
    this.type = type;
    this.#decoder = decoder;
    this.#bytes = bytes;
  }

  static async read(body: Readable, type: string): Promise<PageText> {
    const chunks = body[Symbol.asyncIterator]() as AsyncIterator<Buffer>;
    const named = charsetIn(type);
    let start = Buffer.alloc(0);
    while (start.length < (named ? markRange : encodingRange)) {
      const { value, done } = await chunks.next();
      if (done) break;
      start = Buffer.concat([start, value]);
    }
    const [mark, marked] = marks.find(([mark]) => start.toString("latin1", 0, markRange).startsWith(mark)) ?? [""];
    const told = marked ?? named ?? encodingToldIn(start);
    const decoder = decoderOf(told);
    async function* bytes() {
      yield start.subarray(mark.length);
      yield* { [Symbol.asyncIterator]: () => chunks };
    }
    const typeWith = (encoding: string) => `${type.replace(/;.*/, "")}; charset=${encoding}`;
    if (hidingEncoding.test(decoder.encoding)) {
      return new PageText(start, typeWith("utf-8"), new TextDecoder(), inUtf8(bytes(), decoder));
    }
    return new PageText(start, told ? typeWith(told) : type, decoder, bytes());
  }

  /** Puts `first` in front of all that the page says, but behind its document type, and changes some of its tags. */
  async *changed(first: string, change: TagChanges): AsyncGenerator<Buffer> {
    const html = new HtmlParts(first);
    for await (const bytes of this.#bytes) {
      change.wait(html.waiting + bytes.length);
      // latin1 stands for every encoding that has ASCII in it.
      yield await this.#written(html.add(bytes.toString("latin1")), change);
    }
    yield await this.#written(html.add("", true), change);
  }

  async #written(parts: readonly HtmlPart[], change: TagChanges): Promise<Buffer> {
    let written = "";
    let turn = performance.now();
    for (const { text, tag, isScript, isMarkup } of parts) {
      if (!tag || (isScript && !codeType.test(typeOf(tag)))) written += text;
      else if (isMarkup) written += await this.#changedMarkup(text, tag, change);
      else if (isScript) written += await changedScript(text, tag, change);
      else written += change.tag(this.#real(tag, text)) ?? text;
      if (performance.now() - turn < longestTurn) continue;
      await nextTurn();
      turn = performance.now();
    }
    return Buffer.from(written, "latin1");
  }

  async #changedMarkup(text: string, tag: Tag, change: TagChanges): Promise<string> {
    const source = Buffer.from(codeIn(this.#decoder.decode(Buffer.from(text, "latin1"))));
    const changed = await change.script(source, tag);
    return changed === source ? text : inAscii(escapeHtml(Buffer.from(changed).toString()));
  }

  /** The tag with its characters decoded. */
  #real(tag: Tag, text: string): Tag {
    if (/^[\0-\x7f]*$/.test(text)) return tag;
    const real = this.#decoder.decode(Buffer.from(text, "latin1"));
    // Without this end the next tag would be read as a part of the script.
    return this.#tags.add(`${real}</script>`)[0]?.tag ?? tag;
  }
}

const typeOf = ({ attributes }: Tag) => (attributes.get("type") ?? "").trim();

/** What a script in a drawing runs: its text without escapes. */
function codeIn(markup: string): string {
  const [drawing] = parseFragment(`<svg><script>${markup}`).childNodes;
  const [script] = (drawing as Element).childNodes;
  return (script as Element).childNodes.map((node) => ("value" in node ? node.value : "")).join("");
}

async function changedScript(text: string, tag: Tag, change: TagChanges): Promise<string> {
  const source = Buffer.from(text, "latin1");
  const changed = await change.script(source, tag);
  return changed === source ? text : Buffer.from(changed).toString("latin1");
}

async function* inUtf8(all: AsyncIterable<Buffer>, decoder: TextDecoder): AsyncGenerator<Buffer> {
  for await (const bytes of all) yield Buffer.from(decoder.decode(bytes, { stream: true }));
  yield Buffer.from(decoder.decode());
}

const charsetIn = (type: string) => /\bcharset\s*=\s*["']?([\w.:-]+)/i.exec(type)?.[1];

/** What a page says about itself. */
function encodingToldIn(start: Buffer): string | undefined {
  for (const { tag } of new HtmlParts().add(start.toString("latin1", 0, encodingRange))) {
    if (tag?.name !== "meta") continue;
    const { charset = "", content = "", "http-equiv": rule = "" } = Object.fromEntries(tag.attributes);
    const told = charsetIn(`charset=${charset}`) ?? (/^content-type$/i.test(rule) ? charsetIn(content) : undefined);
    // A page that could be read so far isn't in UTF-16, whatever it says.
    if (told) return /^utf-16/.test(decoderOf(told).encoding) ? "utf-8" : told;
  }
  return undefined;
}

/** Browsers know some more encodings, which all have ASCII in them. */
function decoderOf(encoding?: string): TextDecoder {
  try {
    return new TextDecoder(encoding);
  } catch {
    return new TextDecoder();
  }
}
