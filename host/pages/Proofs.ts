import { randomBytes } from "node:crypto";
import type { IncomingMessage, ServerResponse } from "node:http";
import { wayName, workersHomePath } from "../../src/ui/web/workersHome";
import type { Settings } from "../settings";
import { FairMemory } from "./FairMemory";
import { isNobody, type Owners, shareOf } from "./owners";
import type { Seal } from "./Seal";
import { namesIn, valuesOf } from "./siteCookies";

/** Browsers that know this beginning let no script write such a cookie. */
const proofCookie = "__Http-proof";
const lifetime = 400 * 24 * 60 * 60;
/** A frame sets out at once. In ms. */
const longestWay = 60_000;
const mostWays = 100;
/** In characters, with the addresses, which can be long. */
const mostOfAll = 50_000_000;
const waySize = 1000;

interface Way {
  readonly owners: Owners;
  /** Absent for a frame that only fetches the proof. */
  readonly to?: string | undefined;
  readonly until: number;
  readonly isCleared: boolean;
}

/**
 * What a page can know opens nothing: its name, its addresses, what its worker is told. All of it counts only together
 * with the proof that this is the browser for which it was made. That is a cookie for all names, which no script can read.
 * A frame fetches it on its way through a name of the host's own.
 */
export class Proofs {
  readonly #settings: Settings;
  readonly #seal: Seal;
  readonly #ways = new FairMemory<Way>(mostWays, mostOfAll);

  constructor(settings: Settings, seal: Seal) {
    this.#settings = settings;
    this.#seal = seal;
  }

  /** Without an account the browser alone counts, since the network address can change. */
  #of({ browser, session }: Owners): string {
    return this.#seal.sign(`proof ${browser} ${isNobody(session) ? "" : shareOf(session)}`);
  }

  /** A page can plant more cookies of this name, and the browser may send them first. It can't know the right value. */
  isShown(owners: Owners, { headers }: IncomingMessage): boolean {
    return valuesOf(headers.cookie, proofCookie).includes(this.#of(owners));
  }

  /** Goes with every page, too: where room is short, browsers drop those cookies first that they got long ago. */
  cookieFor(owners: Owners): string {
    const domain = new URL(this.#settings.pagesOrigin).hostname.slice(2);
    const kind = `Domain=${domain}; Path=/; Max-Age=${lifetime}; Secure; HttpOnly; SameSite=None; Partitioned`;
    return `${proofCookie}=${this.#of(owners)}; ${kind}`;
  }

  /** Tells the app whether a browser that has had one proof needs another. */
  markOf(owners: Owners): string {
    return this.#seal.sign(`mark ${this.#of(owners)}`).slice(0, 8);
  }

  /** Other sites' pages can set large cookies for all names, which would come along with every request. */
  isCrowded({ headers }: IncomingMessage): boolean {
    const names = namesIn(headers.cookie).filter((name) => !name.startsWith("__Host-"));
    return this.#settings.foreignPages && (names.length > 1 || (names[0] ?? proofCookie) !== proofCookie);
  }

  /**
   * An address that gives the proof to the first browser that opens it. So only the app gets one, for a frame of its
   * own: a page can learn where the frames within it are led.
   */
  wayTo(to: string | undefined, owners: Owners, isCleared = false): string {
    const id = randomBytes(16).toString("hex");
    const way = { owners, to, until: performance.now() + longestWay, isCleared };
    this.#ways.set(shareOf(owners.session), id, way, waySize + (to?.length ?? 0));
    return `${this.#settings.pagesOrigin.replace("*", wayName)}/${id}`;
  }

  lead(request: IncomingMessage, response: ServerResponse): void {
    const id = request.url!.slice(1);
    const way = this.#ways.get(id);
    this.#ways.delete(id);
    response.setHeader("cache-control", "no-store");
    if (request.url === workersHomePath) response.writeHead(200, { "content-type": "text/html" }).end();
    else if (!way || way.until < performance.now()) response.writeHead(404).end();
    else if (this.isCrowded(request) && !way.isCleared) {
      // First the cookies go, then the proof comes: in the same answer it would go with them.
      const location = this.wayTo(way.to, way.owners, true);
      response.writeHead(302, { location, "clear-site-data": '"cookies"' }).end();
    } else {
      response.setHeader("set-cookie", this.cookieFor(way.owners));
      if (way.to) response.writeHead(302, { location: way.to }).end();
      else response.writeHead(200, { "content-type": "text/html" }).end();
    }
  }
}
