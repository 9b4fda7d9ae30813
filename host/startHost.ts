import type { IncomingMessage } from "node:http";
import type { Duplex } from "node:stream";
import fastify, { type FastifyInstance } from "fastify";
import { createServer, isReadable } from "./createServer";
import { errorLog, keepFaults } from "./errorLog";
import { FairRoom } from "./FairRoom";
import { forwardSocket, refuseSocket } from "./forwardSocket";
import { forwardSound, soundPath } from "./forwardSound";
import { heldHeaders } from "./HeldHeaders";
import { callerAddress, hostOf, isOfProxy } from "./headers";
import { isOwnRequest } from "./isOwnRequest";
import { launchRoutes } from "./launchRoutes";
import { ownRoutes } from "./ownRoutes";
import { PagesProcess } from "./PagesProcess";
import { pageNameIn } from "./pages/pageName";
import { serveBuiltApp } from "./serveBuiltApp";
import { serviceTarget } from "./serviceTarget";
import type { Settings } from "./settings";
import { sharedPages } from "./sharedPages";
import { socketTarget } from "./socketTarget";

export interface Host {
  readonly url: string;
  close(): Promise<void>;
}

/** In characters. The app's routes would take long to read a much longer one, and errors write it into the log. */
const longestAddress = 2 ** 16;

/** What the app tells the host itself is short. All else passes unread. In bytes. */
const bodyLimit = 2 ** 16;

/**
 * How many connections may wait to be taken in. When there are more, the system has browsers try again after seconds.
 */
const mostArriving = 4096;

type ServeApp = (app: FastifyInstance, settings: Settings) => Promise<void>;

export async function startHost(settings: Settings, serveApp: ServeApp = serveBuiltApp): Promise<Host> {
  const pages = new PagesProcess(settings);
  const room = new FairRoom();

  const app = fastify({
    logger: errorLog,
    bodyLimit,
    // An address that can't be read, such as one that was cut off within a character, leads home.
    frameworkErrors: (_error, { headers }, { raw: response }) => {
      if (headers["sec-fetch-mode"] === "navigate") response.writeHead(307, { location: "/" }).end();
      else response.writeHead(400).end();
    },
    serverFactory: (answer) =>
      createServer(settings, (request, response) =>
        room.enter(callerAddress(request, settings), response, () => {
          const isPage = pageNameIn(hostOf(request), settings) !== undefined;
          // With one certificate for all names browsers first try the app's connection, which isn't for pages.
          if (isPage && request.httpVersionMajor > 1) response.writeHead(421).end();
          else if (isPage) pages.answer(request, response);
          else if (isAtLoopbackName(request, settings)) {
            response.writeHead(307, { location: settings.appOrigin + request.url }).end();
          } else if (request.url!.length > longestAddress) response.writeHead(414).end();
          else answer(request, response);
        }),
      ),
  });

  keepFaults(app);

  const sockets = new Set<Duplex>();
  app.server.on("connection", (socket) => {
    sockets.add(socket);
    socket.on("close", () => sockets.delete(socket));
    if (!isOfProxy(socket, settings)) room.enter(socket.remoteAddress ?? "", socket);
  });
  app.server.on("upgrade", (request, socket, head) => {
    socket.on("error", () => socket.destroy()); // from here on nobody else listens, and it would end the process
    socket.setMaxListeners(0); // two joined sockets hear much of each other, and the log would have a line for each pair
    const address = callerAddress(request, settings);
    heldHeaders.hold(address, request, socket);
    room.enter(address, socket, () => {
      const target = serviceTarget(settings, request.url!);
      if (!isReadable(request)) refuseSocket(socket, 431);
      else if (pageNameIn(hostOf(request), settings)) void pages.answerSocket(request, socket, head);
      else if (request.url!.length > longestAddress) refuseSocket(socket, 414);
      else if (target && isOwnRequest(request, settings.appOrigin)) {
        const forward = target.path.split("?")[0] === soundPath ? forwardSound : forwardSocket;
        forward(request, socket, head, socketTarget(target, request.headers.cookie), settings);
      }
      // While the app is served from its sources, the tools open a websocket of their own.
      else if (target || app.server.listenerCount("upgrade") === 1) refuseSocket(socket, 403);
    });
  });

  app.register((routes) => ownRoutes(routes, settings, pages));
  app.register((routes) => sharedPages(routes, settings));
  app.register(launchRoutes);
  await serveApp(app, settings);
  await app.listen({ port: settings.port, host: settings.host, backlog: mostArriving });
  return {
    url: settings.appOrigin,
    async close() {
      await pages.close();
      const closed = app.close();
      for (const socket of sockets) socket.destroy();
      await closed;
    },
  };
}

/** Whether a page is opened as http://127.0.0.1 or the like, where the app's requests wouldn't count as its own. */
function isAtLoopbackName(request: IncomingMessage, { appOrigin }: Settings): boolean {
  const host = hostOf(request);
  if (request.headers["sec-fetch-mode"] !== "navigate" || host === new URL(appOrigin).host) return false;
  return /^(localhost|127(\.\d+){3}|\[::1\])(:\d+)?$/.test(host);
}
