import type { IncomingMessage, ServerResponse } from "node:http";
import { setTimeout as wait } from "node:timers/promises";
import { FairMemory } from "../host/pages/FairMemory";
import { breakConnection } from "./breakConnection";
import type { Call, Calls, LocalService } from "./Call";
import { Refusal, refusalCode } from "./envelope";
import { type Fields, isFields } from "./fields";

interface Tables {
  /** The calls below "/api". */
  readonly api: Calls;
  /** All other addresses: the pages of the service's web host. */
  readonly web: Calls;
}

const readsItsBody = new WeakSet<Calls[string]>();

/** Lets a call read its own body from `call.request`, while it comes in. */
export function withRawBody(call: Calls[string]): Calls[string] {
  readsItsBody.add(call);
  return call;
}

/** Makes tables of calls into a server: it reads each request, does to it what tests wish, and sends the reply. */
export function answerFrom({ api, web }: Tables) {
  return async (service: LocalService, request: IncomingMessage, response: ServerResponse): Promise<void> => {
    const { seen, fault } = service.control.admit(request);
    const { method, path, query } = seen;
    const answer = findCall(request.url?.startsWith("/api/") ? api : web, method, path) ?? unknownCall;

    const gone = new AbortController();
    response.on("close", () => {
      if (response.writableFinished || response.errored) return;
      seen.clientLeftAt = Date.now();
      gone.abort();
    });

    try {
      const body = readsItsBody.has(answer) ? {} : await readBody(request);
      seen.body = body;
      if (fault.latency) await wait(fault.latency, undefined, { signal: gone.signal });
      if (fault.silence) return;
      if (fault.closed) {
        request.socket.destroy(); // a request that was read whole is no longer its connection's end
        return;
      }
      if (fault.status !== undefined || fault.body !== undefined) {
        send(response, fault.body ?? "", fault.status, fault.type);
        return;
      }
      const call: Call = {
        service,
        request,
        response,
        path,
        query: new URLSearchParams(query),
        body,
        clientGone: gone.signal,
        cutAfter: fault.cutAfter,
      };
      const reply = await answer(call);
      if (reply === undefined) return;
      if (fault.cutAfter === undefined) send(response, reply);
      else {
        response.write("{");
        breakConnection(response);
      }
    } catch (error) {
      if (gone.signal.aborted) return;
      if (request.errored) {
        response.destroy(); // else whoever sends what can't be kept, say on a full disk, would wait on
        return;
      }
      if (error instanceof Refusal && !response.headersSent) {
        seen.refusal = error.message;
        send(response, error.envelope);
        return;
      }
      console.error(error);
      if (response.headersSent) response.destroy();
      else send(response, "", 500);
    }
  };
}

/** "/files/7/cat.png" is found under its whole path, else under "/files/7/*", "/files/*" and so on. */
function findCall(calls: Calls, method: string, path: string): Calls[string] | undefined {
  const parts = path.split("/");
  const above = parts.map((_, index) => [...parts.slice(0, parts.length - 1 - index), "*"].join("/"));
  const name = method === "HEAD" ? "GET" : method;
  const found = [path, ...above].find((each) => `${name} ${each}` in calls);
  return calls[`${name} ${found}`] ?? calls["*"];
}

const unknownCall: Calls[string] = ({ request, response, path }) => {
  response.statusCode = 404;
  return { code: refusalCode.notFound, msg: `The local service doesn't know ${request.method} ${path}` };
};

function send(response: ServerResponse, body: unknown, status = response.statusCode, type?: string): void {
  const isText = typeof body === "string";
  response.writeHead(status, {
    "content-type": type ?? `${isText ? "text/html" : "application/json"}; charset=utf-8`,
    "cache-control": "no-store",
  });
  response.end(isText ? body : JSON.stringify(body));
}

/** In bytes. The app sends nothing near that. */
const longestBody = 2 ** 24;
/** Those that are being read, by who sends them. They could fill the memory of the host, whose process this is. */
const bodies = new FairMemory<true, IncomingMessage>(Infinity, 2 ** 28, (request) =>
  request.destroy(new Error("Too many bodies at once")),
);

async function readText(request: IncomingMessage): Promise<string> {
  const pieces: Buffer[] = [];
  let size = 0;
  try {
    for await (const piece of request) {
      size += piece.length;
      if (size > longestBody) request.destroy(new Error("The body is too long"));
      pieces.push(piece);
      bodies.set(String(request.headers["x-forwarded-for"]), request, true, size);
    }
  } finally {
    bodies.delete(request);
  }
  return Buffer.concat(pieces).toString();
}

/** The JSON or form of a POST; other bodies are left to the call. */
async function readBody(request: IncomingMessage): Promise<Fields> {
  if (request.method !== "POST") return {};
  const text = await readText(request);
  if (request.headers["content-type"]?.startsWith("application/x-www-form-urlencoded")) {
    return Object.fromEntries(new URLSearchParams(text));
  }
  try {
    const json = JSON.parse(text || "null");
    return isFields(json) ? json : {};
  } catch {
    throw new Refusal(refusalCode.badRequest, "The body is no JSON");
  }
}
