import { type Tag, writeTag } from "../Tag";
import { withDigest } from "./digests";

/** A module's address as an import can say it. */
const importable = /^(?:\.{0,2}\/|[a-z][\w+.-]*:)/i;

/** Moves the digest in a script's tag to where the host finds it. `nonce` lets in what the host adds. Other tags stay. */
export function tagWithMovedDigest({ name, attributes }: Tag, nonce: string): string | undefined {
  const { integrity = "", rel = "", as = "", type = "", src, href } = Object.fromEntries(attributes);
  const isAhead = /\bmodulepreload\b/i.test(rel);
  // Loads a script, or fetches one ahead.
  const isForScript = isAhead || name === "script" || /^script$/i.test(as);
  if (!isForScript || !integrity) return undefined;
  const moved = new Map(attributes);
  moved.delete("integrity");
  if (src) moved.set("src", withDigest(src, integrity));
  if (href) moved.set("href", withDigest(href, integrity));
  const tag = writeTag({ name, attributes: moved });
  const address = src || href;
  if (!address || !(isAhead || /^module$/i.test(type))) return tag;
  // Other modules import it by its own address, and must get the same one.
  const imported = importable.test(address) ? address : `./${address}`;
  const map = mapText({ imports: { [imported]: withDigest(imported, integrity) } });
  return `<script type="importmap" nonce="${nonce}">${inAscii(map)}</script>${tag}`;
}

const mapText = (map: object) => JSON.stringify(map).replaceAll("<", "\\u003c");
const inAscii = (json: string) =>
  json.replace(/[^\0-\x7f]/g, (letter) => `\\u${letter.charCodeAt(0).toString(16).padStart(4, "0")}`);

type Imports = Readonly<Record<string, string>>;

interface ImportMap {
  readonly integrity?: Imports;
  readonly imports?: Imports;
  readonly scopes?: Readonly<Record<string, Imports>>;
}

/** The same for a page's own import map. One that can't be read stays for the browser to report. */
export function mapWithMovedDigests(text: string, page: URL): string {
  try {
    const { integrity, ...map } = JSON.parse(text) as ImportMap;
    return integrity ? mapText(withDigests(map, integrity, page)) : text;
  } catch {
    return text;
  }
}

function withDigests({ imports = {}, scopes = {}, ...others }: ImportMap, integrity: Imports, page: URL): ImportMap {
  const whole = (address: string) => new URL(address, page).href;
  const digests = new Map(Object.entries(integrity).map(([address, digest]) => [whole(address), digest]));
  const moved = (all: Imports) => mapValues(all, (address) => withDigest(address, digests.get(whole(address)) ?? ""));
  // Modules also import each other by their addresses.
  const own = Object.fromEntries(Object.keys(integrity).map((address) => [address, address]));
  return { ...others, imports: moved({ ...own, ...imports }), scopes: mapValues(scopes, moved) };
}

const mapValues = <T, R>(all: Readonly<Record<string, T>>, change: (value: T) => R): Record<string, R> =>
  Object.fromEntries(Object.entries(all).map(([name, value]) => [name, change(value)]));
