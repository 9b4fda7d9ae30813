import { createHmac, randomBytes } from "node:crypto";
import type { ServiceRole } from "../../src/foundation/startRecord";
import type { Settings } from "../settings";
import { frameCookie } from "./frameCookie";
import { Seal } from "./Seal";

export const openPath = "/_host/open/";
/** How long an address that carries a session can be used, in ms. */
const openTime = 60_000;
const siteCookie = "_host_site";

/** What the first address of a frame carries. */
interface Opening {
  readonly site: ServiceRole;
  readonly path: string;
  readonly session: string | undefined;
  readonly until: number;
}

/**
 * Gives each session and site a host name of its own, so that no page shares cookies or storage with the app or with
 * another site. What belongs to a name stays in the browser: the host remembers nothing.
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

  siteOf(url: URL): ServiceRole | undefined {
    return (["web", "search", "artifacts"] as const).find((site) => this.isOf(site, url));
  }

  isOf(site: ServiceRole, url: URL): boolean {
    const { services, publicHosts } = this.#settings;
    const { production, development } = publicHosts;
    return [services[site].host, production[site], development[site]].some(
      (it) => it === url.host || it === url.origin,
    );
  }

  /** The name in a request's host, if the request is for a web page at all. */
  nameIn(host = ""): string | undefined {
    const name = host.endsWith(this.#domain) ? host.slice(0, -this.#domain.length) : "";
    return /^[0-9a-f]{32}$/.test(name) ? name : undefined;
  }

  originOf(name: string): string {
    return this.#settings.pagesOrigin.replace("*", name);
  }

  /** The address that a frame opens first. The session in it can be used for a minute. */
  addressOf(site: ServiceRole, path: string, session: string | undefined): string {
    // Whoever doesn't know the session can't guess the name. Pages of a signed-out user start afresh each time.
    const digest = createHmac("sha256", session ?? randomBytes(16))
      .update(site)
      .digest("hex");
    const name = digest.slice(0, 32);
    const opening: Opening = { site, path, session, until: Date.now() + openTime };
    return this.originOf(name) + openPath + this.#seal.close(opening, name);
  }

  /** Where that first address leads, and the cookies that a name starts with. */
  open(name: string, sealed: string): { location: string; cookies: string[] } | undefined {
    const opening = this.#seal.open(sealed, name) as Opening | undefined;
    if (!opening || opening.until < Date.now()) return undefined;
    const { site, path, session } = opening;
    const cookies = [`${siteCookie}=${this.#seal.close(site, name)}`];
    if (session) cookies.push(`session_id=${session}`);
    return { location: path, cookies: cookies.map((cookie) => frameCookie(`${cookie}; Path=/; HttpOnly`)) };
  }

  /** The site behind a name, from the request's cookies, and the page's own cookies among them. */
  read(name: string, cookies = ""): { site: ServiceRole; cookie: string } | undefined {
    const all = cookies.split("; ");
    const noted = all.find((cookie) => cookie.startsWith(`${siteCookie}=`));
    const site = this.#seal.open(noted?.slice(siteCookie.length + 1) ?? "", name) as ServiceRole | undefined;
    return site ? { site, cookie: all.filter((cookie) => cookie !== noted).join("; ") } : undefined;
  }
}
