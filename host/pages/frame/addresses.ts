import { facts } from "./facts";
import { withoutMark } from "./visitMark";

type Place = Pick<URL, "pathname" | "search" | "hash">;

/** The page's origin here. `location` has none in a worker that was made from a text. */
export const here = self.origin;
const { host } = new URL(here);

const { get: baseOf } = (self.Node && Object.getOwnPropertyDescriptor(Node.prototype, "baseURI")) ?? {};
const base = baseOf ? () => baseOf.call(document) as string : () => location.href;

export const pathOf = ({ pathname, search, hash }: Place) => pathname + search + hash;

/** Scripts build addresses from `location`, which has the page's name here. Others hold the real one. */
export function realAddress(address: string | URL): URL {
  const url = new URL(address, base());
  return url.host === host ? new URL(facts.origin + pathOf(url)) : url;
}

/** The address as it works in the page, where only its own site stands under the page's name. */
export function ownAddress(address: string | URL): string {
  const url = realAddress(address);
  return url.origin === facts.origin ? here + pathOf(url) : url.href;
}

const asked = `${here}/_host/ask/`;

/** The real address behind one that the browser tells, which is always absolute. */
export function told(address: string): string {
  if (address.startsWith(asked)) return decodeURIComponent(address.slice(address.indexOf("?") + 1));
  return address.startsWith(`${here}/`) ? facts.origin + withoutMark(address.slice(here.length)) : address;
}
