import { type IncomingMessage, STATUS_CODES } from "node:http";
import type { Duplex } from "node:stream";
import { setTimeout as wait } from "node:timers/promises";
import { type WebSocket, WebSocketServer } from "ws";
import type { LocalService } from "./Call";
import { Refusal, refusalCode } from "./envelope";
import { isFields } from "./fields";
import { playParts } from "./playParts";
import type { SocketCall, Sockets } from "./Sockets";

const closedFor = { refusal: 1008, failure: 1011 };
const server = new WebSocketServer({ noServer: true });

/** Makes a table of websockets into a server for them, which does to each what tests wish. */
export function answerSocketFrom(sockets: Sockets) {
  return async (service: LocalService, request: IncomingMessage, connection: Duplex, head: Buffer): Promise<void> => {
    const { seen, fault } = service.control.admit(request);
    const gone = new AbortController();
    connection.on("error", () => connection.destroy());
    connection.on("close", () => {
      seen.clientLeftAt = Date.now();
      gone.abort();
    });
    if (fault.latency) await wait(fault.latency);
    if (fault.silence) return;
    if (fault.closed || fault.status !== undefined) {
      endHandshake(connection, fault.status);
      return;
    }

    let socket: WebSocket | undefined;
    let linesLeft = fault.cutAfter ?? Number.POSITIVE_INFINITY;
    function fail(error: unknown): void {
      const isRefusal = error instanceof Refusal;
      if (isRefusal) seen.refusal = error.message;
      else console.error(error);
      if (!socket) endHandshake(connection, isRefusal ? error.code : 500);
      else if (isRefusal) socket.close(closedFor.refusal, error.message.slice(0, 40));
      else socket.close(closedFor.failure);
    }

    const call: SocketCall = {
      service,
      request,
      connection,
      head,
      path: seen.path,
      query: new URLSearchParams(seen.query),
      accept(hear) {
        server.handleUpgrade(request, connection, head, (accepted) => {
          socket = accepted;
        });
        if (!socket) throw new Refusal(refusalCode.badRequest, "This is no websocket's handshake");
        socket.on("error", () => {}); // "close" follows
        socket.on("message", async (data) => {
          try {
            await hear(readMessage(String(data)));
          } catch (error) {
            fail(error);
          }
        });
        return socket;
      },
      async play(answer, signal = gone.signal) {
        const send = (line: string) => {
          socket?.send(line);
          linesLeft -= 1;
        };
        await playParts(answer, { signal: AbortSignal.any([signal, gone.signal]), most: linesLeft, send });
        if (answer.ending === "cut" || linesLeft === 0) setImmediate(() => socket?.terminate());
      },
    };

    try {
      const answer = sockets[seen.path];
      if (!answer) throw new Refusal(refusalCode.notFound, `The local service has no websocket at ${seen.path}`);
      await answer(call);
    } catch (error) {
      fail(error);
    }
  };
}

function readMessage(text: string) {
  try {
    const message = JSON.parse(text);
    if (isFields(message)) return message;
  } catch {}
  throw new Refusal(refusalCode.badRequest, "The message is no JSON object");
}

/** Refuses a websocket with a status, or without a word. */
function endHandshake(connection: Duplex, status?: number): void {
  if (status === undefined) connection.destroy();
  else connection.end(`HTTP/1.1 ${status} ${STATUS_CODES[status]}\r\nConnection: close\r\nContent-Length: 0\r\n\r\n`);
}
