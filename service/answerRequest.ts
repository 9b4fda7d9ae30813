import type { IncomingMessage, ServerResponse } from "node:http";
import { text as readText } from "node:stream/consumers";
import { setTimeout as wait } from "node:timers/promises";
import { accountCalls } from "./account";
import { botCalls } from "./bots";
import { breakConnection } from "./breakConnection";
import type { Calls, LocalService } from "./Call";
import type { SeenRequest } from "./Control";
import { chatCalls } from "./chat";
import { configCalls } from "./config";
import { conversationCalls } from "./conversations";
import { deviceCalls } from "./device";
import { Refusal, refusalCode } from "./envelope";
import { type Fields, isFields } from "./fields";
import { fileCalls } from "./files";
import { pageCalls } from "./pages";
import { pictureCalls } from "./pictures";
import { workspaceCalls } from "./workspaces";

const apiCalls: Calls = {
  ...accountCalls,
  ...botCalls,
  ...chatCalls,
  ...configCalls,
  ...conversationCalls,
  ...deviceCalls,
  ...fileCalls,
  ...pictureCalls,
  ...workspaceCalls,
  "*": ({ request, response, path }) => {
    response.statusCode = 404;
    return { code: refusalCode.notFound, msg: `The local service doesn't know ${request.method} ${path}` };
  },
};

function findArea(pathname: string): { calls: Calls; path: string } {
  if (pathname.startsWith("/api/")) return { calls: apiCalls, path: pathname.slice("/api".length) };
  return { calls: pageCalls, path: pathname };
}

function findCall(calls: Calls, method: string, path: string) {
  const name = `${method === "HEAD" ? "GET" : method} ${path}`;
  return calls[name] ?? calls[name.replace(/(\/[^/]+\/).+/, "$1*")] ?? calls["*"];
}

export async function answerRequest(
  service: LocalService,
  request: IncomingMessage,
  response: ServerResponse,
): Promise<void> {
  const { method = "GET", url = "/", headers } = request;
  const [pathname = "/", query = ""] = url.split("?");
  const { calls, path } = findArea(pathname);
  const seen: SeenRequest = { method, path, query, headers, at: Date.now() };
  const fault = service.control.admit(seen);

  const gone = new AbortController();
  response.on("close", () => {
    if (response.writableFinished || response.errored) return;
    seen.clientLeftAt = Date.now();
    gone.abort();
  });

  try {
    const body = await readBody(request);
    seen.body = body;
    if (fault.latency) await wait(fault.latency, undefined, { signal: gone.signal });
    if (fault.silence) return;
    if (fault.status !== undefined || fault.body !== undefined) {
      send(response, fault.body ?? "", fault.status, fault.type);
      return;
    }
    const reply = await findCall(
      calls,
      method,
      path,
    )?.({
      service,
      request,
      response,
      path,
      query: new URLSearchParams(query),
      body,
      clientGone: gone.signal,
      cutAfter: fault.cutAfter,
    });
    if (reply === undefined) return;
    if (fault.cutAfter === undefined) send(response, reply);
    else {
      response.write("{");
      breakConnection(response);
    }
  } catch (error) {
    if (gone.signal.aborted || !request.complete) return;
    if (error instanceof Refusal && !response.headersSent) {
      send(response, error.envelope);
      return;
    }
    console.error(error);
    if (response.headersSent) response.destroy();
    else send(response, "", 500);
  }
}

function send(response: ServerResponse, body: unknown, status = response.statusCode, type?: string): void {
  const isText = typeof body === "string";
  response.writeHead(status, {
    "content-type": type ?? `${isText ? "text/html" : "application/json"}; charset=utf-8`,
    "cache-control": "no-store",
  });
  response.end(isText ? body : JSON.stringify(body));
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
