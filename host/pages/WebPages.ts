import { createReadStream } from "node:fs";
import type { IncomingMessage, OutgoingHttpHeaders, ServerResponse } from "node:http";
import type { Duplex, Readable } from "node:stream";
import type { ServiceRole } from "../../src/foundation/startRecord";
import { ask } from "../ask";
import { forward, sendAnswer } from "../forward";
import { forwardSocket, refuseSocket } from "../forwardSocket";
import { headersWithout, originRules, requestHeaders } from "../headers";
import type { Settings } from "../settings";
import { frameCookie } from "./frameCookie";
import { framePolicy } from "./framePolicy";
import { insertFirst } from "./insertFirst";
import { openPath, type PageSites } from "./PageSites";

const bridgePath = "/_host/bridge.js";
const bridgeFile = new URL("./bridge.js", import.meta.url);

/** Shows the service's web pages in the app's frames, with the bridge to the app put in. */
export class WebPages {
  readonly #settings: Settings;
  readonly #sites: PageSites;

  constructor(settings: Settings, sites: PageSites) {
    this.#settings = settings;
    this.#sites = sites;
  }

  serve(request: IncomingMessage, response: ServerResponse, name: string): void {
    const path = request.url!;
    if (path.startsWith(openPath)) this.#open(response, name, path.slice(openPath.length));
    else if (path === bridgePath) {
      response.writeHead(200, { "content-type": "text/javascript", "cache-control": "no-cache" });
      createReadStream(bridgeFile).pipe(response);
    } else this.#forward(request, response, name);
  }

  serveSocket(request: IncomingMessage, socket: Duplex, head: Buffer, name: string): void {
    const page = this.#sites.read(name, request.headers.cookie);
    const to = page && this.#settings.services[page.site];
    if (to) forwardSocket(request, socket, head, { to, path: request.url!, cookie: page.cookie });
    else refuseSocket(socket, 403);
  }

  /** The address with the session is gone from the frame's history before the page itself begins. */
  #open(response: ServerResponse, name: string, sealed: string): void {
    const opened = this.#sites.open(name, sealed);
    if (opened) response.writeHead(303, { location: opened.location, "set-cookie": opened.cookies }).end();
    else response.writeHead(403).end();
  }

  #forward(request: IncomingMessage, response: ServerResponse, name: string): void {
    const page = this.#sites.read(name, request.headers.cookie);
    if (!page) {
      response.writeHead(403).end();
      return;
    }
    const to = this.#settings.services[page.site];
    const isDocument = /^(document|frame|iframe)$/.test(String(request.headers["sec-fetch-dest"]));
    const headers = requestHeaders(request.headers);
    if (page.cookie) headers.cookie = page.cookie;
    if (isDocument) headers["accept-encoding"] = "identity";
    const open = () => ask(to, { method: request.method, path: request.url, headers });
    forward(request, response, open, (answer) => {
      const headers = headersWithout(answer.headers, "set-cookie", "x-frame-options", ...originRules);
      // The page's host name is a secret between the browser and the host.
      headers["referrer-policy"] = "same-origin";
      const { "set-cookie": setCookies, location } = answer.headers;
      if (setCookies) headers["set-cookie"] = setCookies.map(frameCookie);
      if (location) headers.location = this.#within(page.site, location, to.origin + request.url);
      if (isDocument) this.#sendDocument(response, answer, headers, name);
      else sendAnswer(response, answer, headers);
    });
  }

  #sendDocument(response: ServerResponse, answer: IncomingMessage, headers: OutgoingHttpHeaders, name: string): void {
    const { appOrigin } = this.#settings;
    const policies = String(answer.headers["content-security-policy"] ?? "");
    headers["content-security-policy"] = framePolicy(policies, appOrigin, this.#sites.originOf(name) + bridgePath);
    let body: Readable = answer;
    if (/^text\/html\b/i.test(answer.headers["content-type"] ?? "")) {
      delete headers["content-length"];
      const nonce = /'nonce-([\w+/=-]+)'/.exec(policies)?.[1] ?? "";
      const bridge = `<script src="${bridgePath}" data-app="${appOrigin}" nonce="${nonce}"></script>`;
      body = answer.pipe(insertFirst(bridge));
    }
    sendAnswer(response, answer, headers, body);
  }

  /** A redirect within the site stays under the page's host name. */
  #within(site: ServiceRole, location: string, from: string): string {
    const url = URL.canParse(location, from) && new URL(location, from);
    return url && this.#sites.isOf(site, url) ? url.pathname + url.search + url.hash : location;
  }
}
