import { getDomain } from "tldts";
import { Cookie, type CookieJar } from "tough-cookie";
import { cookiesIn } from "../headers";
import { cookieKind, copied, written } from "./frame/cookieNames";

/*
 * The sites' cookies lie in the host's jars. The browser keeps a frame's cookies only up to 10 KB for all names
 * together, so there are just copies for the page's scripts, and what these write until the next request takes it along.
 */
const expired = (name: string) => `${name}=; Max-Age=0${cookieKind}`;

/** The cookies of a request under a site's name. */
export type NameCookies = ReadonlyMap<string, string>;

function pairsIn(header?: string): [name: string, value: string][] {
  return cookiesIn(header).map((pair) => [pair.split("=", 1)[0]!, pair.slice(pair.indexOf("=") + 1)]);
}

export const readCookies = (header?: string): NameCookies => new Map(pairsIn(header));

/** One name can come several times, from other paths and domains. */
export const namesIn = (header?: string) => pairsIn(header).map(([name]) => name);
export const valuesOf = (header: string | undefined, name: string) =>
  pairsIn(header).flatMap(([each, value]) => (each === name ? [value] : []));

/** As many as browsers keep of one site. */
export const mostOfSite = 180;

const domainOf = ({ hostname }: URL) => getDomain(hostname, { allowPrivateDomains: true }) ?? hostname;
export const isSameSite = (one: URL, other: URL) => domainOf(one) === domainOf(other);

/** As the header "sec-fetch-site" says it. */
export function relationOf(one: URL, other: URL): "same-origin" | "same-site" | "cross-site" {
  if (one.origin === other.origin) return "same-origin";
  return isSameSite(one, other) ? "same-site" : "cross-site";
}

/** What the site at `url` learns of the page that leads there. */
export function referrerFor(url: URL, from: URL | undefined): string {
  if (!from?.host) return "";
  return from.origin === url.origin ? from.href.replace(/#.*/s, "") : `${from.origin}/`;
}

/** Servers take no more, and the host holds it in memory while a page is on its way. In characters. */
const mostSent = 32_000;

/** The cookies for a request that a page of `from` makes, or a person if there is no such page. */
export function cookiesFor(jar: CookieJar, url: URL, from?: URL, foreign: "lax" | "none" = "lax"): string {
  const sameSiteContext = !from || isSameSite(url, from) ? "strict" : foreign;
  const pairs = jar.getCookiesSync(url.href, { sameSiteContext }).map((cookie) => cookie.cookieString());
  let room = mostSent;
  const fits = ({ length }: string) => {
    room -= length;
    return room >= 0;
  };
  return pairs.filter(fits).join("; ");
}

/** As browsers do. The jar by itself would send a cookie without `SameSite` with other sites' forms, too. */
function keep(jar: CookieJar, line: string, url: string, http: boolean): void {
  const cookie = line.length <= 4096 + 256 ? Cookie.parse(line, { loose: true }) : undefined;
  if (!cookie) return;
  cookie.sameSite ??= "lax";
  // What browsers don't know goes. All else is copied, since a piece of the line would keep all of it in memory.
  cookie.extensions = null;
  jar.setCookieSync(Cookie.fromJSON(JSON.stringify(cookie))!, url, { http, ignoreError: true });
}

/** What a site has set, or its scripts have written. */
export function keepCookies(jar: CookieJar, lines: readonly string[], url: URL, http: boolean): void {
  for (const line of lines.slice(-mostOfSite)) keep(jar, line, url.href, http);
}

/** Each line that scripts wrote is a cookie of its own, since one list for all would lose some. */
export function writtenIn(cookies: NameCookies): string[] {
  const lines = [...cookies].filter(([name]) => name.startsWith(written)).sort(([a], [b]) => (a < b ? -1 : 1));
  return lines.map(([, line]) => decode(line));
}

/** What the browser must change so that the page's scripts see the jar, also after other sites pushed cookies out. */
export function cookieHeaders(jar: CookieJar, cookies: NameCookies, page: string): { "set-cookie": string[] } {
  const visible = jar.getCookiesSync(page, { http: false });
  const wanted = new Map(visible.map(({ key, value }) => [copied + key, encodeURIComponent(value)]));
  const names = [...cookies.keys()];
  const gone = names.filter((name) => name.startsWith(written) || (name.startsWith(copied) && !wanted.has(name)));
  const changed = [...wanted].filter(([name, value]) => cookies.get(name) !== value);
  return { "set-cookie": [...gone.map(expired), ...changed.map(([name, value]) => `${name}=${value}${cookieKind}`)] };
}

/** Empty for what was never encoded. */
export function decode(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return "";
  }
}
