import {
  Agent,
  type ClientRequest,
  type IncomingMessage,
  type RequestOptions,
  request as requestHttp,
} from "node:http";
import { request as requestHttps, Agent as TlsAgent } from "node:https";
import { urlToHttpOptions } from "node:url";
import { gatherCrumbs } from "./gatherCrumbs";

const connectTime = 15_000;
/** A reply may think for ten minutes before its first word, and again between two words. */
const silenceTime = 600_000;
/** Shorter than services keep an idle connection, so that no request runs into one that is just closing. */
const idleTime = 4_000;

const agent = new Agent({ keepAlive: true, timeout: idleTime });
const tlsAgent = new TlsAgent({ keepAlive: true, timeout: idleTime });

/** How many times a server may say that its answer is still to come. Some say nothing else, as fast as they can. */
const mostNotices = 100;

export class NoAnswerInTime extends Error {}

export interface AskOptions extends RequestOptions {
  /** How long an answer may take to begin, in ms, also when it arrives byte by byte. */
  readonly answerTime?: number | undefined;
  /** How long the whole exchange may take, in ms. */
  readonly wholeTime?: number;
}

/** Opens a request to another server. Nothing is ever sent twice. */
export function ask(to: URL, { answerTime, wholeTime, ...options }: AskOptions): ClientRequest {
  const secure = to.protocol === "https:";
  const request = (secure ? requestHttps : requestHttp)({
    ...urlToHttpOptions(to),
    agent: secure ? tlsAgent : agent,
    timeout: silenceTime,
    ...options,
  });
  // One that fails before anybody waits for its answer would end the process.
  request.on("error", () => {});
  const giveUp = () => request.destroy(new NoAnswerInTime());
  request.on("timeout", giveUp);
  request.on("response", gatherCrumbs);
  let notices = 0;
  request.on("information", () => {
    if (++notices > mostNotices) request.destroy(new Error("The server only says that it will answer"));
  });
  if (wholeTime) {
    const timer = setTimeout(giveUp, wholeTime);
    request.on("close", () => clearTimeout(timer));
  }
  if (answerTime) {
    request.on("finish", () => {
      const timer = setTimeout(giveUp, answerTime);
      request.on("response", () => clearTimeout(timer)).on("close", () => clearTimeout(timer));
    });
  }
  request.on("socket", (socket) => {
    if (!socket.connecting) return;
    const timer = setTimeout(giveUp, connectTime);
    socket.once(secure ? "secureConnect" : "connect", () => clearTimeout(timer));
    socket.once("close", () => clearTimeout(timer));
  });
  return request;
}

/** Always settles. When a server changes the protocol unasked, Node closes the request and tells nothing else. */
export function answerOf(request: ClientRequest): Promise<IncomingMessage> {
  return new Promise((resolve, reject) => {
    request.on("response", resolve).on("error", reject);
    request.on("close", () => reject(new Error("The server gave no answer")));
  });
}
