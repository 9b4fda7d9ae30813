import type { IncomingMessage, ServerResponse } from "node:http";
import { type NameCookies, readCookies } from "./siteCookies";

const visitPart = /[?&]_host=(\w+)$/;

/** A request under a site's name here. */
export class NameRequest {
  readonly request: IncomingMessage;
  readonly response: ServerResponse;
  readonly name: string;
  /** What follows the site, without what only the host reads. */
  readonly path: string;
  readonly visit: string | undefined;
  readonly cookies: NameCookies;

  constructor(request: IncomingMessage, response: ServerResponse, name: string) {
    this.request = request;
    this.response = response;
    this.name = name;
    this.path = request.url!.replace(visitPart, "");
    this.visit = visitPart.exec(request.url!)?.[1];
    this.cookies = readCookies(request.headers.cookie);
  }

  header(name: string): string {
    return String(this.request.headers[name] ?? "");
  }

  sendText(text: string): void {
    this.response.writeHead(200, { "content-type": "text/plain" }).end(text);
  }
}

/** Tells the host what it keeps for a frame. The bridge cleans the address before a script of the page sees it. */
export const withVisit = (path: string, visit: string) => `${path}${path.includes("?") ? "&" : "?"}_host=${visit}`;

export function visitAddress(origin: string, { pathname, search, hash }: URL, visit: string): string {
  return origin + withVisit(pathname + search, visit) + hash;
}
