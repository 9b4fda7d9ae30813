import { randomBytes } from "node:crypto";
import type { FastifyInstance, FastifyRequest } from "fastify";
import type { PageOpening, PagePlace, PageProgress, PageQuestion, ProofOpening } from "../../src/ui/web/frameMessages";
import { ForbiddenAddress } from "../askOutside";
import { callerAddress } from "../headers";
import { networkOf } from "../networkOf";
import { sessionOf } from "../sessions";
import type { Settings } from "../settings";
import type { Visitors } from "../Visitors";
import { fetchForPage, type PageFetch } from "./fetchForPage";
import { heldBytes } from "./HeldBytes";
import { visitAddress } from "./NameRequest";
import { isNobody, OwnerNames, type Owners, shareOf } from "./owners";
import { addressAt, type PageSite, PageSites } from "./PageSites";
import { Profiles } from "./Profiles";
import { Proofs } from "./Proofs";
import { PageRefusal } from "./pageErrors";
import { wayName } from "./pageName";
import { Seal } from "./Seal";
import { readCookies } from "./siteCookies";
import { browserHeaders } from "./siteHeaders";
import { Visits } from "./Visits";

const browserCookie = "browser";
const lifetime = 400 * 24 * 60 * 60;
/** The host keeps it for each person. In letters. */
const longestEnvironment = 3000;
const longestAddress = 200_000;
/** For a frame on its way. Whoever comes back to a page with more in its history finds it without. */
const longestPlace = 100_000;
const longestFileName = 1000;

export interface PageServices {
  readonly profiles: Profiles;
  readonly sites: PageSites;
  readonly visits: Visits;
  readonly proofs: Proofs;
  readonly owners: OwnerNames;
}

export function pageServices(settings: Settings): PageServices {
  const seal = new Seal(settings.secret);
  const profiles = new Profiles(seal, settings.pagesFolder);
  const sites = new PageSites(settings, profiles, seal);
  const visits = new Visits(settings, sites);
  return { profiles, sites, visits, proofs: new Proofs(settings, seal), owners: new OwnerNames(seal) };
}

