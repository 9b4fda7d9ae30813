import type { IncomingMessage, ServerResponse } from "node:http";
import { markIn, withMark, withoutMark } from "./frame/visitMark";
import { type NameCookies, readCookies } from "./siteCookies";

/** A request under a site's name here. */
export class NameRequest {
  readonly request: IncomingMessage;
  readonly response: ServerResponse;
  readonly name: string;
  /** Path and query, without the mark that only the host reads. */
  readonly path: string;
  readonly visit: string | undefined;
  readonly cookies: NameCookies;

  constructor(request: IncomingMessage, response: ServerResponse, name: string) {
    this.request = request;
    this.response = response;
    this.name = name;
    this.path = withoutMark(request.url!);
    this.visit = markIn(request.url!);
    this.cookies = readCookies(request.headers.cookie);
  }

  header(name: string): string {
    return String(this.request.headers[name] ?? "");
  }

  sendText(text: string): void {
    this.response.writeHead(200, { "content-type": "text/plain" }).end(text);
  }
}

/** Leads a frame to what the host keeps for it. */
export function visitAddress(origin: string, { pathname, search, hash }: URL, visit: string): string {
  return origin + withMark(pathname + search, visit) + hash;
}
