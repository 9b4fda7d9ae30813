import type { Readable } from "node:stream";
import { setImmediate as nextTurn } from "node:timers/promises";
import { TagFinder } from "./TagFinder";

/** Browsers look so far for what a page says about its encoding. */
const encodingRange = 1024;
/** Data, such as "application/json". */
const otherType = /\btype\s*=\s*["']?(?!module|importmap|[\w/-]*javascript)[\w]/i;
const scriptEnd = "</script";
const longestScript = 30_000_000;
/** In ms. Then others have their turn. */
const longestTurn = 2;
const beginning = /^\s*(?:<!--(?:(?!-->)[\s\S])*-->\s*)*(?:<!doctype[^>]*>)?/i;

interface Encoding {
  /** Two bytes for each character of a tag, with the higher one first where they are swapped. */
  readonly wide: boolean;
  readonly swapped: boolean;
  /** The byte order mark. */
  readonly mark: Buffer;
  /** What the page says about itself when the header says nothing. */
  readonly told: string | undefined;
}

interface TagChanges {
  /** Of a meta, link or script element. */
  tag(tag: string): string;
  /** What stands in a script tag, in the page's encoding or in UTF-8. */
  script(source: Buffer, tag: string): Promise<Uint8Array>;
  /** So many letters are waiting for their tag's or script's end. What it throws ends the page. */
  wait(letters: number): void;
}

/** A page's HTML as text that can be changed on its way, whatever its encoding. */
export class PageText {
  readonly isEmpty: boolean;
  readonly #encoding: Encoding;
  readonly #bytes: AsyncIterable<Buffer>;

  private constructor(isEmpty: boolean, encoding: Encoding, bytes: AsyncIterable<Buffer>) {
    this.isEmpty = isEmpty;
    this.#encoding = encoding;
    this.#bytes = bytes;
  }

  static async read(body: Readable, type: string): Promise<PageText> {
    const chunks = body[Symbol.asyncIterator]() as AsyncIterator<Buffer>;
    let start = Buffer.alloc(0);
    const isEnough = () =>
      start.length >= encodingRange || (/charset=/i.test(type) && /<!doctype[^>]*>/i.test(start.toString("latin1")));
    while (!isEnough()) {
      const { value, done } = await chunks.next();
      if (done) break;
      start = Buffer.concat([start, value]);
    }
    const encoding = encodingOf(start, type);
    async function* bytes() {
      yield start.subarray(encoding.mark.length);
      yield* { [Symbol.asyncIterator]: () => chunks };
    }
    return new PageText(start.length === 0, encoding, bytes());
  }

  /** The page's type with its encoding: behind a long first tag browsers no longer find what the page says itself. */
  typeWith(type: string): string {
    const { told } = this.#encoding;
    return told ? `${type.replace(/;.*/, "")}; charset=${told}` : type;
  }

  /** Puts `first` in front of all that the page says, but behind its document type, and changes some of its tags. */
  async *changed(first: string, change: TagChanges): AsyncGenerator<Buffer> {
    yield this.#encoding.mark;
    const tags = new TagFinder();
    let [isStart, held, isWhole] = [true, "", true];
    // What has come of a script since its tag, for which each piece is looked at only once.
    let [more, seam] = ["", ""];
    for await (const text of this.#texts()) {
      more += text;
      change.wait(held.length + more.length);
      seam = seam.slice(-scriptEnd.length) + text;
      if (!isWhole && held.length + more.length <= longestScript && !seam.toLowerCase().includes(scriptEnd)) continue;
      let ready = "";
      held += more;
      more = "";
      if (isStart) {
        const { length } = beginning.exec(held)![0];
        ready = held.slice(0, length) + first;
        held = held.slice(length);
        isStart = false;
      }
      isWhole = true;
      let turn = performance.now();
      for (;;) {
        const { start, end } = tags.find(held);
        ready += held.slice(0, start);
        held = held.slice(start);
        if (end === undefined) break;
        const tag = held.slice(0, end - start);
        const rest = held.slice(tag.length);
        const close = /^<s/i.test(tag) ? rest.search(/<\/script/i) : 0;
        isWhole = close >= 0 || held.length > longestScript;
        if (!isWhole) break;
        const script = rest.slice(0, Math.max(close, 0));
        const isCode = script.trim() !== "" && !otherType.test(tag);
        ready += change.tag(tag) + (isCode ? await this.#changed(script, tag, change) : script);
        held = rest.slice(script.length);
        if (performance.now() - turn < longestTurn) continue;
        await nextTurn();
        turn = performance.now();
      }
      yield this.#write(ready);
    }
    yield this.#write(held + more);
  }

  async #changed(script: string, tag: string, change: TagChanges): Promise<string> {
    const encoding = this.#encoding.wide ? "utf8" : "latin1";
    const source = Buffer.from(script, encoding);
    const changed = await change.script(source, tag);
    return changed === source ? script : Buffer.from(changed).toString(encoding);
  }

  async *#texts(): AsyncGenerator<string> {
    let held = Buffer.alloc(0);
    for await (const bytes of this.#bytes) {
      held = Buffer.concat([held, bytes]);
      const { wide, swapped } = this.#encoding;
      const whole = held.subarray(0, wide ? held.length & ~1 : held.length);
      // latin1 stands for every encoding that has ASCII in it.
      yield wide ? turn(whole, swapped).toString("utf16le") : whole.toString("latin1");
      held = held.subarray(whole.length);
    }
  }

  #write(text: string): Buffer {
    const { wide, swapped } = this.#encoding;
    return wide ? turn(Buffer.from(text, "utf16le"), swapped) : Buffer.from(text, "latin1");
  }
}

const turn = (bytes: Buffer, swapped: boolean) => (swapped ? Buffer.from(bytes).swap16() : bytes);

function encodingOf(start: Buffer, type: string): Encoding {
  const marked = (length: number, wide = false, swapped = false) => {
    return { wide, swapped, mark: start.subarray(0, length), told: undefined };
  };
  const first = start.toString("latin1", 0, 3);
  if (first.startsWith("\xff\xfe")) return marked(2, true);
  if (first.startsWith("\xfe\xff")) return marked(2, true, true);
  if (first === "\xef\xbb\xbf") return marked(3);
  if (/charset=/i.test(type)) return marked(0, /utf-?16/i.test(type), /utf-?16be/i.test(type));
  const text = start.toString("latin1", 0, encodingRange);
  const [, told] = /<meta\b[^>]*\bcharset\s*=\s*["']?\s*([\w.:-]+)/i.exec(text) ?? [];
  // A page that could be read so far isn't in UTF-16, whatever it says.
  return { ...marked(0), told: told && /^utf-?16/i.test(told) ? "utf-8" : told };
}
