import { randomBytes } from "node:crypto";
import type { IncomingMessage, OutgoingHttpHeaders } from "node:http";
import type { PageProgress } from "../../src/ui/web/frameMessages";
import { mostFiles } from "../FairRoom";
import type { Settings } from "../settings";
import { answerFrom } from "./askSite";
import { readableCodings } from "./bodies";
import { FairMemory } from "./FairMemory";
import { followRedirects, type SiteQuestion } from "./followRedirects";
import { type Owners, shareOf } from "./owners";
import type { PageSite, PageSites } from "./PageSites";
import { OutsideAddress } from "./pageErrors";
import { cookiesFor, isSameSite, referrerFor, relationOf } from "./siteCookies";

/** What a site has answered, at the end of all redirects. */
export interface Found {
  readonly site: PageSite;
  readonly url: URL;
  readonly answer: IncomingMessage;
  /** An origin whose frames the page may have under their real address. */
  readonly player?: string;
}

interface VisitQuestion extends Partial<SiteQuestion> {
  readonly url: URL;
  readonly owners: Owners;
  readonly within?: PageSite | undefined;
  /** The page that leads there. Absent when a person asks, or the app for one. */
  readonly from?: URL | undefined;
  /** The name of the page that has posted a form there. */
  readonly sender?: string | undefined;
  readonly headers: OutgoingHttpHeaders;
  /** The frame may come to no other origin. */
  readonly only?: string | undefined;
  /** A `PagePlace` as JSON. */
  readonly restore?: string | undefined;
  /** The name under which the file is to be saved. */
  readonly download?: string | undefined;
}

export interface Visit extends Pick<VisitQuestion, "from" | "sender" | "restore" | "download" | "owners"> {
  readonly id: string;
  readonly found: Promise<Found>;
  readonly stopping: AbortController;
  /** The frame was sent for the proof. */
  hadItsWay: boolean;
  /** It was sent on to the address at which the site has answered. */
  wasMoved: boolean;
  /** It has a page of the host's, which shows the site's file in a frame within. */
  wasFramed: boolean;
  /** The names under which it had to wait for a worker, each with the page's address until the worker has been sent. */
  readonly workersFor: Map<string, string>;
  progress: PageProgress;
}

/** A page can ask on and on, and each answer holds a connection. */
const mostOfShare = 200;
/** In bytes, with what the site has sent before the frame comes for it. */
const mostOfAll = 500 * 2 ** 20;
/** Each holds a connection to its site, too, and all together no more than a fifth of those that the process may have. */
const visitSize = Math.max(2 ** 16, mostOfAll / (mostFiles() / 5));
const silenceTime = 3_600_000;
const longestWait = 60_000;
/** Longer than this nobody looks at an empty frame. */
const documentTime = 30_000;

/**
 * What the host has asked of sites for frames, kept until the frames come for it. So a form is posted once, a one-time
 * link is used once while a waiting page gets its worker, and the site answers while the frame is still on its way.
 */
export class Visits {
  readonly #settings: Settings;
  readonly #sites: PageSites;
  readonly #kept = new FairMemory<Visit>(mostOfShare, mostOfAll, (_, visit) => giveUp(visit));

  constructor(settings: Settings, sites: PageSites) {
    this.#settings = settings;
    this.#sites = sites;
  }

  begin(question: VisitQuestion): Visit {
    const { owners, from, sender, restore, download, url, body } = question;
    const stopping = new AbortController();
    const found = this.#ask(question, stopping.signal);
    const id = randomBytes(16).toString("hex");
    const visit: Visit = {
      id,
      owners,
      from,
      sender,
      restore,
      download,
      found,
      stopping,
      hadItsWay: false,
      wasMoved: false,
      wasFramed: false,
      workersFor: new Map(),
      progress: { state: "asked" },
    };
    found.catch((error) => {
      if (error instanceof OutsideAddress) visit.progress = { state: "outside", address: error.address };
    });
    const told = url.href.length + (from?.href.length ?? 0) + (restore?.length ?? 0);
    const posted = Buffer.isBuffer(body) ? body.length : 0;
    this.#kept.set(shareOf(owners.session), id, visit, visitSize + told + posted);
    // A large form takes its time.
    const forgetLater = () => this.#forgetLater(id);
    found.then(forgetLater, forgetLater);
    return visit;
  }

  /** The timer holds only the id, so that a visit which has to make room earlier leaves the memory at once. */
  #forgetLater(id: string): void {
    const forget = () => {
      this.stop(id);
      this.#kept.delete(id);
    };
    setTimeout(forget, longestWait).unref();
  }

  find(id: string | undefined): Visit | undefined {
    return this.#kept.get(id ?? "");
  }

  stop(id: string): void {
    const visit = this.#kept.get(id);
    if (visit) giveUp(visit);
  }

  async #ask({ owners, within, from, only, ...question }: VisitQuestion, signal: AbortSignal): Promise<Found> {
    const sites = this.#sites;
    const start = sites.publicAddress(question.url);
    const ask = async (at: URL, { method, headers, body }: SiteQuestion) => {
      const url = sites.publicAddress(at);
      if (!/^https?:$/.test(url.protocol) || (only && url.origin !== only)) throw new OutsideAddress(url.href);
      const site = sites.siteFor(url, owners, within);
      const posted = method === "POST";
      const referrer = referrerFor(url, from);
      // A person means the site of the address, not where that one leads.
      const leader = from ?? (isSameSite(url, start) ? undefined : start);
      const sent: OutgoingHttpHeaders = {
        ...headers,
        accept: "text/html,application/xhtml+xml,application/xml;q=0.9,image/avif,image/webp,*/*;q=0.8",
        "accept-encoding": readableCodings,
        "upgrade-insecure-requests": "1",
        "sec-fetch-dest": within ? "iframe" : "document",
        "sec-fetch-mode": "navigate",
        "sec-fetch-site": leader ? relationOf(leader, url) : "none",
        "sec-fetch-user": "?1",
        cookie: cookiesFor(sites.jarOf(site), url, leader, posted || within ? "none" : "lax"),
        ...(referrer && { referer: referrer }),
        ...(posted && { origin: from?.origin ?? "null" }),
      };
      const patience = { timeout: documentTime, answerTime: documentTime };
      const options = { isOwn: !!site.rights, method, headers: sent, body, signal, ...patience };
      const answer = await answerFrom(this.#settings, url, options);
      // From here on the frame sets the pace.
      answer.socket.setTimeout(silenceTime);
      sites.keepCookies(site, answer.headers["set-cookie"], url, true);
      return answer;
    };
    const { answer, url: end } = await followRedirects(question.url, { method: "GET", ...question }, ask);
    const url = sites.publicAddress(end);
    return { site: sites.siteFor(url, owners, within), url, answer };
  }
}

/** The frame stays where it was, unless its page has come. */
function giveUp(visit: Visit): void {
  if (visit.progress.state !== "asked") return;
  visit.progress = { state: "stopped" };
  visit.stopping.abort();
}
