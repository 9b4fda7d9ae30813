import { attributeIn } from "../scriptTag";
import { withDigest } from "./digests";

/** Loads a script, or fetches one ahead. */
const scriptTag = /^<script\b|\bmodulepreload\b|\bas\s*=\s*["']?script\b/i;
const moduleTag = /\btype\s*=\s*["']?module\b|\bmodulepreload\b/i;
const digestPart = /\sintegrity\s*=\s*(?:"[^"]*"|'[^']*'|[^\s>]+)/i;
const addressPart = /\s(?:src|href)\s*=\s*(?:"[^"]*|'[^']*|[^\s"'>]+)/i;
/** A module's address as an import can say it. */
const importable = /^(?:\.{0,2}\/|[a-z][\w+.-]*:)/i;

/** Moves the digest in a script's tag to where the host finds it. `nonce` lets in what the host adds. */
export function tagWithMovedDigest(tag: string, nonce: string): string {
  const digest = scriptTag.test(tag) && attributeIn(tag, "integrity");
  if (!digest) return tag;
  const moved = tag.replace(digestPart, "").replace(addressPart, (part) => withDigest(part, digest));
  const address = attributeIn(tag, "(?:src|href)");
  if (!address || !moduleTag.test(tag)) return moved;
  // Other modules import it by its own address, and must get the same one.
  const name = importable.test(address) ? address : `./${address}`;
  const map = mapText({ imports: { [name]: withDigest(name, digest) } });
  return `<script type="importmap" nonce="${nonce}">${map}</script>${moved}`;
}

const mapText = (map: object) => JSON.stringify(map).replaceAll("<", "\\u003c");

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
