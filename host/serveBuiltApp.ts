import { existsSync, statSync } from "node:fs";
import { readFile } from "node:fs/promises";
import { join, resolve } from "node:path";
import { promisify } from "node:util";
import { brotliCompress, constants } from "node:zlib";
import files from "@fastify/static";
import type { FastifyInstance, FastifyReply, FastifyRequest } from "fastify";
import { contentSecurityPolicy } from "./contentSecurityPolicy";
import { firstFiles } from "./firstFiles";
import { lateNotice } from "./lateNotice";
import { makeStartRecord, withStartRecord } from "./makeStartRecord";
import { sessionsOf } from "./sessions";
import { SettingError, type Settings } from "./settings";
import { withStyles } from "./withStyles";

const pack = promisify(brotliCompress);
/** The page has some 20 KB. Larger texts would take megabytes. */
const forPage = { params: { [constants.BROTLI_PARAM_QUALITY]: 4, [constants.BROTLI_PARAM_LGWIN]: 16 } };
/** There are two pages for each language, and other ones after a new build. */
const mostPacked = 100;

/** Serves the app as the build left it. */
export async function serveBuiltApp(app: FastifyInstance, settings: Settings, folder = "dist"): Promise<void> {
  const page = join(folder, "index.html");
  if (!existsSync(page)) throw new SettingError(`The app isn't built yet: "npm run build" makes ${page}.`);
  const record = makeStartRecord(settings, statSync(page).mtime);
  const linksToFirstFiles = firstFiles(folder);
  const headers = {
    "content-security-policy": contentSecurityPolicy(settings),
    "cross-origin-opener-policy": "same-origin-allow-popups",
    "cross-origin-resource-policy": "same-origin",
    "referrer-policy": "no-referrer",
    "x-content-type-options": "nosniff",
  };
  app.addHook("onSend", async (_request, reply) => {
    reply.headers(headers);
  });
  await app.register(files, {
    root: resolve(folder),
    index: false,
    cacheControl: false,
    preCompressed: true,
    setHeaders(reply, path) {
      // The build puts a digest of their content into the names of these files.
      const lasting = path.startsWith(join(resolve(folder), "assets/"));
      reply.header("cache-control", lasting ? "public, max-age=31536000, immutable" : "no-cache");
    },
  });
  /** By their texts. Packed anew for each visitor, a thousand of them would hold up the next one. */
  const packed = new Map<string, Promise<Buffer>>();
  function packedPage(html: string): Promise<Buffer> {
    const known = packed.get(html);
    if (known) return known;
    if (packed.size >= mostPacked) packed.clear();
    const page = pack(html, forPage);
    packed.set(html, page);
    page.catch(() => packed.delete(html));
    return page;
  }

  async function sendPage({ headers }: FastifyRequest, reply: FastifyReply): Promise<FastifyReply> {
    const notice = await lateNotice(headers);
    const built = await readFile(page, "utf8");
    const isNew = sessionsOf(headers.cookie, undefined).length === 0;
    const complete = (isNew ? await withStyles(built, folder) : built)
      .replace("</head>", `${linksToFirstFiles(headers)}</head>`)
      .replace('<div id="root">', (root) => root + notice);
    const html = withStartRecord(complete, record);
    reply.type("text/html; charset=utf-8").headers({ "cache-control": "no-cache", vary: "accept-encoding" });
    if (!/\bbr\b/.test(String(headers["accept-encoding"]))) return reply.send(html);
    return reply.header("content-encoding", "br").send(await packedPage(html));
  }
  app.get("/", sendPage);
  // Every other address of the app, such as /home/chat/7, is the same page.
  app.setNotFoundHandler((request, reply) =>
    request.method === "GET" && !request.url.startsWith("/assets/") ? sendPage(request, reply) : reply.code(404).send(),
  );
}
