import type { ClientRequest, IncomingMessage, OutgoingHttpHeaders } from "node:http";
import { buffer } from "node:stream/consumers";
import { redirectAddress } from "../headers";
import { letGo } from "./bodies";

/** What a site is asked, at its first address and wherever that leads. */
export interface SiteQuestion {
  readonly method: string;
  readonly headers: OutgoingHttpHeaders;
  /** A small one can be sent again when a redirect wants that, a large one passes as it comes. */
  readonly body?: Buffer | IncomingMessage | undefined;
}

const mostKept = 2 ** 20;
const mostRedirects = 20;
const redirects = new Set([301, 302, 303, 307, 308]);

export async function bodyOf(request: IncomingMessage, hold: (size: number) => void): Promise<SiteQuestion["body"]> {
  if (/^(GET|HEAD)$/.test(request.method!)) return undefined;
  const length = Number(request.headers["content-length"] ?? Infinity);
  if (length > mostKept) return request;
  try {
    hold(length);
  } catch {
    return request; // passes as it comes, like a large one
  }
  return buffer(request);
}

export function sendBody(asked: ClientRequest, body: SiteQuestion["body"]): void {
  if (!body) asked.end();
  else if (Buffer.isBuffer(body)) {
    // Node leaves it out for DELETE and the like, and then the body would be read as the connection's next request.
    asked.setHeader("content-length", body.length);
    asked.end(body);
  } else {
    const { "content-length": length } = body.headers;
    if (length) asked.setHeader("content-length", length);
    else asked.setHeader("transfer-encoding", "chunked");
    body.pipe(asked);
  }
}

export async function followRedirects(
  start: URL,
  question: SiteQuestion,
  ask: (url: URL, question: SiteQuestion) => Promise<IncomingMessage>,
): Promise<{ url: URL; answer: IncomingMessage }> {
  let [url, asked] = [start, question];
  for (let turn = 0; turn <= mostRedirects; turn++) {
    const answer = await ask(url, asked);
    const { location } = answer.headers;
    const status = answer.statusCode!;
    if (!location || !redirects.has(status)) return { url, answer };
    letGo(answer);
    const next = redirectAddress(location, url);
    if (!next.hash) next.hash = url.hash;
    if (next.origin !== url.origin) {
      // A page's password for one site is no other site's business.
      const { authorization: _, ...headers } = asked.headers;
      asked = { ...asked, headers };
    }
    url = next;
    if (status === 303 || (status < 303 && asked.method === "POST")) {
      const { "content-type": _, ...headers } = asked.headers;
      asked = { method: asked.method === "HEAD" ? "HEAD" : "GET", headers };
    } else if (asked.body && !Buffer.isBuffer(asked.body)) throw new Error("The body is gone.");
  }
  throw new Error("Too many redirects");
}
