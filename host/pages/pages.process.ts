import fastify from "fastify";
import { beWatched, leaveSignals } from "../beWatched";
import { createServer } from "../createServer";
import { errorLog, keepFaults } from "../errorLog";
import { FairRoom } from "../FairRoom";
import { callerAddress, hostOf } from "../headers";
import { pageServices } from "./PageServices";
import { pageNameIn } from "./pageName";
import { pageRoutes } from "./pageRoutes";
import { toldSettings } from "./toldSettings";
import { WebPages } from "./WebPages";

/** How the host begins this process. */
export interface PagesStart {
  /** Where it listens, for the host alone. */
  readonly address: string;
  readonly settings: Parameters<typeof toldSettings>[0];
}

/** The process for web pages: everything under their names, and what the app asks of the host for its frames. */
async function serve({ address, settings: told }: PagesStart): Promise<void> {
  const settings = toldSettings(told);
  const services = pageServices(settings);
  const webPages = new WebPages(services);
  const room = new FairRoom();
  const app = fastify({
    logger: errorLog,
    serverFactory: (answer) =>
      createServer(settings, (request, response) =>
        room.enter(callerAddress(request, settings), response, () => {
          const name = pageNameIn(hostOf(request), settings);
          if (name) webPages.serve(request, response, name);
          else answer(request, response);
        }),
      ),
  });
  app.server.on("upgrade", (request, socket, head) => {
    socket.on("error", () => socket.destroy()); // from here on nobody else listens, and it would end the process
    room.enter(callerAddress(request, settings), socket, () =>
      webPages.serveSocket(request, socket, head, pageNameIn(hostOf(request), settings)!),
    );
  });
  keepFaults(app);
  pageRoutes(app, services);
  await app.listen({ path: address });

  await beWatched(() => services.profiles.close());
}

leaveSignals();
process.once("message", serve);
