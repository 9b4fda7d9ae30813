import type { IncomingMessage, OutgoingHttpHeaders } from "node:http";
import type { Duplex } from "node:stream";
import { type WebSocket, WebSocketServer } from "ws";
import { ask } from "./ask";
import { refuseSocket } from "./forwardSocket";
import { headersWithout, requestHeaders } from "./headers";
import type { Settings } from "./settings";
import type { socketTarget } from "./socketTarget";
import { throughProxy } from "./throughProxy";

/** The call that gets what somebody says while they speak. */
export const soundPath = "/api/audio_translate/create_stream_task";

/** A page can set no headers on a websocket, so these stand in its query. */
const headerName =
  /^(language|target_language|encoding|sample_rate_hertz|task_uid|x-client-(type|version|locale|id)|x-time-zone|x-product-name|x-developer-proxy)$/i;
const headerValue = /^[\x20-\x7e]{0,200}$/;

/**
 * Pages send larger pieces, except for the last one. Thousands of short ones would hold up everybody else. In bytes.
 */
const shortestPiece = 256;
const mostShort = 100;

const sockets = new WebSocketServer({ noServer: true, maxPayload: 2 ** 16 });

/**
 * Makes a chunked POST out of a page's websocket, since no browser sends a body over HTTP/1.1 while it grows. Binary
 * messages are the body, a text is its end. The page gets the answer's status and type as JSON and then its body. The
 * socket closes with 1000 only if that was whole.
 */
export function forwardSound(
  request: IncomingMessage,
  socket: Duplex,
  head: Buffer,
  { to, path, cookie }: ReturnType<typeof socketTarget>,
  settings: Settings,
): void {
  const { pathname, searchParams } = new URL(path, to);
  const named = [...searchParams];
  const { "x-developer-proxy": proxy, ...told } = Object.fromEntries(named);
  const isClear = named.every(([name, value]) => headerName.test(name) && headerValue.test(value));
  if (!isClear || (proxy && !URL.canParse(`http://${proxy}`))) {
    refuseSocket(socket, 400);
    return;
  }
  const handshake = Object.keys(request.headers).filter((name) => name.startsWith("sec-"));
  const headers: OutgoingHttpHeaders = {
    // A length beside the pieces would let the service take some of them for its next request.
    ...headersWithout(requestHeaders(request, settings) as IncomingMessage["headers"], "content-length", ...handshake),
    ...told,
    "content-type": "application/octet-stream",
    "transfer-encoding": "chunked",
  };
  if (cookie) headers.cookie = cookie;
  const through = settings.debugBuild && proxy ? throughProxy(proxy, to) : {};
  sockets.handleUpgrade(request, socket, head, (page) =>
    sendSound(page, ask(to, { method: "POST", path: pathname, headers, ...through })),
  );
}

function sendSound(page: WebSocket, asked: ReturnType<typeof ask>): void {
  asked.flushHeaders();
  asked.on("drain", () => page.resume());
  asked.on("error", () => {
    page.resume(); // else it wouldn't hear that it was closed
    page.close(1011);
  });
  asked.on("response", (answer) => {
    page.send(JSON.stringify({ status: answer.statusCode, type: answer.headers["content-type"] }));
    answer.on("data", (piece) => {
      answer.pause();
      page.send(piece, () => answer.resume());
    });
    answer.on("error", () => {}); // "close" tells it too
    answer.on("close", () => page.close(answer.complete ? 1000 : 1011));
  });
  let short = 0;
  page.on("message", (sound: Buffer, isBinary) => {
    if (sound.length < shortestPiece && ++short > mostShort) page.terminate();
    if (asked.writableEnded || page.readyState !== page.OPEN) return;
    if (isBinary) {
      // A slow service holds the page back, or the host would have to keep an hour of sound.
      if (!asked.write(sound)) page.pause();
      return;
    }
    page.resume(); // a request that has ended tells no "drain"
    asked.end();
  });
  page.on("error", () => {}); // a broken message would end the host; "close" follows anyway
  // Without its end it is half a sentence, which mustn't be translated as a whole one.
  page.on("close", () => asked.destroy());
}
