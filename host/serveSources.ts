import { readFile } from "node:fs/promises";
import type { IncomingHttpHeaders } from "node:http";
import type { FastifyInstance } from "fastify";
import { createServer } from "vite";
import { contentSecurityPolicy } from "./contentSecurityPolicy";
import { makeStartRecord, withStartRecord } from "./makeStartRecord";
import type { Settings } from "./settings";

/** Serves the app from its sources, for work on it: the open page follows every change. */
export async function serveSources(app: FastifyInstance, settings: Settings): Promise<void> {
  const vite = await createServer({
    appType: "custom",
    optimizeDeps: { entries: ["index.html"] }, // without those of the tests' and the bench's pages
    server: {
      middlewareMode: true,
      hmr: { server: app.server },
      allowedHosts: [new URL(settings.appOrigin).hostname],
      cors: false,
      fs: { allow: ["src", "assets", "node_modules"] },
    },
  });
  app.addHook("onClose", () => vite.close());
  // The tools put a script of their own into the page.
  const policy = contentSecurityPolicy(settings).replace("script-src", "script-src 'unsafe-inline'");
  app.setNotFoundHandler((request, reply) => {
    if (isForeign(request.headers, settings.appOrigin)) {
      reply.code(403).send();
      return;
    }
    reply.hijack();
    vite.middlewares(request.raw, reply.raw, async () => {
      const html = await vite.transformIndexHtml(request.url, await readFile("index.html", "utf8"));
      reply.raw.writeHead(200, { "content-type": "text/html; charset=utf-8", "content-security-policy": policy });
      reply.raw.end(withStartRecord(html, makeStartRecord(settings)));
    });
  });
}

/** Pages of other origins may link to the app, and read nothing of it. */
function isForeign(headers: IncomingHttpHeaders, appOrigin: string): boolean {
  const { origin = appOrigin, "sec-fetch-site": site, "sec-fetch-mode": mode } = headers;
  return origin !== appOrigin || (/^(cross|same)-site$/.test(String(site)) && mode !== "navigate");
}
