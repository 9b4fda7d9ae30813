import { createHmac } from "node:crypto";
import type { CookieJar } from "tough-cookie";
import type { ServiceRole } from "../../src/foundation/startRecord";
import type { PageEnvironment } from "../../src/ui/web/frameMessages";
import type { Settings } from "../settings";
import { FairMemory } from "./FairMemory";
import { isNobody, type Owners, shareOf } from "./owners";
import type { Profiles } from "./Profiles";
import { PageRefusal } from "./pageErrors";
import { pageNameIn } from "./pageName";
import { type PageRights, pageRights } from "./pageRights";
import type { Seal } from "./Seal";
import { isTrusted, rolesAt, serviceDomains } from "./serviceAddress";
import { isSameSite, keepCookies } from "./siteCookies";

/** One site as one person's browser meets it, under a host name of its own. */
export interface PageSite {
  readonly name: string;
  /** Where it really is. */
  readonly origin: string;
  /** Other people's sites have none. */
  readonly rights?: PageRights | undefined;
  readonly owners: Owners;
  /** The id of its profile. Clearing the data gives that a new one, which ends the names from before. */
  readonly profile: string;
  /** The page that embeds it. */
  readonly within?: PageSite | undefined;
}

/** How many names the host remembers for one person, and for one page, which asks for the names of what it embeds. */
const mostOfShare = 300;
const mostOfAll = 100_000;
/** How long the service's pages stay signed in by themselves, in seconds. */
const sessionTime = 7 * 24 * 60 * 60;
/** No name server knows a longer host name, and the host would remember it. */
const longestName = 253;
/**
 * How deep other sites' frames may lie within one another. Advertisements have four or five levels, and each costs time
 * at every frame within.
 */
const deepest = 12;
const pageRoles = ["web", "search", "artifacts"] as const satisfies ServiceRole[];

/**
 * Gives each site a host name of its own, for each person and for each page that embeds it. Neither the name nor its
 * key is a secret: a request under the name counts only with the owner's proof.
 */
