import type { ReactNode } from "react";
import { deepEquals } from "../../foundation/deepEquals";
import { logError } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import { loadArea } from "../../foundation/services";
import { loadCode } from "../../platform/loadCode";
import { onAbort } from "../../platform/onAbort";
import type { BackOrder, StoredPage } from "./BackOrder";
import { drawPage } from "./drawPage";
import type { Drawing } from "./drawStack";
import {
  type AnyRouteTable,
  type EntryRule,
  homePath,
  type MatchedPage,
  matchRoute,
  type PageRequest,
} from "./matchRoute";
import { answerWithoutCode } from "./openInNewVersion";
import { writeLocation } from "./query";
import type { PageArguments, PageChunk, Path, ResultOf, RouteTable } from "./routes";
import { type PageHandle, readOwnKept, StackEntry } from "./StackEntry";
import { StackMovement } from "./StackMovement";
import { sheet, slide } from "./transitions";

export interface PageChange {
  readonly event: "push" | "pop" | "replace";
  /** The page that came, or for "pop" the one that went. */
  readonly page: StackEntry;
  /** The page below it, or the one that it replaced. */
  readonly previous: StackEntry | undefined;
}

type PageHistory = Pick<BackOrder, "start" | "adopt" | "setPages" | "keep" | "onForward">;

interface LoadedPage extends MatchedPage {
  readonly chunk: PageChunk<object>;
}

/** How long `go` waits for a page's code, in ms. */
const patience = 10_000;

/**
 * The app's pages, the current one on top, and the sheets among them. What is covered stays as it is. Code outside of
 * React navigates too: `const voice = await pages.push("/select_voice")`.
 */
export class PageStack extends Notifier {
  readonly #history: PageHistory;
  readonly #observers = new Set<(change: PageChange) => void>();
  /** What was asked for and still loads. */
  readonly #opening = new Set<PageRequest>();
  #routes: AnyRouteTable = {};
  #entryRule: EntryRule = () => undefined;
  #entries: readonly StackEntry[] = [];
  readonly #movement = new StackMovement(() => this.notifyListenersSafely());
  #turn: Promise<unknown> = Promise.resolve();
  #overtaking = new AbortController();

  constructor(history: PageHistory) {
    super();
    this.#history = history;
  }

