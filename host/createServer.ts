import { createServer as createHttpServer, type RequestListener, type Server } from "node:http";
import { createSecureServer } from "node:http2";
import type { Settings } from "./settings";

/** A server for HTTP/1.1, or for both versions when there is a certificate. */
export function createServer({ certificate }: Settings, answer: RequestListener): Server {
  const server = certificate
    ? // Node gives requests over HTTP/2 the same shape.
      (createSecureServer({ ...certificate, allowHTTP1: true }, answer as never) as unknown as Server)
    : createHttpServer(answer);
  // A large upload takes its time.
  server.requestTimeout = 0;
  // Longer than any pause in an answer. Else a body that never ends would hold its connection for ever.
  server.timeout = 660_000;
  server.on("connection", (socket) => socket.setNoDelay(true));
  return server;
}
