import type { FastifyInstance } from "fastify";
import { ask } from "./ask";
import { forward, sendAnswer } from "./forward";
import { harmlessWithPictures, headersWithout, originRules } from "./headers";
import type { Settings } from "./settings";

/** What people find behind links that the app shares. The local service has no other address that they could reach. */
export async function sharedPages(app: FastifyInstance, { localService, services }: Settings): Promise<void> {
  if (!localService) return;
  app.get("/share/*", (request, reply) => {
    reply.hijack();
    const { raw: response } = reply;
    void forward(
      request.raw,
      response,
      () => ask(services.web, { path: request.url }),
      (answer) => {
        sendAnswer(response, answer, {
          ...headersWithout(answer.headers, "set-cookie", ...originRules),
          ...harmlessWithPictures,
        });
      },
    );
  });
}
