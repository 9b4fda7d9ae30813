import { randomBytes } from "node:crypto";
import type { FastifyInstance } from "fastify";
import type { PageFetch, PageProgress, PageQuestion, ProofOpening } from "../../src/ui/web/frameMessages";
import { ForbiddenAddress } from "../askOutside";
import { callerAddress, longestHeader } from "../headers";
import { networkOf } from "../networkOf";
import { fetchForPage } from "./fetchForPage";
import { heldBytes } from "./HeldBytes";
import { openPage } from "./openPage";
import { browserCookie, PageCaller } from "./PageCaller";
import type { PageServices } from "./PageServices";

const lifetime = 400 * 24 * 60 * 60;

/** Strangers can send anything, and objects in place of texts would count as the host's own faults. */
function isPageFetch(question: PageFetch | null): question is PageFetch {
  const { url, headers = {}, body = "" } = question ?? {};
  if (typeof url !== "string" || !URL.canParse(url) || !headers) return false;
  return [body, ...Object.values(headers)].every((value) => typeof value !== "object");
}

/** What the app asks of the host for its frames. No page gets here: only the app learns how to get into one. */
export function pageRoutes(app: FastifyInstance, services: PageServices): void {
  const { settings, visitors, names, profiles, sites, visits, proofs } = services;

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

  app.post<{ Body: PageQuestion | null }>("/pages", async ({ body, raw }, reply) => {
    const caller = new PageCaller(raw, services, randomBytes(16).toString("hex"));
    const attributes = `Path=/pages; Max-Age=${lifetime}; HttpOnly; SameSite=Strict${secure}`;
    reply.header("set-cookie", `${browserCookie}=${caller.browser}; ${attributes}`);
    const answer = await openPage(body ?? {}, caller, services);
    return typeof answer === "number" ? reply.code(answer).send() : answer;
  });

  app.post<{ Body: PageFetch | null }>("/pages/fetch", async ({ body, raw }, reply) => {
    const caller = callerAddress(raw, settings);
    if (!isPageFetch(body)) return reply.code(400).send();
    if (JSON.stringify(body.headers ?? {}).length > longestHeader) return reply.code(413).send();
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
  app.post("/pages/proof", async ({ raw }, reply) => {
    const caller = new PageCaller(raw, services);
    if (!caller.browser) return reply.code(404).send();
    const owners = (await caller.owners()) ?? caller.nobody();
    return { address: proofs.wayTo(undefined, owners) } satisfies ProofOpening;
  });

  app.get<{ Querystring: { origin?: string } }>("/pages/site", async ({ query, raw }) => {
    const site = sites.siteAt(query.origin);
    const isHere = site && new PageCaller(raw, services).has(site.owners);
    return isHere ? { site: site.origin } : {}; // a page's last words come late
  });

  app.get<{ Params: { id: string } }>("/pages/:id", async ({ params, raw }, reply) => {
    const visit = visits.find(params.id);
    if (!visit || !new PageCaller(raw, services).has(visit.owners)) return reply.code(404).send();
    return visit.progress satisfies PageProgress;
  });

  app.delete<{ Params: { id: string } }>("/pages/:id", async ({ params, raw }, reply) => {
    const visit = visits.find(params.id);
    if (visit && new PageCaller(raw, services).has(visit.owners)) visits.stop(visit.id);
    return reply.code(204).send();
  });

  /** Signing out leaves nothing of the session, and deleting the account no logins in any browser. */
  app.delete<{ Querystring: { uid?: string; all?: string } }>("/pages/owner", async ({ query, raw }, reply) => {
    const { browser, session = "" } = new PageCaller(raw, services);
    const { uid = "", all } = query;
    if (!browser) return reply.code(204).send();
    const own = names.ofPerson(browser, uid, session);
    // Only somebody who was known as this person has such a profile.
    if (all === undefined) profiles.remove(own.session);
    else if (profiles.find(own.account) ?? profiles.find(own.session)) profiles.remove(names.person(uid));
    return reply.code(204).send();
  });

  app.delete("/pages", async ({ raw }, reply) => {
    // While the service can't say whose logins these are, nothing would be cleared.
    const canTell = await visitors.userOf(raw).then(
      () => true,
      () => false,
    );
    if (!canTell) return reply.code(502).send();
    const owners = await new PageCaller(raw, services).owners();
    if (owners?.account) profiles.clear(owners.account);
    return reply.code(204).send();
  });
}
