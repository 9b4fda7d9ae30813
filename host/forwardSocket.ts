/*
 * Carries a websocket's handshake on to the service and, once that is accepted, pipes the two raw
 * connections into each other. joinSockets listens for the outcome before it sends the request: an
 * upgrade joins the sockets, while a plain answer or an error goes to refuseSocket, which ends the
 * browser's side with a short HTTP reply.
 */
import { type ClientRequest, type IncomingMessage, type OutgoingHttpHeaders, STATUS_CODES } from "node:http";
import { type Duplex, pipeline } from "node:stream";
import { ask } from "./ask";
import { requestHeaders } from "./headers";
import type { Settings } from "./settings";

interface SocketTarget {
  readonly to: URL;
  readonly path: string;
  readonly cookie: string | undefined;
}

export const handshakeTime = 30_000;
export const upgrade = { connection: "Upgrade", upgrade: "websocket" };

/** Joins a browser's websocket with one of the service. Their bytes pass as they are, pings and close codes too. */
export function forwardSocket(
  request: IncomingMessage,
  socket: Duplex,
  head: Buffer,
  { to, path, cookie }: SocketTarget,
  settings: Settings,
): void {
  const headers: OutgoingHttpHeaders = { ...requestHeaders(request, settings), ...upgrade };
  if (cookie) headers.cookie = cookie;
  joinSockets(ask(to, { path, headers, agent: false, timeout: handshakeTime }), socket, head);
}

/** `asked` is the request for the other websocket. */
export function joinSockets(asked: ClientRequest, socket: Duplex, head: Buffer): void {
  socket.on("close", () => asked.destroy());
  asked.on("error", () => refuseSocket(socket, 502));
  asked.on("response", (answer) => {
    answer.resume();
    refuseSocket(socket, answer.statusCode!);
  });
  asked.on("upgrade", (answer, other, otherHead) => {
    // The time limit was meant for the handshake. A websocket may be quiet for longer than that.
    other.setTimeout(0);
    const lines = Object.entries(answer.headers)
      .filter(([name]) => name.startsWith("sec-websocket-"))
      .map(([name, value]) => `${name}: ${value}\r\n`);
    socket.write(
      `HTTP/1.1 101 Switching Protocols\r\nConnection: Upgrade\r\nUpgrade: websocket\r\n${lines.join("")}\r\n`,
    );
    // Bytes that came along with a handshake have already been read, so the pipeline wouldn't see
    // them. They have to go out before it starts.
    socket.write(otherHead);
    other.write(head);
    pipeline(other, socket, other, () => {});
  });
  asked.end();
}

export function refuseSocket(socket: Duplex, status: number): void {
  socket.end(`HTTP/1.1 ${status} ${STATUS_CODES[status]}\r\nConnection: close\r\nContent-Length: 0\r\n\r\n`, () =>
    socket.destroy(),
  );
}
