import { facts } from "./facts";

type Place = Pick<URL, "pathname" | "search" | "hash">;

const { get: baseOf } = Object.getOwnPropertyDescriptor(Node.prototype, "baseURI")!;

export const pathOf = ({ pathname, search, hash }: Place) => pathname + search + hash;

/** Scripts build addresses from `location`, which has the page's name here. Others hold the real one. */
export function realAddress(address: string | URL): URL {
  const url = new URL(address, baseOf!.call(document) as string);
  return url.host === location.host ? new URL(facts.origin + pathOf(url)) : url;
}

/** The address as it works in the page, where only its own site stands under the page's name. */
export function ownAddress(address: string | URL): string {
  const url = realAddress(address);
  return url.origin === facts.origin ? pathOf(url) : url.href;
}
