import { createHmac, randomBytes } from "node:crypto";
import type { FastifyInstance, FastifyRequest } from "fastify";
import type { PageOpening, PageProgress, PageQuestion } from "../../src/ui/web/frameMessages";
import { ForbiddenAddress } from "../askOutside";
import { callerAddress } from "../headers";
import { sessionOf } from "../sessions";
import type { Settings } from "../settings";
import type { Visitors } from "../Visitors";
import { fetchForPage, type PageFetch } from "./fetchForPage";
import { visitAddress } from "./NameRequest";
import { addressAt, type Owners, type PageSite, PageSites } from "./PageSites";
import { mostOfSite, newOwner, nobodyWith, Profiles } from "./Profiles";
import { PageRefusal } from "./pageErrors";
import { Seal } from "./Seal";
import { keepWritten, readCookies } from "./siteCookies";
import { browserHeaders } from "./siteHeaders";
import { Visits } from "./Visits";

const browserCookie = "browser";
const lifetime = 400 * 24 * 60 * 60;
/** The host keeps it for each person. In letters. */
const longestEnvironment = 10_000;

export interface PageServices {
  readonly profiles: Profiles;
  readonly sites: PageSites;
  readonly visits: Visits;
}

export function pageServices(settings: Settings): PageServices {
  const seal = new Seal(settings.secret);
  const profiles = new Profiles(seal, settings.pagesFolder);
  const sites = new PageSites(settings, profiles, seal);
  return { profiles, sites, visits: new Visits(settings, sites) };
}

/** What the app asks of the host for its frames. No page gets here: only the app learns how to get into one. */
export function pageRoutes(
  app: FastifyInstance,
  settings: Settings,
  visitors: Visitors,
  { profiles, sites, visits }: PageServices,
): void {
  const secure = settings.appOrigin.startsWith("https:") ? "; Secure" : "";

  async function ownersOf({ headers, raw }: FastifyRequest, browser: string): Promise<Owners | undefined> {
    const session = sessionOf(headers.cookie, headers["x-session"]);
    if (!session) return undefined;
    const user = await visitors.userOf(raw).catch(() => undefined);
    // Anybody can invent a session, and nothing is stored for that.
    if (!user) return { session: nobodyWith(digest(session, "session")) };
    return { session: digest(session, "session"), account: settings.foreignPages ? digest(browser, user) : undefined };
  }

  app.post<{ Body: PageQuestion | null }>("/pages", async (request, reply) => {
    const { leave, from: page, inner, restore, environment, url: given = leave?.address } = request.body ?? {};
    if (JSON.stringify(environment ?? {}).length > longestEnvironment) return reply.code(413).send();
    if (!URL.canParse(String(given)) || !/^https?:/i.test(String(given))) return reply.code(400).send();
    const url = sites.publicAddress(new URL(String(given)));

    const { cookie, "x-session": mark } = request.headers;
    const browser = readCookies(cookie).get(browserCookie) ?? randomBytes(16).toString("hex");
    const attributes = `Path=/pages; Max-Age=${lifetime}; HttpOnly; SameSite=Strict${secure}`;
    reply.header("set-cookie", `${browserCookie}=${browser}; ${attributes}`);

    const asker = await ownersOf(request, browser);
    const named = leave && sites.siteAt(page);
    const visitor = digest(browser, "visitor");
    const leader = named && mayLead(named, asker, visitor) ? named : undefined;
    const isInner = leave?.embedded !== undefined || inner;
    if (isInner && !leader) return reply.code(404).send(); // from before the host's last start
    // Whoever signs in goes through several pages before there is a session.
    const owners = asker ?? leader?.owners ?? { session: newOwner(visitor) };
    sites.prepareService(owners.session, sessionOf(cookie, mark), environment);
    const within = isInner && leave?.embedded === undefined ? (leader?.within ?? leader) : isInner ? leader : undefined;
    const from = leader ? addressAt(leader, leave?.path) : leave && new URL("about:blank");
    if (leader && from) keepWritten(sites.jarOf(leader), textsIn(leave?.cookies), from.href);
    try {
      const site = sites.siteFor(url, owners, within);
      const headers = browserHeaders(request.raw, settings);
      const visit =
        visits.find(leader && leave?.form && sites.openFrom(leader, String(leave.form))) ??
        visits.begin({ url, owners, within, from, headers, restore, download: leave?.download });
      const address = visitAddress(sites.originOf(site), url, visit.id);
      return { id: visit.id, address, site: site.origin } satisfies PageOpening;
    } catch (error) {
      if (error instanceof PageRefusal) return reply.code(403).send();
      throw error;
    }
  });

  app.post<{ Body: PageFetch | null }>("/pages/fetch", async ({ body, raw }, reply) => {
    if (!body || !URL.canParse(String(body.url))) return reply.code(400).send();
    // Other servers are asked for signed-in users only.
    if (!body.trusted && !(await visitors.userOf(raw))) return reply.code(401).send();
    try {
      return await fetchForPage(settings, body, callerAddress(raw, settings));
    } catch (error) {
      if (error instanceof ForbiddenAddress) return reply.code(403).send();
      throw error;
    }
  });

  app.get<{ Querystring: { origin?: string } }>("/pages/site", async ({ query }, reply) => {
    const site = sites.siteAt(query.origin);
    return site ? { site: site.origin } : reply.code(404).send();
  });

  app.get<{ Params: { id: string } }>("/pages/:id", async ({ params }, reply) => {
    const visit = visits.find(params.id);
    return visit ? (visit.progress satisfies PageProgress) : reply.code(404).send();
  });

  app.delete<{ Params: { id: string } }>("/pages/:id", async ({ params }, reply) => {
    visits.stop(params.id);
    return reply.code(204).send();
  });

  app.delete("/pages", async (request, reply) => {
    const browser = readCookies(request.headers.cookie).get(browserCookie);
    const owners = await ownersOf(request, browser ?? "");
    if (owners?.account) profiles.clear(owners.account);
    return reply.code(204).send();
  });
}

const digest = (key: string, text: string) => createHmac("sha256", key).update(text).digest("hex");

/** A page can tell its name to anybody, so for others than its owner it opens nothing. */
function mayLead({ owners: { session, account } }: PageSite, asker: Owners | undefined, visitor: string): boolean {
  const isAsker = session === asker?.session || (account !== undefined && account === asker?.account);
  return isAsker || session.startsWith(nobodyWith(visitor));
}

const textsIn = (list: unknown) =>
  Array.isArray(list) ? list.filter((it): it is string => typeof it === "string").slice(0, mostOfSite) : [];
