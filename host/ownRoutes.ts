import type { FastifyInstance, FastifyReply, FastifyRequest } from "fastify";
import { serviceBehind } from "./askOutside";
import { forwardToService } from "./forwardToService";
import { isOwnRequest } from "./isOwnRequest";
import type { PageSites } from "./pages/PageSites";
import { sendMedia } from "./sendMedia";
import { sendUpload } from "./sendUpload";
import { serviceTarget } from "./serviceTarget";
import { hasSession, isSessionId, markOf, SessionCookies, sessionOf } from "./sessions";
import type { Settings } from "./settings";

/** What the host does for the app's own pages, and for nobody else. */
export async function ownRoutes(app: FastifyInstance, settings: Settings, sites: PageSites): Promise<void> {
  const sessionCookies = new SessionCookies(settings.appOrigin);

  app.addHook("onRequest", async (request, reply) => {
    if (!isOwnRequest(request.headers, settings.appOrigin)) return reply.code(403).send();
  });

  app.post<{ Body: { id?: unknown } }>("/session", async ({ body, headers }, reply) => {
    if (!isSessionId(body?.id)) return reply.code(400).send();
    reply.header("set-cookie", sessionCookies.add(body.id, headers.cookie, headers["x-session"]));
    return { mark: markOf(body.id) };
  });

  app.delete<{ Params: { mark: string } }>("/session/:mark(^[0-9a-f]{16}$)", async ({ params }, reply) =>
    reply.code(204).header("set-cookie", sessionCookies.remove(params.mark)).send(),
  );

  app.post<{ Body: { url?: string } }>("/pages", async ({ body, headers }, reply) => {
    const url = addressIn(body?.url);
    const site = url && sites.siteOf(url);
    if (!site) return reply.code(400).send();
    const session = sessionOf(headers.cookie, headers["x-session"]);
    return { address: sites.addressOf(site, url.pathname + url.search + url.hash, session) };
  });

  // From here on bodies pass through the host unread.
  app.register(async (streams) => {
    streams.removeAllContentTypeParsers();
    streams.addContentTypeParser("*", (_request, _body, done) => done(null));

    streams.all("/api/*", passOn);
    streams.all("/service/*", passOn);
    function passOn(request: FastifyRequest, reply: FastifyReply): void {
      const target = serviceTarget(settings.services, request.raw.url!);
      if (!target) {
        reply.code(404).send();
        return;
      }
      reply.hijack();
      forwardToService(request.raw, reply.raw, target, sessionCookies, settings.debugBuild);
    }

    // Other servers are asked for the signed-in app only. Who can't sign in can still hand the log to the service.
    streams.get("/media", (request, reply) => sendOutside(request, reply, sendMedia));
    streams.put("/upload", (request, reply) => sendOutside(request, reply, sendUpload));
    function sendOutside(request: FastifyRequest, reply: FastifyReply, send: typeof sendUpload): void {
      const url = addressIn((request.query as { url?: unknown }).url);
      if (!url) {
        reply.code(400).send();
      } else if (!hasSession(request.headers.cookie) && !serviceBehind(settings, url)) {
        reply.code(401).send();
      } else {
        reply.hijack();
        send(request.raw, reply.raw, settings, url);
      }
    }
  });
}

function addressIn(text: unknown): URL | undefined {
  return typeof text === "string" && URL.canParse(text) ? new URL(text) : undefined;
}
