import { createServer, type IncomingMessage } from "node:http";
import type { AddressInfo } from "node:net";
import type { Duplex } from "node:stream";
import { answerRequest, answerSocket } from "./answerRequest";
import { Control } from "./Control";
import { State } from "./State";

interface ServiceOptions {
  /** 0 takes a free one. */
  readonly port: number;
  /** Keeps the state across restarts. Without it everything stays in memory. */
  readonly stateFile?: string;
  /** Where browsers reach the service's files: the host's address, which forwards them. */
  readonly appOrigin?: string;
}

export interface RunningService {
  readonly url: string;
  readonly control: Control;
  close(): Promise<void>;
}

/**
 * Starts the local service, which speaks the real one's protocol. Only this machine can ask, and only under this
 * address: a web page can reach the machine too, by a name of its own.
 */
export async function startService(options: ServiceOptions): Promise<RunningService> {
  const { port, stateFile } = options;
  const state = new State(stateFile);
  const control = new Control(state);
  const isMeant = ({ headers }: IncomingMessage) => headers.host === new URL(url).host;
  const server = createServer((request, response) => {
    if (isMeant(request)) answerRequest(service, request, response);
    else response.writeHead(403).end();
  });
  const sockets = new Set<Duplex>();
  server.on("upgrade", (request, socket, head) => {
    sockets.add(socket);
    socket.on("close", () => sockets.delete(socket));
    if (isMeant(request)) answerSocket(service, request, socket, head);
    else socket.destroy();
  });
  await new Promise<void>((resolve, reject) => server.once("error", reject).listen(port, "127.0.0.1", resolve));
  const url = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  const service = { url, state, temporaryState: new State(), control, appOrigin: options.appOrigin ?? url };
  return {
    url,
    control,
    async close() {
      const closed = new Promise((resolve) => server.close(resolve));
      server.closeAllConnections();
      for (const socket of sockets) socket.destroy();
      await closed;
      await state.close();
    },
  };
}
