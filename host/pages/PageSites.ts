import { createHmac, randomBytes } from "node:crypto";
import type { ServiceRole } from "../../src/foundation/startRecord";
import type { Settings } from "../settings";
import { frameCookie } from "./frameCookie";
import { type PageRights, pageRights } from "./pageRights";
import { Seal } from "./Seal";

export const openPath = "/_host/open/";
/** How long an address that carries a session can be used, in ms. */
const openTime = 60_000;
const rightsCookie = "_host_rights";

const sites = ["web", "search", "artifacts"] as const satisfies ServiceRole[];
type Site = (typeof sites)[number];

/** What the first address of a frame carries. */
interface Opening {
  readonly path: string;
  readonly rights: PageRights;
  readonly session: string | undefined;
  readonly until: number;
}

/** What a request for a page may do, and with which cookies. */
interface PageAccess {
  readonly rights: PageRights;
  readonly cookie: string;
}

/**
 * Gives each session, site and kind of page a host name of its own, so that no page shares cookies or storage with the
 * app or with a page of other rights. What belongs to a name stays in the browser: the host remembers nothing.
 */
export class PageSites {
  readonly #settings: Settings;
  readonly #seal: Seal;
  readonly #domain: string;

  constructor(settings: Settings) {
    this.#settings = settings;
    this.#seal = new Seal(settings.secret);
    this.#domain = new URL(settings.pagesOrigin).host.slice(1);
  }

  siteOf(url: URL): Site | undefined {
    return sites.find((site) => this.isOf(site, url));
  }

  isOf(site: Site, url: URL): boolean {
    const { services, publicHosts } = this.#settings;
    const { production, development } = publicHosts;
    return [services[site].host, production[site], development[site]].some(
      (it) => it === url.host || it === url.origin,
    );
  }

  /** The name in a request's host, if the request is for a web page at all. */
  nameIn(host: string): string | undefined {
    const name = host.endsWith(this.#domain) ? host.slice(0, -this.#domain.length) : "";
    return /^(web|search|artifacts)-[0-9a-f]{32}$/.test(name) ? name : undefined;
  }

  siteIn(name: string): Site {
    return name.split("-")[0] as Site;
  }

  originOf(name: string): string {
    return this.#settings.pagesOrigin.replace("*", name);
  }

  /** Where everybody finds the site, outside of the app. */
  publicOriginOf(name: string): string {
    const { publicHosts, debugBuild } = this.#settings;
    const host = publicHosts[debugBuild ? "development" : "production"][this.siteIn(name)];
    return host.startsWith("http://") ? host : `https://${host}`;
  }

  /** The address that a frame opens first. The session in it can be used for a minute. */
  addressOf(site: Site, { pathname, search, hash }: URL, session: string | undefined): string {
    const rights = pageRights(site, pathname);
    // Whoever doesn't know the session can't guess the name. Pages of a signed-out user start afresh each time.
    const digest = createHmac("sha256", session ?? randomBytes(16))
      .update(`${site} ${rights}`)
      .digest("hex");
    const name = `${site}-${digest.slice(0, 32)}`;
    const opening: Opening = {
      path: pathname + search + hash,
      rights,
      session: rights === "act" ? session : undefined,
      until: Date.now() + openTime,
    };
    return this.originOf(name) + openPath + this.#seal.close(opening, name);
  }

  /** Where that first address leads, and the cookies that a name starts with. */
  open(name: string, sealed: string): { location: string; cookies: string[] } | undefined {
    const opening = this.#seal.open(sealed, name) as Opening | undefined;
    if (!opening || opening.until < Date.now()) return undefined;
    const { path, rights, session } = opening;
    const cookies = [`${rightsCookie}=${this.#seal.close(rights, name)}`];
    if (session) cookies.push(`session_id=${session}`);
    return { location: path, cookies: cookies.map((cookie) => frameCookie(`${cookie}; Path=/; HttpOnly`)) };
  }

  /** Undefined for a name that this host never gave to the browser. */
  accessOf(name: string, cookies = ""): PageAccess | undefined {
    const all = cookies.split("; ");
    const noted = all.find((cookie) => cookie.startsWith(`${rightsCookie}=`));
    const rights = this.#seal.open(noted?.slice(rightsCookie.length + 1) ?? "", name) as PageRights | undefined;
    return rights && { rights, cookie: all.filter((cookie) => cookie !== noted).join("; ") };
  }
}
