import type { IncomingMessage, ServerResponse } from "node:http";
import type { Duplex } from "node:stream";
import { isWatchAddress } from "../../src/browser/videos/videoAddresses";
import { dialogPath } from "../../src/ui/web/dialogFrame";
import type { LeaveMessage, PageMessage } from "../../src/ui/web/frameMessages";
import { wayName } from "../../src/ui/web/workersHome";
import { cut } from "../forward";
import { refuseSocket } from "../forwardSocket";
import type { Settings } from "../settings";
import { endWith, letGo } from "./bodies";
import { withMark } from "./frame/visitMark";
import { letsEmbed } from "./framePolicy";
import { heldBytes } from "./HeldBytes";
import { hostScript } from "./hostScripts";
import { leadSocket } from "./leadSocket";
import { NameRequest, visitAddress } from "./NameRequest";
import { PageRequests } from "./PageRequests";
import type { PageServices } from "./PageServices";
import { addressAt, type PageSite, type PageSites, pagesAround, personOf } from "./PageSites";
import type { Proofs } from "./Proofs";
import { failureOf, OutsideAddress, PageRefusal } from "./pageErrors";
import { kindOf, ShownPages } from "./ShownPages";
import { writtenIn } from "./siteCookies";
import { browserHeaders } from "./siteHeaders";
import { scriptTag } from "./Tag";
import type { Found, Visit, Visits } from "./Visits";
import { watchPage } from "./watch/watchPage";

/** The host doesn't know the page, or not for this browser. The page's worker has the app mend that. */
class Unproven extends Error {}

/** The frame's way is over without a page: it was stopped, or the address is for another app. */
const hasEnded = ({ progress }: Visit) => progress.state === "stopped" || progress.state === "outside";

/** The frame stays where it was. */
const sendNothing = ({ response }: NameRequest) => void response.writeHead(204).end();

const redirect = ({ response }: NameRequest, location: string) => void response.writeHead(302, { location }).end();

/** Answers everything under the names of sites: frames on their way to a page, and what the page then asks for. */
export class WebPages {
  readonly #settings: Settings;
  readonly #sites: PageSites;
  readonly #visits: Visits;
  readonly #proofs: Proofs;
  readonly #pages: ShownPages;
  readonly #requests: PageRequests;

  constructor(services: PageServices) {
    const { settings, sites, visits, proofs } = services;
    this.#settings = settings;
    this.#sites = sites;
    this.#visits = visits;
    this.#proofs = proofs;
    this.#pages = new ShownPages(services);
    this.#requests = new PageRequests(services);
  }

