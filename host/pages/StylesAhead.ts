import type { IncomingMessage } from "node:http";
import type { Settings } from "../settings";
import { askSiteForPage, type PageRequest } from "./askSiteForPage";
import { readableCodings } from "./bodies";
import type { PageSite, PageSites } from "./PageSites";
import type { Tag } from "./Tag";

/** A page asks for its styles at once, or not at all. */
const keptTime = 10_000;
const mostKept = 200;

/**
 * Asks for a page's styles while the page is still on its way to the phone, which then doesn't wait for the site once
 * more. Only at the first visit: later the browser has most of them.
 */
export class StylesAhead {
  readonly #settings: Settings;
  readonly #sites: PageSites;
  readonly #asked = new Map<string, Promise<IncomingMessage | undefined>>();

  constructor(settings: Settings, sites: PageSites) {
    this.#settings = settings;
    this.#sites = sites;
  }

  ask(site: PageSite, page: URL, { attributes }: Tag, headers: PageRequest["headers"]): void {
    const { rel = "", href: address = "" } = Object.fromEntries(attributes);
    const isStyle = /^\s*stylesheet\b/i.test(rel) && !attributes.has("crossorigin") && !attributes.has("disabled");
    if (!isStyle || !URL.canParse(address, page.href)) return;
    const url = new URL(address, page);
    url.hash = "";
    const key = keyOf(site, url);
    if (!/^https?:$/.test(url.protocol) || this.#asked.size >= mostKept || this.#asked.has(key)) return;

    const stopping = new AbortController();
    const answer = askSiteForPage(this.#settings, this.#sites, site, {
      url,
      method: "GET",
      headers: { ...headers, accept: "text/css,*/*;q=0.1", "accept-encoding": readableCodings },
      mode: "no-cors",
      credentials: "include",
      destination: "style",
      referrer: page,
      signal: stopping.signal,
    });
    answer.catch(() => {});
    this.#asked.set(key, answer);
    const forget = () => {
      if (this.#asked.get(key) === answer && this.#asked.delete(key)) stopping.abort();
    };
    setTimeout(forget, keptTime).unref();
  }

  /** The answer that was asked for ahead of this request, if there is one. Each serves one request. */
  take(
    site: PageSite,
    { method, destination, mode, url }: PageRequest,
  ): Promise<IncomingMessage | undefined> | undefined {
    if (method !== "GET" || destination !== "style" || mode !== "no-cors") return undefined;
    const key = keyOf(site, url);
    const answer = this.#asked.get(key);
    this.#asked.delete(key);
    return answer;
  }
}

const keyOf = ({ name }: PageSite, { href }: URL) => `${name} ${href}`;
