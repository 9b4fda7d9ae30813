import { existsSync } from "node:fs";
import type { IncomingMessage, OutgoingHttpHeaders } from "node:http";
import { setTimeout as wait } from "node:timers/promises";
import { ForbiddenAddress } from "../askOutside";
import { askSiteForPage, endHeader, type PageRequest } from "./askSiteForPage";
import { endWith, letGo, packed, passOn, readableCodings } from "./bodies";
import { seenWithCors } from "./cors";
import { bodyOf } from "./followRedirects";
import { framesPolicy } from "./framePolicy";
import { heldBytes } from "./HeldBytes";
import { hostScript } from "./hostScripts";
import type { NameRequest } from "./NameRequest";
import type { PageServices } from "./PageServices";
import { addressAt, type PageSite, personOf } from "./PageSites";
import { digestIn } from "./scripts/digests";
import { cookieHeaders, writtenIn } from "./siteCookies";
import { browserHeaders, headersForPage, headersForSite } from "./siteHeaders";

/** How long a page's worker counts on being known, in ms. */
const knownTime = 10_000;

/** One request of a page that has been shown. */
interface Call {
  readonly site: PageSite;
  readonly asked: NameRequest;
  /** What follows the question mark. */
  readonly query: string;
  /** The page's real address, as far as the browser told it. */
  readonly page: URL;
  readonly referrer: URL | undefined;
  readonly signal: AbortSignal;
}

/** Answers what pages ask for after they have been shown: files and calls of their sites, and a few things of the host's. */
export class PageRequests {
  readonly #services: PageServices;

  /** Below "/_host/". */
  readonly #own: Readonly<Record<string, (call: Call) => Promise<void>>> = {
    favicon: (call) => this.#sendFavicon(call),
    form: (call) => this.#post(call),
    // When this answer breaks off, the worker learns that the process has ended. The next one knows no page.
    known: async ({ asked: { response }, signal }) => {
      response.writeHead(200, { "content-type": "text/plain", "cache-control": "no-store" }).write("known");
      await wait(knownTime, undefined, { signal });
      response.end();
    },
    name: async ({ site, asked, query }) => {
      const { sites } = this.#services;
      const embedded = sites.siteFor(new URL(decodeURIComponent(query)), site.owners, site);
      asked.sendText(sites.originOf(embedded));
    },
    written: async (call) => void call.asked.response.writeHead(204, this.#cookies(call)).end(),
  };

  constructor(services: PageServices) {
    this.#services = services;
  }

  async answer(site: PageSite, asked: NameRequest): Promise<void> {
    const [place = "", query = ""] = asked.path.split(/\?(.*)/s);
    const [, folder, name = ""] = /^\/_host\/(?:(frame|tools)\/)?(\w+)(?:\.js)?$/.exec(place) ?? [];
    if (folder) return this.#sendOwnScript(asked, `${folder}/${name}.ts`);

    const stopping = new AbortController();
    asked.response.on("close", () => asked.response.writableFinished || stopping.abort());
    // The browser knows the page by its name here.
    const told = asked.header("referer");
    const referrer = told ? addressAt(site, told.slice(new URL(told).origin.length)) : undefined;
    const page = referrer ?? addressAt(site, "/");
    this.#services.sites.keepCookies(site, writtenIn(asked.cookies), page, false);

    const call: Call = { site, asked, query, page, referrer, signal: stopping.signal };
    const own = Object.hasOwn(this.#own, name) && this.#own[name];
    await (own ? own(call) : this.#passOn(call, place));
  }

  /** Tools are imported, the bridge's scripts run. */
  async #sendOwnScript(asked: NameRequest, file: string): Promise<void> {
    const isThere = existsSync(new URL(file, import.meta.url));
    const { text } = isThere ? await hostScript(file, file.startsWith("tools") ? "esm" : "iife") : { text: "" };
    const { body, encoding } = await packed(Buffer.from(text), asked.header("accept-encoding"));
    const headers = { "content-type": "text/javascript", "cache-control": "max-age=3600" };
    asked.response.writeHead(200, { ...headers, ...(encoding && { "content-encoding": encoding }) }).end(body);
  }

  /** Most sites have none at the usual place, which the browser would report as an error. */
  async #sendFavicon({ site, asked, referrer, signal }: Call): Promise<void> {
    const url = addressAt(site, "/favicon.ico");
    const headers = browserHeaders(asked.request, this.#services.settings);
    const kind = { mode: "no-cors", credentials: "omit", destination: "image" };
    const icon = await this.#ask(site, { url, method: "GET", headers, ...kind, referrer, signal });
    if (icon) letGo(icon);
    asked.sendText(icon?.statusCode === 200 ? url.href : "");
  }

  /** The frame fetches the site's answer afterwards, and learns only then if there is none. */
  async #post({ site, asked, query, page }: Call): Promise<void> {
    if (site.rights === "read") throw new ForbiddenAddress(); // it would act for the user
    const { request } = asked;
    const { settings, visits } = this.#services;
    const headers = { ...browserHeaders(request, settings), "content-type": request.headers["content-type"] };
    const question = {
      method: "POST",
      headers,
      body: await bodyOf(request, heldBytes.of(personOf(site), asked.response)),
    };
    const { name: sender, owners, within } = site;
    const url = this.#realAddress(site, query);
    const visit = visits.begin({ ...question, url, owners, within, from: page, sender });
    await visit.found.catch(() => {});
    asked.sendText(visit.id);
  }

