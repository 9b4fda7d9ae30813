import { Agent, type ClientRequest, type RequestOptions, request as requestHttp } from "node:http";
import { request as requestHttps, Agent as TlsAgent } from "node:https";
import { urlToHttpOptions } from "node:url";

const connectTime = 15_000;
/** A reply may think for ten minutes before its first word, and between two. */
const silenceTime = 600_000;
/** Shorter than services keep an idle connection, so that no request runs into one that is just closing. */
const idleTime = 4_000;

const agent = new Agent({ keepAlive: true, timeout: idleTime });
const tlsAgent = new TlsAgent({ keepAlive: true, timeout: idleTime });

export class NoAnswerInTime extends Error {}

/** Opens a request to another server. Nothing is ever sent twice. */
export function ask(to: URL, options: RequestOptions): ClientRequest {
  const secure = to.protocol === "https:";
  const request = (secure ? requestHttps : requestHttp)({
    ...urlToHttpOptions(to),
    agent: secure ? tlsAgent : agent,
    timeout: silenceTime,
    ...options,
  });
  request.on("timeout", () => request.destroy(new NoAnswerInTime()));
  request.on("socket", (socket) => {
    if (!socket.connecting) return;
    const timer = setTimeout(() => request.destroy(new NoAnswerInTime()), connectTime);
    socket.once(secure ? "secureConnect" : "connect", () => clearTimeout(timer));
    socket.once("close", () => clearTimeout(timer));
  });
  return request;
}