  /**
   * Opens the browser's address, and after a reload the pages below it too. Fails when their code can't be loaded. The
   * rule is asked for each page that isn't `open`: another location that it returns is opened instead.
   */
  start(routes: RouteTable, entryRule?: EntryRule): Promise<void> {
    this.#routes = routes as AnyRouteTable;
    if (entryRule) this.#entryRule = entryRule;
    this.#history.onForward = (page) => this.#push(requestAgain(page), "again");
    return this.#inTurn(async (overtaken) => {
      const stored = await this.#history.start();
      if (stored.length === 0) return;
      const chains = stored.map((page) => this.#match(requestAgain(page)));
      const same = chains.map((chain, index) => chain.findLast(({ location }) => location === stored[index]!.location));
      // A page that can't come back leaves those below it. One that leads elsewhere, as to the sign-in page, does so.
      const leadsHome = chains.at(-1)!.at(-1)!.path === homePath;
      if (stored.length > 1 && (same.at(-1) || (leadsHome && same.some(Boolean)))) {
        const loaded = await Promise.all(same.map((page) => page && this.#load(page)));
        if (overtaken.aborted) return;
        const entries = loaded.map((page) => page && this.#open(page));
        this.#history.adopt(entries);
        const open = entries.filter((entry) => entry !== undefined);
        this.#show(open);
        for (const [index, entry] of open.entries()) void open[index - 1]?.hear(entry);
      } else {
        await this.#showAlone(this.#loadAll(chains.at(-1)!), overtaken);
      }
    });
  }

  /** What the screen shows. A new object after each change. */
  get drawing(): Drawing {
    return this.#movement.drawing;
  }

  /** The topmost page, below any sheets. */
  get current(): StackEntry | undefined {
    return this.#entries.findLast((entry) => entry.location !== undefined);
  }

  /** The topmost page or sheet. */
  get top(): StackEntry | undefined {
    return this.#entries.at(-1);
  }

  /** Whether this page or sheet is open, covered or not. */
  holds(page: PageHandle): boolean {
    return this.#entries.some((entry) => entry === page);
  }

  /** A page was asked for, and its code isn't there yet. */
  get isOpening(): boolean {
    return this.#opening.size > 0;
  }

  /** Whether this version of the app has a page with this path that its address alone can open. */
  has(path: string): boolean {
    const route = this.#routes[path];
    return route !== undefined && (!route.restore || route.restore(undefined) !== undefined);
  }

  /** The text that addresses a page, for links and guards. */
  locationOf<P extends Path>(path: P, ...[parameters]: PageArguments<P>): string {
    return writeLocation(path, this.#routes[path]?.query ?? {}, parameters ?? {});
  }

  /** Opens a page above the current one and returns what it is closed with. */
  push<P extends Path>(path: P, ...args: PageArguments<P>): Promise<ResultOf<P> | undefined> {
    return this.#push(this.#requestOf(path, args)) as Promise<ResultOf<P>>;
  }

  /** As `push`, for a location that comes as text, such as a link's. */
  pushLocation(location: string): Promise<unknown> {
    return this.#push({ location });
  }

  /** Opens a page in place of the current one. */
  replace<P extends Path>(path: P, ...args: PageArguments<P>): Promise<ResultOf<P> | undefined> {
    return this.#push(this.#requestOf(path, args), "instead") as Promise<ResultOf<P>>;
  }

  /**
   * Closes all pages and opens this one, with its parents below. Those that are open already stay as they are, and
   * those that still load are dropped. Returns false when the page's code can't be had: then all stays as it was.
   */
  go<P extends Path>(path: P, ...args: PageArguments<P>): Promise<boolean> {
    return this.#go(this.#requestOf(path, args));
  }

  goLocation(location: string): Promise<boolean> {
    return this.#go({ location });
  }

  /** Closes the topmost page or sheet without asking it. */
  pop(result?: unknown): void {
    this.#entries.at(-1)?.close(result);
  }

  /** Closes what lies above the topmost page with this path that is the wanted one. Returns whether it is open. */
  popTo(path: Path, isWanted: (page: StackEntry) => boolean = () => true): boolean {
    const found = this.#entries.findLast((entry) => entry.path === path && isWanted(entry));
    this.#uncover(found);
    return found !== undefined;
  }

  /**
   * Goes back to this page where it is open with the same address, and opens it otherwise. Returns the same as `push`.
   */
  pushOrPopTo<P extends Path>(path: P, ...args: PageArguments<P>): Promise<ResultOf<P> | undefined> {
    const request = this.#requestOf(path, args);
    const open = this.#entries.findLast(({ location }) => location === request.location);
    this.#uncover(open);
    return (open ? open.result : this.#push(request)) as Promise<ResultOf<P>>;
  }

  /** "Back", as the phone's own: the topmost page or sheet may stay. */
  back(): void {
    this.#entries.at(-1)?.back();
  }

  /** Opens a sheet above all pages and returns what it is closed with. */
  openSheet(draw: (sheet: PageHandle) => ReactNode, transition = sheet): Promise<unknown> {
    const entry = new StackEntry(this.#place, transition, draw);
    this.#show([...this.#entries, entry]);
    return entry.result;
  }

  /** Hears each change of the current page. Sheets are none. */
  observe(observer: (change: PageChange) => void): () => void {
    this.#observers.add(observer);
    return () => this.#observers.delete(observer);
  }

  #requestOf<P extends Path>(path: P, args: PageArguments<P>): PageRequest {
    return { location: this.locationOf(path, ...args), parameters: args[0] as object | undefined };
  }

  async #push(request: PageRequest, way: "above" | "instead" | "again" = "above"): Promise<unknown> {
    for (const other of this.#opening) if (deepEquals(other, request)) return undefined; // the second tap of two
    this.#opening.add(request);
    this.notifyListenersSafely();
    const entry = await this.#inTurn(async (overtaken) => {
      const page = this.#match(request).at(-1)!;
      if (page.path === homePath) {
        if (way === "again") return undefined; // a page that can't come back leaves those that are open
        return this.#showAlone(this.#loadAll([page]), overtaken);
      }
      const opener = this.current;
      const loaded = await this.#load(page);
      if (overtaken.aborted || (opener && !this.#entries.includes(opener))) return undefined; // the user has left
      const below = way === "instead" && opener ? this.#entries.slice(0, this.#entries.indexOf(opener)) : this.#entries;
      const opened = this.#open(loaded);
      this.#show([...below, opened]);
      return opened;
    }).catch((error) => reportFailure(error, request));
    this.#opening.delete(request);
    this.notifyListenersSafely();
    return entry?.result;
  }

  async #go(request: PageRequest): Promise<boolean> {
    this.#overtaking.abort();
    this.#overtaking = new AbortController();
    this.#turn = Promise.resolve();
    this.#opening.clear();
    try {
      await this.#inTurn((overtaken) => this.#showAlone(withPatience(this.#loadAll(this.#match(request))), overtaken));
      return true;
    } catch (error) {
      await reportFailure(error, request);
      return false;
    }
  }

  async #showAlone(loading: Promise<LoadedPage[]>, overtaken: AbortSignal): Promise<StackEntry | undefined> {
    const loaded = await loading;
    if (overtaken.aborted) return undefined;
    const firstNew = loaded.findIndex((page, index) => !this.#entries[index]?.shows(page));
    const kept = this.#entries.slice(0, firstNew < 0 ? loaded.length : firstNew);
    this.#show([...kept, ...loaded.slice(kept.length).map((page) => this.#open(page))]);
    return this.#entries.at(-1);
  }

  /** Closes what lies above this entry. */
  #uncover(entry: StackEntry | undefined): void {
    if (entry) this.#show(this.#entries.slice(0, this.#entries.indexOf(entry) + 1));
  }

  /** An address that can't be opened leads home. */
  #match(request: PageRequest): MatchedPage[] {
    try {
      return matchRoute(this.#routes, this.#entryRule, request);
    } catch (error) {
      logError("Route", "onException", error);
      return matchRoute(this.#routes, this.#entryRule, { location: homePath });
    }
  }

  async #load(page: MatchedPage): Promise<LoadedPage> {
    const [chunk] = await Promise.all([loadCode(page.route.page), ...(page.route.areas ?? []).map(loadArea)]);
    return { ...page, chunk };
  }

  #loadAll(pages: readonly MatchedPage[]): Promise<LoadedPage[]> {
    return Promise.all(pages.map((page) => this.#load(page)));
  }

  #open(page: LoadedPage): StackEntry {
    const draw = (entry: StackEntry) => drawPage(page.chunk, page.parameters, entry);
    return new StackEntry(this.#place, page.route.transition ?? slide, draw, page);
  }

  /**
   * Pages come in the order in which they were asked for, whichever loads first. Those that `go` overtakes answer
   * nothing and must not open any more.
   */
  #inTurn<T>(open: (overtaken: AbortSignal) => Promise<T>): Promise<T | undefined> {
    const { signal } = this.#overtaking;
    const opened = this.#turn.then(() => (signal.aborted ? undefined : open(signal)));
    return new Promise((resolve, reject) => {
      const stop = onAbort(signal, () => resolve(undefined));
      // The signal can last for weeks, and so can the wait for the next turn: nothing of this one stays with them.
      this.#turn = opened.then(resolve, reject).then(stop);
    });
  }

  readonly #place = {
    remove: (entry: StackEntry, shown: boolean) => {
      const rest = this.#entries.filter((other) => other !== entry);
      if (rest.length === this.#entries.length) return;
      if (rest.some(({ location }) => location !== undefined)) this.#show(rest, shown);
      else if (entry.path !== homePath) this.#go({ location: homePath });
    },
    keptChanged: () => this.#history.keep(),
  };

  /** Makes these the open pages and sheets. `still` leaves out the movement. */
  #show(entries: readonly StackEntry[], still = false): void {
    const [before, pageBefore] = [this.#entries, this.current];
    this.#entries = entries;
    this.#movement.show(entries, before, still);
    for (const entry of before) if (!entries.includes(entry)) entry.answer(undefined);
    this.#history.setPages(entries);
    this.#tellPages(pageBefore, before);
  }

  #tellPages(previous: StackEntry | undefined, before: readonly StackEntry[]): void {
    const page = this.current;
    if (!page || page === previous) return;
    previous?.onTop.set(false);
    page.onTop.set(true);
    const event: PageChange["event"] =
      !previous || this.#entries.includes(previous) ? "push" : before.includes(page) ? "pop" : "replace";
    const change = event === "pop" ? { event, page: previous!, previous: page } : { event, page, previous };
    for (const observer of this.#observers) observer(change);
  }
}

const requestAgain = ({ location, kept }: StoredPage): PageRequest => ({ location, kept: readOwnKept(kept) });

function withPatience<T>(loading: Promise<T>): Promise<T> {
  const limit = new Promise<never>((_, reject) => {
    setTimeout(() => reject(new Error("The page's code did not come in time.")), patience);
  });
  return Promise.race([loading, limit]);
}

async function reportFailure(error: unknown, { location }: PageRequest): Promise<undefined> {
  logError("Route", "A page could not be loaded.", error);
  await answerWithoutCode(location);
}