  /** The worker says how the page asked. A request that has passed no worker is for the page's own site. */
  async #passOn({ site, asked, query, referrer, signal }: Call, place: string): Promise<void> {
    const { request, response } = asked;
    const [, mode, credentials, destination] = /^\/_host\/ask\/([\w-]+)\/([\w-]+)\/(\w+)$/.exec(place) ?? [];
    // As in the page's worker: what elements show comes by its real address, for the page's policy to judge.
    if (mode && !/^(empty)?$/.test(asked.header("sec-fetch-dest"))) throw new ForbiddenAddress();
    // Without CORS a page could read any site's answers. Its worker alone has the key, and says how the browser asked.
    const isWorker = () => this.#services.sites.siteWith(asked.name, asked.header("x-host-key")) !== undefined;
    if (mode && mode !== "cors" && !isWorker()) throw new ForbiddenAddress();
    const url = mode ? this.#realAddress(site, query) : addressAt(site, asked.path);
    const isRead = destination === "script";
    const fetchMode = asked.header("sec-fetch-mode");
    // "object" elements show pages, too, and their requests pass no worker.
    const isShown = fetchMode === "navigate" && !site.rights;
    const answer = await this.#ask(site, {
      url,
      method: request.method!,
      headers: {
        ...headersForSite(request, this.#services.settings),
        ...(isRead && { "accept-encoding": readableCodings }),
      },
      body: await bodyOf(request, heldBytes.of(personOf(site), response)),
      mode: mode ?? (fetchMode || "same-origin"),
      credentials: asked.header("x-host-credentials") || (credentials ?? "include"),
      destination: (destination ?? asked.header("sec-fetch-dest")).replace("empty", ""),
      referrer,
      signal,
    });
    const cookies = this.#cookies({ site, asked, page: referrer ?? addressAt(site, "/") });
    if (!answer) {
      response.writeHead(204, cookies).end();
      return;
    }
    endWith(response, answer);
    const passed = headersForPage(answer.headers);
    const isForeign = mode === "cors" && url.origin !== site.origin;
    const exposed = answer.headers["access-control-expose-headers"];
    const end = answer.headers[endHeader];
    const headers = {
      ...(isForeign ? seenWithCors(passed, exposed) : passed),
      ...cookies,
      ...(end && { [endHeader]: end }),
      ...(isShown && { "content-security-policy": framesPolicy({ names: this.#services.settings.pagesOrigin }) }),
    };
    // With any other status browsers don't run a script.
    if (isRead && answer.statusCode! < 300) {
      const { body, coding } = await this.#services.scripts.file(answer, digestIn(url.href), site);
      const size = { "content-length": body.length, ...(coding && { "content-encoding": coding }) };
      response.writeHead(answer.statusCode!, { ...headers, ...size }).end(body);
    } else {
      response.writeHead(answer.statusCode!, headers);
      passOn(answer, response);
    }
  }

  #ask(site: PageSite, request: PageRequest): Promise<IncomingMessage | undefined> {
    const { settings, sites, styles } = this.#services;
    return styles.take(site, request) ?? askSiteForPage(settings, sites, site, request);
  }

  #cookies({ site, asked, page }: Pick<Call, "site" | "asked" | "page">): OutgoingHttpHeaders {
    return cookieHeaders(this.#services.sites.jarOf(site), asked.cookies, page.href);
  }

  /** Pages build addresses from the name that they have here, too. */
  #realAddress(site: PageSite, query: string): URL {
    const address = decodeURIComponent(query);
    const own = this.#services.sites.originOf(site);
    return address.startsWith(`${own}/`) ? addressAt(site, address.slice(own.length)) : new URL(address);
  }
}
