import {
  createServer as createHttpServer,
  type IncomingMessage,
  type RequestListener,
  type Server,
  type ServerResponse,
} from "node:http";
import { createSecureServer } from "node:http2";
import type { Socket } from "node:net";
import type { Server as TlsServer } from "node:tls";
import { hasLeft } from "./forward";
import { gatherCrumbs } from "./gatherCrumbs";
import { heldHeaders } from "./HeldHeaders";
import { areShort, callerAddress } from "./headers";
import type { Settings } from "./settings";

/**
 * One web page can set hundreds of large cookies for the names of all. The others must still load, so that these
 * cookies can be removed. HTTP/2 has a lower limit of its own, so web pages do without it.
 */
const maxHeaderSize = 2 ** 20;
/** Node leaves out all further headers. If one of those announced a body, the body would pass for the next request. */
const maxHeadersCount = 1000;
/** How many requests a browser may have open at once over HTTP/2. It keeps the others back. */
const mostStreams = 200;
/**
 * How many requests may wait on a connection for the answer before them. No browser sends any ahead, and each takes
 * memory.
 */
const mostAhead = 10;
/** How soon a renewed certificate is shown, in ms. They are renewed weeks before they end. */
const renewalTime = 60 * 60_000;

/** A server for HTTP/1.1, or for both versions when there is a certificate. */
export function createServer(settings: Settings, answer: RequestListener): Server {
  const { certificate, pagesOrigin } = settings;
  const pageNames = new URL(pagesOrigin).hostname.slice(1);
  const options = {
    ...certificate?.(),
    allowHTTP1: true,
    settings: { maxConcurrentStreams: mostStreams },
    // A fault here, or a protocol that the other side hasn't named, ends the process in some versions of Node.
    ALPNCallback: ({ servername, protocols }: { servername: string | false; protocols: string[] }) => {
      const isForPages = String(servername).endsWith(pageNames); // false at the machine's address
      return protocols.find((protocol) => protocol === "http/1.1" || (protocol === "h2" && !isForPages));
    },
  };
  const answerReadable: RequestListener = (request, response) => {
    gatherCrumbs(request);
    heldHeaders.hold(callerAddress(request, settings), request, response);
    inTurn(request, response, () => {
      if (isReadable(request)) answer(request, response);
      else response.writeHead(431).end();
    });
  };
  const server = certificate
    ? // Node gives requests over HTTP/2 the same shape.
      (createSecureServer(options, answerReadable as never) as unknown as Server)
    : createHttpServer({ requireHostHeader: false }, answerReadable);
  // What Node refuses by itself comes past all limits, and its headers stay while the answer before it is open.
  server.on("checkExpectation", (request, response) => server.emit("request", request, response));
  server.on("checkContinue", (request, response) => {
    try {
      response.writeContinue();
    } catch {
      return; // over HTTP/2 whoever asks can have left already, and in Node's own hands that would end the process
    }
    server.emit("request", request, response);
  });
  if (certificate) followCertificate(server as unknown as TlsServer, certificate);
  // Headers stay in memory until the last one has come, and strangers could send them for ever.
  Object.assign(server, { maxHeaderSize, maxHeadersCount, headersTimeout: 20_000, connectionsCheckingInterval: 5000 });
  // A large upload takes its time.
  server.requestTimeout = 0;
  // Longer than any pause in an answer. Without it a body that never ends would hold its connection for ever.
  server.timeout = 660_000;
  // Whoever is between browsers and the host keeps its connections, and a request on one that just closes is lost.
  server.keepAliveTimeout = 0;
  server.on("connection", (socket) => socket.setNoDelay(true));
  return server;
}

function followCertificate(server: TlsServer, read: NonNullable<Settings["certificate"]>): void {
  const timer = setInterval(() => {
    try {
      server.setSecureContext(read());
    } catch (error) {
      console.error("The certificate can't be read again. The former one stays.", error);
    }
  }, renewalTime);
  server.once("close", () => clearInterval(timer));
}

/** The requests that wait for the answer which is under way on their connection. */
const waiting = new WeakMap<Socket, (() => void)[]>();

/**
 * Begins a connection's requests one at a time. When the connection closes, Node tells only the answer whose turn it
 * is. The others hear it here, or what belongs to them would stay in memory for ever.
 */
function inTurn({ httpVersionMajor, socket }: IncomingMessage, response: ServerResponse, begin: () => void): void {
  if (httpVersionMajor > 1) {
    // Some are taken back at once. Node hasn't read that yet, and thousands of them would hold up everybody else.
    setImmediate(() => hasLeft(response) || begin());
    return;
  }
  response.once("close", () => {
    const next = waiting.get(socket)?.shift();
    if (next) next();
    else waiting.delete(socket);
  });
  const others = waiting.get(socket);
  if (!others) {
    waiting.set(socket, []);
    begin();
  } else if (others.push(() => (socket.writable ? begin() : response.emit("close"))) > mostAhead) socket.destroy();
}

/**
 * Whether all headers are there, and none takes long to read. Requests for websockets come past `answerReadable`, so
 * their listener asks by itself.
 */
export function isReadable({ headers, rawHeaders }: IncomingMessage): boolean {
  return rawHeaders.length < 2 * maxHeadersCount && areShort(headers);
}
