import type { FastifyInstance, FastifyReply, FastifyRequest } from "fastify";
import { ask } from "./ask";
import { forward, sendAnswer } from "./forward";
import { harmlessWithPictures, headersWithout, originRules } from "./headers";
import type { Settings } from "./settings";

/** What people find behind links that the app shares. The local service has no other address that they could reach. */
export async function sharedPages(
  app: FastifyInstance,
  { localService, services, pagesOrigin }: Settings,
): Promise<void> {
  if (!localService) return;

  function pass(request: FastifyRequest, reply: FastifyReply, rules: Readonly<Record<string, string>>): void {
    reply.hijack();
    const { raw: response } = reply;
    void forward(
      request.raw,
      response,
      () => ask(services.web, { path: request.url }),
      (answer) => {
        sendAnswer(response, answer, { ...headersWithout(answer.headers, "set-cookie", ...originRules), ...rules });
      },
    );
  }

  app.get("/share/*", (request, reply) => pass(request, reply, harmlessWithPictures));

  // A published artifact has scripts of its own, so it runs under a name where nobody is signed in.
  const { origin, host } = new URL(pagesOrigin.replace("*", "published"));
  app.get("/share/artifact", (request, reply) => reply.redirect(origin + request.url, 303));
  for (const path of ["/share/artifact", "/artifact/*"]) {
    app.get(path, { constraints: { host } }, (request, reply) => pass(request, reply, {}));
  }
}