/** What the app asks of the host for its frames. No page gets here: only the app learns how to get into one. */
export function pageRoutes(
  app: FastifyInstance,
  settings: Settings,
  visitors: Visitors,
  { profiles, sites, visits, proofs, owners: names }: PageServices,
): void {
  // Strangers can ask, too. While a question is read it can take twenty times its length.
  app.addHook("onRequest", async ({ headers, raw }, reply) => {
    const length = headers["transfer-encoding"] ? 2 ** 20 : Number(headers["content-length"] ?? 0);
    try {
      heldBytes.of(networkOf(callerAddress(raw, settings)), reply.raw)(20 * length);
    } catch {
      return reply.code(429).send();
    }
  });

  const secure = settings.appOrigin.startsWith("https:") ? "; Secure" : "";

  const browserOf = ({ headers }: FastifyRequest) => readCookies(headers.cookie).get(browserCookie);

  async function ownersOf({ headers, raw }: FastifyRequest, browser: string): Promise<Owners | undefined> {
    const session = sessionOf(headers.cookie, headers["x-session"]);
    if (!session) return undefined;
    const user = await visitors.userOf(raw).catch(() => undefined);
    if (!user) return names.ofNobody(browser, callerAddress(raw, settings), session);
    const { account, ...owners } = names.ofPerson(browser, user, session);
    return settings.foreignPages ? { ...owners, account } : owners;
  }

  /** A page can tell its name and its ids to anybody, so they count for the browser alone that has the page. */
  const isHere = (request: FastifyRequest, owners: Owners) =>
    owners.browser === names.browser(browserOf(request) ?? "");

  app.post<{ Body: PageQuestion | null }>("/pages", async (request, reply) => {
    const { leave, from: page, ledBy, inner, restore, environment, proof: known } = request.body ?? {};
    const given = request.body?.url ?? leave?.address;
    const isLong = JSON.stringify(environment ?? {}).length > longestEnvironment;
    if (isLong || String(given).length > longestAddress) return reply.code(413).send();
    if (!URL.canParse(String(given)) || !/^https?:/i.test(String(given))) return reply.code(400).send();
    const url = sites.publicAddress(new URL(String(given)));

    const { cookie, "x-session": mark } = request.headers;
    const browser = browserOf(request) ?? randomBytes(16).toString("hex");
    const attributes = `Path=/pages; Max-Age=${lifetime}; HttpOnly; SameSite=Strict${secure}`;
    reply.header("set-cookie", `${browserCookie}=${browser}; ${attributes}`);

    const asker = await ownersOf(request, browser);
    const named = leave && sites.siteAt(page);
    const leader = named && isHere(request, named.owners) && mayLead(named, asker) ? named : undefined;
    const isInner = leave?.embedded !== undefined || inner;
    if (isInner && !leader) return reply.code(404).send(); // from before the host's last start
    // Whoever signs in goes through several pages before there is a session.
    const owners = asker ?? leader?.owners ?? names.ofNobody(browser, callerAddress(request.raw, settings));
    sites.prepareService(owners.session, sessionOf(cookie, mark), environment);
    const within = isInner && leave?.embedded === undefined ? (leader?.within ?? leader) : isInner ? leader : undefined;
    const former = leave ? "about:blank" : String(ledBy);
    const from = leader ? addressAt(leader, leave?.path) : URL.canParse(former) ? new URL(former) : undefined;
    if (leader && from) sites.keepCookies(leader, textsIn(leave?.cookies), from, false);
    try {
      const site = sites.siteFor(url, owners, within);
      const headers = browserHeaders(request.raw, settings);
      const posted = visits.find(leave?.form);
      const download = isFileName(leave?.download) ? leave?.download : undefined;
      const visit =
        leader && posted?.sender === leader.name
          ? posted
          : visits.begin({ url, owners, within, from, headers, restore: placeText(restore), download });
      const [direct, proof] = [visitAddress(sites.originOf(site), url, visit.id), proofs.markOf(owners)];
      // Pages can learn where the frames within them are led.
      const isProven = isInner || known === proof;
      if (!isProven) visit.steps.add(wayName);
      const address = isProven ? direct : proofs.wayTo(direct, owners);
      return { id: visit.id, address, origin: sites.originOf(site), site: site.origin, proof } satisfies PageOpening;
    } catch (error) {
      if (error instanceof PageRefusal) return reply.code(403).send();
      throw error;
    }
  });

  app.post<{ Body: PageFetch | null }>("/pages/fetch", async ({ body, raw }, reply) => {
    const caller = callerAddress(raw, settings);
    if (!body || !URL.canParse(String(body.url))) return reply.code(400).send();
    // Other servers are asked for signed-in users only.
    if (!body.trusted && !(await visitors.userOf(raw))) return reply.code(401).send();
    try {
      return await fetchForPage(settings, body, caller, heldBytes.of(networkOf(caller), reply.raw));
    } catch (error) {
      if (error instanceof ForbiddenAddress) return reply.code(403).send();
      throw error;
    }
  });

  /** For a frame that has nothing else to do: a page's cookies have pushed the proof out. */
  app.post("/pages/proof", async (request, reply) => {
    const browser = browserOf(request);
    if (!browser) return reply.code(404).send();
    const owners = (await ownersOf(request, browser)) ?? names.ofNobody(browser, callerAddress(request.raw, settings));
    return { address: proofs.wayTo(undefined, owners) } satisfies ProofOpening;
  });

  app.get<{ Querystring: { origin?: string } }>("/pages/site", async (request) => {
    const site = sites.siteAt(request.query.origin);
    return site && isHere(request, site.owners) ? { site: site.origin } : {}; // a page's last words come late
  });

  app.get<{ Params: { id: string } }>("/pages/:id", async (request, reply) => {
    const visit = visits.find(request.params.id);
    return visit && isHere(request, visit.owners) ? (visit.progress satisfies PageProgress) : reply.code(404).send();
  });

  app.delete<{ Params: { id: string } }>("/pages/:id", async (request, reply) => {
    const visit = visits.find(request.params.id);
    if (visit && isHere(request, visit.owners)) visits.stop(visit.id);
    return reply.code(204).send();
  });

  /** Whoever signs out leaves nothing of the session, and whoever deletes the account no logins in any browser. */
  app.delete<{ Querystring: { uid?: string; all?: string } }>("/pages/owner", async (request, reply) => {
    const { cookie, "x-session": mark } = request.headers;
    const [browser, uid = ""] = [browserOf(request), request.query.uid];
    if (!browser) return reply.code(204).send();
    const own = names.ofPerson(browser, uid, sessionOf(cookie, mark) ?? "");
    // Only somebody who was known as this person has such a profile.
    if (request.query.all === undefined) profiles.remove(own.session);
    else if (profiles.find(own.account) ?? profiles.find(own.session)) profiles.remove(names.person(uid));
    return reply.code(204).send();
  });

  app.delete("/pages", async (request, reply) => {
    const owners = await ownersOf(request, browserOf(request) ?? "");
    if (owners?.account) profiles.clear(owners.account);
    return reply.code(204).send();
  });
}

/** Who has signed in goes on from the pages of before. No other account's page leads anywhere. */
const mayLead = ({ owners }: PageSite, asker: Owners | undefined) =>
  isNobody(owners.session) || shareOf(owners.session) === (asker && shareOf(asker.session));

const isFileName = (name: unknown) => typeof name === "string" && name.length <= longestFileName;

/** Kept as a text: as an object it could take twenty times as much memory as it had letters. */
function placeText(place: PagePlace | undefined): string | undefined {
  const text = place && JSON.stringify(place);
  return text && text.length <= longestPlace ? text : undefined;
}

const textsIn = (list: unknown) =>
  Array.isArray(list) ? list.filter((it): it is string => typeof it === "string") : [];
