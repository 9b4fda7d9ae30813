import { createServer as createHttpServer, type RequestListener, type Server } from "node:http";
import { createSecureServer } from "node:http2";
import type { Settings } from "./settings";

/** One web page can set hundreds of large cookies for the names of all. Each must still load, to be rid of them. */
const maxHeaderSize = 2 ** 20;

/** A server for HTTP/1.1, or for both versions when there is a certificate. */
export function createServer({ certificate }: Settings, answer: RequestListener): Server {
  const options = { ...certificate, allowHTTP1: true, maxHeaderSize };
  const server = certificate
    ? // Node gives requests over HTTP/2 the same shape.
      (createSecureServer(options, answer as never) as unknown as Server)
    : createHttpServer({ maxHeaderSize }, answer);
  // A large upload takes its time.
  server.requestTimeout = 0;
  // Longer than any pause in an answer. Else a body that never ends would hold its connection for ever.
  server.timeout = 660_000;
  server.on("connection", (socket) => socket.setNoDelay(true));
  return server;
}
