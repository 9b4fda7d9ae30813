import type { IncomingMessage } from "node:http";
import type { Duplex } from "node:stream";
import fastify, { type FastifyInstance } from "fastify";
import { createServer } from "./createServer";
import { forwardSocket, refuseSocket } from "./forwardSocket";
import { isOwnRequest } from "./isOwnRequest";
import { ownRoutes } from "./ownRoutes";
import { PageSites } from "./pages/PageSites";
import { WebPages } from "./pages/WebPages";
import { serveBuiltApp } from "./serveBuiltApp";
import { serviceTarget } from "./serviceTarget";
import type { Settings } from "./settings";
import { socketTarget } from "./socketTarget";

export interface Host {
  readonly url: string;
  close(): Promise<void>;
}

type ServeApp = (app: FastifyInstance, settings: Settings) => Promise<void>;

export async function startHost(settings: Settings, serveApp: ServeApp = serveBuiltApp): Promise<Host> {
  const sites = new PageSites(settings);
  const webPages = new WebPages(settings, sites);
  const pageName = ({ headers }: IncomingMessage) => sites.nameIn(headers.host ?? String(headers[":authority"]));

  const app = fastify({
    logger: { level: "error", stream: process.stderr },
    serverFactory: (answer) =>
      createServer(settings, (request, response) => {
        const name = pageName(request);
        if (name) webPages.serve(request, response, name);
        else answer(request, response);
      }),
  });

  const sockets = new Set<Duplex>();
  app.server.on("connection", (socket) => {
    sockets.add(socket);
    socket.on("close", () => sockets.delete(socket));
  });
  app.server.on("upgrade", (request, socket, head) => {
    const name = pageName(request);
    const target = serviceTarget(settings.services, request.url!);
    if (name) webPages.serveSocket(request, socket, head, name);
    else if (target && isOwnRequest(request.headers, settings.appOrigin)) {
      forwardSocket(request, socket, head, socketTarget(target, request.headers.cookie));
    }
    // While the app is served from its sources, the tools open a websocket of their own.
    else if (target || app.server.listenerCount("upgrade") === 1) refuseSocket(socket, 403);
  });

  app.register((routes) => ownRoutes(routes, settings, sites));
  await serveApp(app, settings);
  await app.listen({ port: settings.port, host: settings.host });
  return {
    url: settings.appOrigin,
    close() {
      const closed = app.close();
      for (const socket of sockets) socket.destroy();
      return closed;
    },
  };
}