export class PageSites {
  readonly #settings: Settings;
  readonly #profiles: Profiles;
  readonly #seal: Seal;
  /** A page goes with all that it embeds, or one person could fill the memory with pages. */
  readonly #known = new FairMemory<PageSite>(mostOfShare, mostOfAll, (name) => {
    for (const embedded of this.#known.namesOf(name)) this.#known.delete(embedded);
  });

  constructor(settings: Settings, profiles: Profiles, seal: Seal) {
    this.#settings = settings;
    this.#profiles = profiles;
    this.#seal = seal;
  }

  originOf({ name }: Pick<PageSite, "name">): string {
    return this.#settings.pagesOrigin.replace("*", name);
  }

  siteFor(url: URL, owners: Owners, within?: PageSite): PageSite {
    if (url.hostname.length > longestName) throw new PageRefusal();
    const rights = this.#rightsOf(url, within);
    if (!rights && !this.#settings.foreignPages) throw new PageRefusal();
    // In a tab of its own, too, a page and its frames of the same site can reach into each other.
    if (!rights && within?.origin === url.origin) return within;
    if (pagesAround({ within }).length >= deepest) throw new PageRefusal();
    const owner = rights ? owners.session : owners.account;
    if (!owner) throw new PageRefusal();
    const profile = this.#profiles.findOrMake(owner).id;
    const { origin } = url;
    const digest = createHmac("sha256", profile).update(JSON.stringify([origin, rights, within?.name]));
    const site = { name: digest.digest("hex").slice(0, 32), origin, rights, owners, profile, within };
    this.#remember(site);
    return site;
  }

  /** Says all that the host needs to know of a site, also after its restart. */
  keyOf(site: PageSite): string {
    return this.#seal.close(site, site.name);
  }

  /** Undefined without a key, with that of another name, and with one from before the data were cleared. */
  siteWith(name: string, key: string): PageSite | undefined {
    const site = this.#seal.open(key, name) as PageSite | undefined;
    if (!site || !this.#isCurrent(site)) return undefined;
    this.#remember(site);
    return site;
  }

  /** What stands behind a name, as far as it was in use since the host's start. */
  siteNamed(name: string | undefined): PageSite | undefined {
    const site = this.#known.get(name ?? "");
    return site && this.#isCurrent(site) ? site : undefined;
  }

  /** What stands behind an origin that a browser has named. */
  siteAt(origin: string | undefined): PageSite | undefined {
    return URL.canParse(String(origin))
      ? this.siteNamed(pageNameIn(new URL(String(origin)).host, this.#settings))
      : undefined;
  }

  #isCurrent(site: PageSite): boolean {
    const owner = ownerOf(site);
    // While a person signs in there is nothing that could have been cleared, and the page goes on after a restart.
    const profile = isNobody(owner) ? this.#profiles.findOrMake(owner, site.profile) : this.#profiles.find(owner);
    return profile?.id === site.profile;
  }

  /** Signs the service's pages in, as far as they have the right, and tells them the app's language. */
  prepareService(owner: string, session: string | undefined, environment: PageEnvironment | undefined): void {
    const profile = this.#profiles.findOrMake(owner);
    profile.environment = environment ?? profile.environment;
    const locale = profile.environment?.locale;
    for (const address of [this.publicOriginOf("web"), this.publicOriginOf("search")]) {
      const { hostname, protocol } = new URL(address);
      const kind = `; Domain=${hostname}; Path=/; SameSite=Lax${protocol === "https:" ? "; Secure" : ""}`;
      const write = (rights: PageRights, line: string) =>
        this.#profiles.jar(owner, rights).setCookieSync(line + kind, address, { ignoreError: true });
      if (session) write("act", `session_id=${session}; Max-Age=${sessionTime}`);
      if (locale) for (const rights of ["read", "ask", "act"] as const) write(rights, `locale=${locale}`);
    }
    this.#profiles.saveSoon(owner);
  }

  /** What a page of the service learns of the app. */
  appEnvFor(site: PageSite): Readonly<Record<string, unknown>> | undefined {
    const environment = this.#profiles.find(ownerOf(site))?.environment;
    if (!site.rights || site.within || !environment) return undefined;
    const cookies = site.rights === "act" ? this.jarOf(site).getCookiesSync(site.origin) : [];
    const session = cookies.find(({ key }) => key === "session_id")?.value;
    return { ...environment.appEnv, cookie: session ?? "null" };
  }

  /** What a page of the service may ask of the host: the service, and nothing else. */
  domainsOf(site: PageSite): readonly string[] | undefined {
    const { hostname } = new URL(this.originOf(site));
    return site.rights && [`.${hostname}`, ...serviceDomains(this.#settings)];
  }

  jarOf(site: PageSite): CookieJar {
    const isOwn = ({ origin }: PageSite) => isSameSite(new URL(site.origin), new URL(origin));
    // Frames of the page's own domain know who is signed in there.
    const around = pagesAround(site).every(isOwn) ? "" : topOf(site).origin;
    return this.#profiles.jar(ownerOf(site), [site.rights, around].filter(Boolean).join(" "));
  }

  /** `http` is false for those that a page's scripts have written. */
  keepCookies(site: PageSite, lines: readonly string[] | undefined, url: URL, http: boolean): void {
    if (!lines?.length) return;
    keepCookies(this.jarOf(site), lines, url, http);
    this.#profiles.cookiesChanged(ownerOf(site), lines);
  }

  /** Where everybody finds the service, outside of the app. */
  publicOriginOf(role: ServiceRole): string {
    const { publicHosts, debugBuild } = this.#settings;
    const host = publicHosts[debugBuild ? "development" : "production"][role];
    return host.startsWith("http://") ? host : `https://${host}`;
  }

  publicAddress(url: URL): URL {
    const role = pageRoles.find((role) => this.#settings.services[role].origin === url.origin);
    // Joined as text: as a relative address, "//example.com" would lead elsewhere.
    return role ? new URL(this.publicOriginOf(role) + url.pathname + url.search + url.hash) : url;
  }

  #rightsOf(url: URL, within: PageSite | undefined): PageRights | undefined {
    const roles = rolesAt(this.#settings, url);
    if (roles.length && !within) return pageRights(roles, url.pathname);
    return isTrusted(this.#settings, url) ? "read" : undefined;
  }

  #remember(site: PageSite): void {
    const top = topOf(site);
    this.#known.set(top === site ? shareOf(ownerOf(site)) : top.name, site.name, site);
  }
}

/** The pages that embed this one, the nearest first. */
export const pagesAround = ({ within }: Pick<PageSite, "within">): readonly PageSite[] =>
  within ? [within, ...pagesAround(within)] : [];

/** The page around all that embed this one, or itself. */
export const topOf = (site: PageSite): PageSite => pagesAround(site).at(-1) ?? site;

export const ownerOf = ({ rights, owners }: PageSite) => (rights ? owners.session : owners.account!);

/** The one share that the page's person has for all their pages. */
export const personOf = (site: PageSite) => shareOf(ownerOf(site));

/** A page of a site. Its path is what the page or its browser says, which must not lead to another site. */
export function addressAt({ origin }: PageSite, path: unknown): URL {
  return new URL(origin + (typeof path === "string" && path.startsWith("/") ? path : "/"));
}
