import { longestHeader } from "../../headers";
import { type Tag, writeTag } from "../Tag";
import { hideDigest, withDigest } from "./digests";

/** A module's address as an import can say it. */
const importable = /^(?:\.{0,2}\/|[a-z][\w+.-]*:)/i;

/** In characters. Honest pages have no longer import map, and it's read while all other pages wait. */
const longestMap = 100_000;

type Imports = Readonly<Record<string, string>>;

interface ImportMap {
  readonly integrity?: Imports;
  readonly imports?: Imports;
  readonly scopes?: Readonly<Record<string, Imports>>;
}

/**
 * Moves the digests that a page expects of its scripts to where the host finds them. Where no worker hears of them they
 * go into the addresses. Then other modules must import a module by the same one, or it runs twice: each such tag brings
 * an import map, which these browsers add to the others.
 */
export class MovedDigests {
  readonly #page: URL;
  /** Lets in what the host adds. */
  readonly #nonce: string;
  readonly #areHeard: boolean;
  /** What the page's own import map calls a module, by its address. */
  readonly #names = new Map<string, string[]>();
  /** Where modules come from, as import maps say it. There a later map can name one anew. */
  readonly #places = new Set(["/"]);

  constructor(page: URL, nonce: string, areHeard: boolean) {
    this.#page = page;
    this.#nonce = nonce;
    this.#areHeard = areHeard;
  }

  /** A script's tag, or one that fetches it ahead. Others stay. */
  inTag({ name, attributes }: Tag): string | undefined {
    const { integrity = "", rel = "", as = "", type = "", src, href } = Object.fromEntries(attributes);
    const isAhead = /\bmodulepreload\b/i.test(rel);
    const isForScript = isAhead || name === "script" || /^script$/i.test(as);
    if (!isForScript || !integrity || integrity.length > longestHeader) return undefined;
    const moved = new Map(attributes);
    if (this.#areHeard) return writeTag({ name, attributes: moved.set("integrity", hideDigest(integrity)) });
    moved.delete("integrity");
    if (src) moved.set("src", withDigest(src, integrity));
    if (href) moved.set("href", withDigest(href, integrity));
    const tag = writeTag({ name, attributes: moved });
    const address = src || href;
    if (!address || !(isAhead || /^module$/i.test(type))) return tag;
    const imported = importable.test(address) ? address : `./${address}`;
    const own = withDigest(imported, integrity);
    const names = (this.#names.get(this.#whole(address)) ?? []).map((name) => [name, own]);
    const scopes = [...this.#places].map((place) => [place, Object.fromEntries(names)]);
    const map = mapText({ imports: { [imported]: own }, ...(names.length && { scopes: Object.fromEntries(scopes) }) });
    return `<script type="importmap" nonce="${this.#nonce}">${inAscii(map)}</script>${tag}`;
  }

  /** The page's own import map. One that can't be read stays for the browser to report. */
  inMap(text: string): string {
    if (text.length > longestMap) return text;
    try {
      const { integrity = {}, ...map } = JSON.parse(text) as ImportMap;
      if (this.#areHeard) return mapText({ ...map, integrity: mapValues(integrity, hideDigest) });
      for (const [name, address] of Object.entries(map.imports ?? {})) {
        const whole = this.#whole(address);
        this.#names.set(whole, [...(this.#names.get(whole) ?? []), name]);
        this.#places.add(`${new URL(whole).origin}/`);
      }
      return mapText(this.#withDigests(map, integrity));
    } catch {
      return text;
    }
  }

  #withDigests({ imports = {}, scopes = {}, ...others }: ImportMap, integrity: Imports): ImportMap {
    const digests = new Map(Object.entries(integrity).map(([address, digest]) => [this.#whole(address), digest]));
    const moved = (all: Imports) =>
      mapValues(all, (address) => withDigest(address, digests.get(this.#whole(address)) ?? ""));
    // Modules also import each other by their addresses.
    const own = Object.fromEntries(Object.keys(integrity).map((address) => [address, address]));
    return { ...others, imports: moved({ ...own, ...imports }), scopes: mapValues(scopes, moved) };
  }

  #whole(address: string): string {
    return new URL(address, this.#page).href;
  }
}

const mapText = (map: object) => JSON.stringify(map).replaceAll("<", "\\u003c");
const inAscii = (json: string) =>
  json.replace(/[^\0-\x7f]/g, (letter) => `\\u${letter.charCodeAt(0).toString(16).padStart(4, "0")}`);

const mapValues = <T, R>(all: Readonly<Record<string, T>>, change: (value: T) => R): Record<string, R> =>
  Object.fromEntries(Object.entries(all).map(([name, value]) => [name, change(value)]));