  serve(request: IncomingMessage, response: ServerResponse, name: string): void {
    if (name === wayName) {
      this.#proofs.lead(request, response);
      return;
    }
    const asked = new NameRequest(request, response, name);
    // Without this one busy page would freeze the others.
    response.setHeader("origin-agent-cluster", "?1");
    void this.#answer(asked).catch((error) => {
      // The page's worker reads the header of a failure. Without a worker the browser takes only this redirect for one,
      // and doesn't ask again.
      const isAlone = /cors|same-origin/.test(asked.header("sec-fetch-mode")) && !asked.header("x-host-key");
      if (response.headersSent) cut(response);
      else if (isAlone) response.writeHead(302, { location: "data:," }).end();
      else response.writeHead(502, { "x-host-error": error instanceof Unproven ? "unproven" : "failed" }).end();
    });
  }

  serveSocket(request: IncomingMessage, socket: Duplex, head: Buffer, name: string): void {
    try {
      // Websockets know no CORS: the origin alone tells whose page asks.
      const site = this.#provenSite(name, request);
      const isOwn = site && site.rights !== "read" && request.headers.origin === this.#sites.originOf(site);
      if (isOwn) leadSocket(this.#settings, this.#sites, site, request, socket, head);
      else refuseSocket(socket, 403);
    } catch {
      refuseSocket(socket, 403);
    }
  }

  #siteOf(name: string, key: string): PageSite | undefined {
    return (key && this.#sites.siteWith(name, key)) || this.#sites.siteNamed(name);
  }

  #provenSite(name: string, request: IncomingMessage): PageSite | undefined {
    const site = this.#sites.siteNamed(name);
    return site && this.#proofs.isShown(site.owners, request) ? site : undefined;
  }

  async #answer(asked: NameRequest): Promise<void> {
    const { request, response, name, path } = asked;
    const destination = asked.header("sec-fetch-dest");
    if (destination === "document") {
      // A copied link, or a tab of its own: there is no app around it.
      const site = this.#sites.siteNamed(name);
      if (site) response.writeHead(303, { location: addressAt(site, path).href }).end();
      else response.writeHead(404).end();
    } else if (path === dialogPath) {
      // Pages can put something into it, and frames would load that without their worker.
      response.setHeader("content-security-policy", "frame-src 'none'; object-src 'none'");
      asked.sendText("");
    } else if (/^i?frame$/.test(destination) || asked.header("x-host-page")) await this.#showPage(asked);
    else if (destination === "serviceworker") await this.#sendWorker(asked);
    else {
      const site = this.#siteOf(name, asked.header("x-host-key"));
      if (asked.header("sec-fetch-site") !== "same-origin") response.writeHead(403).end();
      else if (site && this.#proofs.isShown(site.owners, request)) await this.#requests.answer(site, asked);
      else throw new Unproven();
    }
  }

  async #showPage(asked: NameRequest): Promise<void> {
    const known = this.#visits.find(asked.visit);
    if (known && !this.#proofs.isShown(known.owners, asked.request)) return this.#sendUnproven(asked, known);
    if (known && hasEnded(known)) return sendNothing(asked);
    const visit = known?.progress.state === "asked" ? known : this.#visitAgain(asked);
    if (!visit) return this.#sendInstead(asked, { type: "anew" });
    if (await this.#redirectFirst(asked, visit)) return;
    try {
      const found = await this.#find(asked, visit);
      if (found) await this.#sendFound(asked, visit, found);
    } catch (error) {
      if (asked.response.headersSent) throw error;
      await this.#sendFailure(asked, visit, error);
    }
  }

  /** Sends the frame for the proof, or has it wait for its worker. Returns whether it had to. */
  async #redirectFirst(asked: NameRequest, visit: Visit): Promise<boolean> {
    const address = withMark(asked.path, visit.id);
    if (this.#proofs.isCrowded(asked.request) && !visit.hadItsWay) {
      visit.hadItsWay = true;
      redirect(asked, this.#proofs.wayTo(this.#sites.originOf(asked) + address, visit.owners));
      return true;
    }
    // The site's name here gets a worker, at the first visit while the site still answers.
    if (visit.download || visit.workersFor.has(asked.name) || (await this.#hasWorker(asked))) return false;
    visit.workersFor.set(asked.name, address);
    await this.#sendScript(asked, "frame/waiting.ts", { visit: visit.id, address });
    return true;
  }

  /** What the site has answered, or undefined when the frame goes on to another address or stays where it was. */
  async #find(asked: NameRequest, visit: Visit): Promise<Found | undefined> {
    const found = await visit.found;
    const { site, url, answer } = found;
    if (site.name !== asked.name || (url.pathname + url.search !== asked.path && !visit.wasMoved)) {
      visit.wasMoved = true;
      redirect(asked, visitAddress(this.#sites.originOf(site), url, visit.id));
      return undefined;
    }
    const around = pagesAround(site).map(({ origin }) => origin);
    if (around.length && !letsEmbed(answer.headers, site.origin, around)) {
      letGo(answer);
      throw new PageRefusal();
    }
    if (answer.statusCode !== 204 && answer.statusCode !== 205) return found;
    // "No content" means that the person stays where they are.
    visit.progress = { state: "stopped" };
    letGo(answer);
    sendNothing(asked);
    return undefined;
  }

  async #sendFound(asked: NameRequest, visit: Visit, found: Found): Promise<void> {
    const { response } = asked;
    const { site, url, answer } = found;
    const kind = visit.download ? "download" : kindOf(answer);
    if (kind === "file" && !visit.wasFramed) {
      visit.wasFramed = true;
      return this.#pages.sendAround(asked, visit, found);
    }
    endWith(response, answer);
    visit.progress = { state: kind === "download" ? "download" : "shown" };
    if (kind !== "page") return this.#pages.sendFile(asked, visit, found);
    const isVideo = !site.within && answer.statusCode === 200 && isWatchAddress(url);
    const page = isVideo ? await watchPage(found, this.#settings, heldBytes.of(personOf(site), response)) : found;
    if (await this.#pages.sendPage(asked, visit, page)) return;
    await this.#sendFailure(asked, visit, new Error(`The site answers ${answer.statusCode} and no page.`));
  }

  /** Has the app ask anew, by way of the proof. If the frame has been there already, the browser keeps no cookies. */
  #sendUnproven(asked: NameRequest, { id, hadItsWay }: Visit): Promise<void> {
    const { path } = asked;
    if (!hadItsWay) return this.#sendInstead(asked, { type: "anew" });
    return this.#sendInstead(asked, { type: "failed", id, path, reason: "cookies" });
  }

  async #hasWorker(asked: NameRequest): Promise<boolean> {
    const { digest } = await hostScript("frame/page.worker.ts");
    return [asked.header("service-worker-navigation-preload"), asked.header("x-host-page")].includes(digest);
  }

  /** Pages reload by themselves. Any page can lead a frame here, so this one must have been here before. */
  #visitAgain(asked: NameRequest): Visit | undefined {
    const site = this.#provenSite(asked.name, asked.request);
    const isOwn = asked.header("sec-fetch-site") === "same-origin" && !asked.header("x-host-page");
    if (!site || !isOwn || asked.request.method !== "GET") return undefined;
    const { origin, owners, within } = site;
    const url = addressAt(site, asked.path);
    this.#sites.keepCookies(site, writtenIn(asked.cookies), url, false);
    const headers = browserHeaders(asked.request, this.#settings);
    return this.#visits.begin({ url, owners, within, only: origin, headers });
  }

  async #sendFailure(asked: NameRequest, visit: Visit, error: unknown): Promise<void> {
    const { path } = asked;
    if (visit.id === asked.visit && hasEnded(visit)) sendNothing(asked);
    else if (error instanceof OutsideAddress && /^https?:/.test(error.address)) {
      await this.#sendInstead(asked, { type: "leave", address: error.address, replace: true, path });
    } else {
      visit.progress = { state: "shown" };
      await this.#sendInstead(asked, { type: "failed", id: visit.id, path, reason: failureOf(error) });
    }
  }

  #sendInstead(asked: NameRequest, message: PageMessage | LeaveMessage): Promise<void> {
    const data = { app: this.#settings.appOrigin, message: JSON.stringify(message) };
    return this.#sendScript(asked, "frame/instead.ts", data);
  }

  async #sendScript({ response }: NameRequest, file: string, data: Readonly<Record<string, string>>): Promise<void> {
    const { text } = await hostScript(file);
    const { appOrigin, pagesOrigin } = this.#settings;
    response.writeHead(200, {
      "content-type": "text/html; charset=utf-8",
      "cache-control": "no-store",
      "content-security-policy": `default-src 'self' 'unsafe-inline'; frame-ancestors ${appOrigin} ${pagesOrigin}`,
    });
    response.end(`<!doctype html>${scriptTag(text, data)}`);
  }

  /**
   * Once for each frame that waits for it: browsers soon look for a newer one, and would begin anew with it. A worker of
   * the site's own is refused, since it would take this one's place.
   */
  async #sendWorker({ response, name, path, visit }: NameRequest): Promise<void> {
    const site = this.#sites.siteNamed(name);
    const waiting = this.#visits.find(visit)?.workersFor;
    const first = waiting?.get(name);
    if (path !== "/_host/worker.js" || !site || !first) {
      response.writeHead(403).end();
      return;
    }
    waiting!.set(name, "");
    const { text, digest } = await hostScript("frame/page.worker.ts");
    const facts = {
      key: this.#sites.keyOf(site),
      version: digest,
      first,
      domains: this.#sites.domainsOf(site),
    };
    const headers = { "content-type": "text/javascript", "cache-control": "no-store", "service-worker-allowed": "/" };
    response.writeHead(200, headers).end(`const site=${JSON.stringify(facts)};${text}`);
  }
}
