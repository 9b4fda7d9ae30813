import { attributeIn, attributes } from "../scriptTag";
import { withDigest } from "./digests";

/** A module's address as an import can say it. */
const importable = /^(?:\.{0,2}\/|[a-z][\w+.-]*:)/i;

/** Moves the digest in a script's tag to where the host finds it. `nonce` lets in what the host adds. */
export function tagWithMovedDigest(tag: string, nonce: string): string {
  const isAhead = /\bmodulepreload\b/i.test(attributeIn(tag, "rel"));
  // Loads a script, or fetches one ahead.
  const isForScript = isAhead || /^<script\b/i.test(tag) || /^script$/i.test(attributeIn(tag, "as"));
  const digest = isForScript && attributeIn(tag, "integrity");
  if (!digest) return tag;
  const moved = tag.replace(attributes, (part, name: string) => {
    if (/^integrity$/i.test(name)) return "";
    if (!/^(src|href)$/i.test(name)) return part;
    const end = part.search(/["']?$/);
    return withDigest(part.slice(0, end), digest) + part.slice(end);
  });
  const address = attributeIn(tag, "src") || attributeIn(tag, "href");
  if (!address || !(isAhead || /^module$/i.test(attributeIn(tag, "type")))) return moved;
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
