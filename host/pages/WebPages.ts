import { createReadStream } from "node:fs";
import type { IncomingMessage, OutgoingHttpHeaders, ServerResponse } from "node:http";
import type { Duplex, Readable } from "node:stream";
import { ask } from "../ask";
import { cut, forward, sendAnswer, sendHostError } from "../forward";
import { forwardSocket, refuseSocket } from "../forwardSocket";
import { headersWithout, originRules, requestHeaders } from "../headers";
import type { Settings } from "../settings";
import { frameCookie } from "./frameCookie";
import { framePolicy } from "./framePolicy";
import { insertFirst } from "./insertFirst";
import { openPath, type PageSites } from "./PageSites";

const ownPaths = "/_host/";
const bridgePath = `${ownPaths}bridge.js`;
const bridgeFile = new URL("./bridge.js", import.meta.url);
/** Longer than this nobody looks at an empty frame. */
const documentTime = 20_000;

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
    if (request.headers["sec-fetch-dest"] === "document" && !path.startsWith(ownPaths)) {
      // A tab of its own has neither the frame's cookies nor the app around it.
      response.writeHead(303, { location: this.#sites.publicOriginOf(name) + path }).end();
    } else if (path.startsWith(openPath)) this.#open(response, name, path.slice(openPath.length));
    else if (path === bridgePath) {
      response.writeHead(200, { "content-type": "text/javascript", "cache-control": "no-cache" });
      createReadStream(bridgeFile).pipe(response);
    } else this.#forward(request, response, name);
  }

  serveSocket(request: IncomingMessage, socket: Duplex, head: Buffer, name: string): void {
    const access = this.#sites.accessOf(name, request.headers.cookie);
    if (!access || access.rights === "read") {
      refuseSocket(socket, 403);
      return;
    }
    const to = this.#settings.services[this.#sites.siteIn(name)];
    forwardSocket(request, socket, head, { to, path: request.url!, cookie: access.cookie }, this.#settings);
  }

  /** The address with the session is gone from the frame's history before the page itself begins. */
  #open(response: ServerResponse, name: string, sealed: string): void {
    const opened = this.#sites.open(name, sealed);
    if (opened) response.writeHead(303, { location: opened.location, "set-cookie": opened.cookies }).end();
    else this.#sendFailure(response, 403);
  }

  #forward(request: IncomingMessage, response: ServerResponse, name: string): void {
    const path = request.url!;
    const access = this.#sites.accessOf(name, request.headers.cookie);
    const isDocument = /^i?frame$/.test(String(request.headers["sec-fetch-dest"]));
    const onlyReads = /^(GET|HEAD)$/.test(request.method!) && !path.startsWith("/api/");
    if (!access || (access.rights === "read" && !onlyReads)) {
      if (isDocument) this.#sendFailure(response, 403);
      else response.writeHead(403).end();
      return;
    }
    const to = this.#settings.services[this.#sites.siteIn(name)];
    const headers = requestHeaders(request, this.#settings);
    if (access.cookie) headers.cookie = access.cookie;
    if (isDocument) headers["accept-encoding"] = "identity";
    const timeout = isDocument ? { timeout: documentTime } : {};
    const open = () => ask(to, { method: request.method, path, headers, ...timeout });
    const sendBack = (answer: IncomingMessage) => {
      const headers = headersWithout(answer.headers, "set-cookie", "x-frame-options", ...originRules);
      // The page's host name is a secret between the browser and the host.
      headers["referrer-policy"] = "same-origin";
      const { "set-cookie": setCookies, location } = answer.headers;
      if (setCookies) headers["set-cookie"] = setCookies.map(frameCookie);
      if (location) headers.location = this.#within(name, location, to.origin + path);
      if (isDocument) this.#sendDocument(response, answer, headers, name);
      else sendAnswer(response, answer, headers);
    };
    void forward(
      request,
      response,
      open,
      sendBack,
      isDocument ? () => this.#sendFailure(response, 502) : sendHostError,
    );
  }

  #sendDocument(response: ServerResponse, answer: IncomingMessage, headers: OutgoingHttpHeaders, name: string): void {
    const { appOrigin } = this.#settings;
    const policies = String(answer.headers["content-security-policy"] ?? "");
    headers["content-security-policy"] = framePolicy(policies, appOrigin, this.#sites.originOf(name) + bridgePath);
    let body: Readable = answer;
    if (/^text\/html\b/i.test(answer.headers["content-type"] ?? "")) {
      delete headers["content-length"];
      const nonce = /'nonce-([\w+/=-]+)'/.exec(policies)?.[1] ?? "";
      body = answer.pipe(insertFirst(this.#bridge(`nonce="${nonce}"`)));
    }
    sendAnswer(response, answer, headers, body);
  }

  #bridge(attributes: string): string {
    return `<script src="${bridgePath}" data-app="${this.#settings.appOrigin}" ${attributes}></script>`;
  }

  /** A frame keeps to itself that its page didn't come, so the bridge tells the app. */
  #sendFailure(response: ServerResponse, status: number): void {
    if (response.headersSent) {
      cut(response);
      return;
    }
    response.writeHead(status, {
      "content-type": "text/html",
      "content-security-policy": `default-src 'self'; frame-ancestors ${this.#settings.appOrigin}`,
    });
    response.end(`<!doctype html>${this.#bridge("data-failed")}`);
  }

  /** A redirect within the site stays under the page's host name. */
  #within(name: string, location: string, from: string): string {
    const url = URL.canParse(location, from) && new URL(location, from);
    return url && this.#sites.isOf(this.#sites.siteIn(name), url) ? url.pathname + url.search + url.hash : location;
  }
}
