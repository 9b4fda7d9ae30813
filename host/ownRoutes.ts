/*
 * Registers the HTTP routes that the app's pages call on the host, behind one hook that answers
 * 403 to requests `isOwnRequest` turns down. The session, signature and translation routes answer
 * through Fastify. Those in the nested plugin leave request bodies unread and mostly take over the
 * raw response, for a forwarder, the pages process or the media and upload senders to write.
 * Refusals sent through Fastify have to come before that takeover. The routes share one
 * `SessionCookies` and one `Visitors`.
 */
import type { FastifyInstance, FastifyReply, FastifyRequest } from "fastify";
import { Allowance } from "../src/foundation/values/Allowance";
import { serviceBehind } from "./askOutside";
import { sendHostError } from "./forward";
import { forwardToService } from "./forwardToService";
import { isOwnRequest } from "./isOwnRequest";
import type { PagesProcess } from "./PagesProcess";
import { sendMedia } from "./sendMedia";
import { sendUpload } from "./sendUpload";
import { pictureFolders, serviceTarget } from "./serviceTarget";
import { isSessionId, markOf, SessionCookies } from "./sessions";
import type { Settings } from "./settings";
import { isStepUid, signStep } from "./signStep";
import { isTranslationWish, longestWish, translateTexts } from "./translateTexts";
import { Visitors } from "./Visitors";

/** How many characters a person can have translated in an hour. A page can say on and on that it has new ones. */
const mostTranslated = 3_000_000;

/** What the host does for the app's own pages, and for nobody else. */
export async function ownRoutes(app: FastifyInstance, settings: Settings, pages: PagesProcess): Promise<void> {
  const sessionCookies = new SessionCookies(settings.appOrigin);
  const visitors = new Visitors(settings);
  const translations = new Allowance(mostTranslated, 60 * 60_000);

  app.addHook("onRequest", async (request, reply) => {
    // The nested plugin inherits this hook. Returning the sent reply ends the request here, so
    // neither `hear` nor a route sees a refused one.
    if (!isOwnRequest(request.raw, settings.appOrigin)) return reply.code(403).send();
    visitors.hear(request.raw);
  });

  app.post<{ Body: { id?: unknown } }>("/session", async ({ body, headers }, reply) => {
    if (!isSessionId(body?.id)) return reply.code(400).send();
    reply.header("set-cookie", sessionCookies.add(body.id, headers.cookie, headers["x-session"]));
    return { mark: markOf(body.id) };
  });

  // A mark that isn't exactly 16 lower-case hex digits matches no route, so the handler needs no
  // check of its own.
  app.delete<{ Params: { mark: string } }>("/session/:mark(^[0-9a-f]{16}$)", async ({ params }, reply) =>
    reply.code(204).header("set-cookie", sessionCookies.remove(params.mark)).send(),
  );

  app.post<{ Body: { taskUid?: unknown } }>("/step-signature", async ({ body, raw }, reply) => {
    if (!isStepUid(body?.taskUid)) return reply.code(400).send();
    if (!(await visitors.userOf(raw))) return reply.code(401).send();
    return signStep(body.taskUid, settings) ?? reply.code(501).send();
  });

  // Only signed-in users can send this much.
  const onRequest = async ({ raw }: FastifyRequest, reply: FastifyReply) => {
    if (!(await visitors.userOf(raw))) return reply.code(401).send();
  };
  // The hook runs before the body is parsed, so a visitor without a user gets 401 before up to
  // `longestWish` bytes are read.
  app.post("/translation", { bodyLimit: longestWish, onRequest }, async ({ body, raw }, reply) => {
    if (!isTranslationWish(body)) return reply.code(400).send();
    const user = (await visitors.userOf(raw))!;
    // Texts of 3 and 5 characters take 8 from this user's allowance, before any translation
    // starts.
    if (!translations.take(body.texts.join("").length, user)) return reply.code(429).send();
    try {
      // Without the `await` a rejection would get past the `catch` and not become a 502.
      return (await translateTexts(settings, body)) ?? reply.code(501).send();
    } catch {
      return reply.code(502).send();
    }
  });

  // From here on bodies pass through the host unread.
  app.register(async (streams) => {
    // Applies to this nested plugin only: the routes above keep their JSON parser.
    streams.removeAllContentTypeParsers();
    // Finishes without touching the stream, so the whole body is still there for whoever gets
    // `request.raw`.
    streams.addContentTypeParser("*", (_request, _body, done) => done(null));

    streams.all("/api/*", passOn);
    streams.all("/service/*", passOn);
    if (settings.localService) for (const folder of pictureFolders) streams.get(`${folder}*`, passOn);
    function passOn(request: FastifyRequest, reply: FastifyReply): void {
      const target = serviceTarget(settings, request.raw.url!);
      if (!target) {
        reply.code(404).send();
        return;
      }
      // From here on Fastify sends nothing, so the 404 above must come first.
      reply.hijack();
      forwardToService(request.raw, reply.raw, target, sessionCookies, settings);
    }

    // The wildcard doesn't match the bare "/pages".
    for (const path of ["/pages", "/pages/*"]) {
      streams.all(path, (request, reply) => {
        // Nothing is kept for a browser that has opened no page, so no process has to start for it.
        const hasNone = request.method === "DELETE" && !/\bbrowser=/.test(request.headers.cookie ?? "");
        if (hasNone) return reply.code(204).send();
        reply.hijack();
        pages.answer(request.raw, reply.raw);
      });
    }

    streams.get("/media", async (request, reply) => {
      const url = addressIn((request.query as { url?: unknown }).url);
      if (!url) return reply.code(400).send();
      reply.hijack();
      try {
        // Other servers are asked for signed-in users only.
        const mayAsk = async (to: URL) =>
          serviceBehind(settings, to) !== undefined || (await visitors.userOf(request.raw)) !== undefined;
        // `sendMedia` gets the same check, to apply to further addresses. One with a service
        // behind it needs no user.
        if (await mayAsk(url)) await sendMedia(request.raw, reply.raw, settings, url, mayAsk);
        else reply.raw.writeHead(401).end();
      } catch (error) {
        // After the hijack Fastify no longer answers for a thrown error.
        sendHostError(reply.raw, error);
      }
    });

    streams.put("/upload", (request, reply) => {
      const url = addressIn((request.query as { url?: unknown }).url);
      if (!url) {
        reply.code(400).send();
        return;
      }
      reply.hijack();
      sendUpload(request.raw, reply.raw, settings, url);
    });
  });
}

/**
 * A repeated parameter arrives as an array and a relative address such as "/a.png" doesn't parse:
 * both give undefined, which the callers answer with 400.
 */
function addressIn(text: unknown): URL | undefined {
  return typeof text === "string" && URL.canParse(text) ? new URL(text) : undefined;
}
