import { createElement, type ReactNode } from "react";
import { logError } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import { loadArea, services } from "../../foundation/services";
import { networkErrorText } from "../../l10n/texts";
import type { BackOrder } from "./BackOrder";
import { type Drawing, drawEntries, emptyDrawing } from "./drawStack";
import { type AnyRouteTable, homePath, type MatchedPage, matchRoute, type PageRequest } from "./matchRoute";
import { writeLocation } from "./query";
import type { PageArguments, Path, ResultOf, RouteTable } from "./routes";
import { type PageHandle, StackEntry } from "./StackEntry";
import { sheet, slide } from "./transitions";

export interface PageChange {
  readonly event: "push" | "pop" | "replace";
  /** The page that came, or for "pop" the one that went. */
  readonly page: StackEntry;
  /** The page below it, or the one that it replaced. */
  readonly previous: StackEntry | undefined;
}

type PageHistory = Pick<BackOrder, "start" | "adopt" | "setPages" | "keep" | "onForward">;

/** The browser begins a movement a little after it was asked to. */
const movementMargin = 50;

/**
 * The app's pages, the current one on top, and the sheets among them. What is covered stays as it is. Code outside of
 * React navigates too: `const voice = await pages.push("/select_voice")`.
 */
export class PageStack extends Notifier {
  readonly #history: PageHistory;
  readonly #observers = new Set<(change: PageChange) => void>();
  readonly #opening = new Set<string>();
  #routes: AnyRouteTable = {};
  #entries: readonly StackEntry[] = [];
  /** The entries and those that are still on their way out, from the bottom to the top. */
  #drawn: readonly StackEntry[] = [];
  #closing: ReadonlySet<StackEntry> = new Set();
  #settled: ReadonlySet<StackEntry> = new Set();
  #movement: ReturnType<typeof setTimeout> | undefined;
  #turn: Promise<unknown> = Promise.resolve();

  /** What the screen shows. A new object after each change. */
  drawing: Drawing = emptyDrawing;

  constructor(history: PageHistory) {
    super();
    this.#history = history;
  }

  /** Opens the browser's address, and after a reload the pages below it too. Fails when their code can't be loaded. */
  start(routes: RouteTable): Promise<void> {
    this.#routes = routes as AnyRouteTable;
    this.#history.onForward = ({ location, kept }) => this.#push({ location, kept });
    return this.#inTurn(async () => {
      const stored = await this.#history.start();
      if (stored.length === 0) return;
      const chains = stored.map((page) => this.#match(page));
      const same = chains.map((chain, index) => chain.findLast(({ location }) => location === stored[index]!.location));
      if (stored.length > 1 && same.at(-1)) {
        const entries = await Promise.all(same.map((page) => page && this.#load(page)));
        this.#history.adopt(entries);
        this.#show(entries.filter((entry) => entry !== undefined));
      } else {
        this.#show(await Promise.all(chains.at(-1)!.map((page) => this.#load(page))));
      }
    });
  }

  /** The topmost page, below any sheets. */
  get current(): StackEntry | undefined {
    return this.#entries.findLast((entry) => entry.location !== undefined);
  }

  /** The text that addresses a page, for links and guards. */
  locationOf<P extends Path>(path: P, ...[parameters]: PageArguments<P>): string {
    return writeLocation(path, this.#routes[path]?.query ?? {}, parameters ?? {});
  }

  /** Opens a page above the current one and answers what it is closed with. */
  push<P extends Path>(path: P, ...args: PageArguments<P>): Promise<ResultOf<P> | undefined> {
    return this.#push(this.#requestOf(path, args)) as Promise<ResultOf<P>>;
  }

  /** As `push`, for a location that comes as text, such as a link's. */
  pushLocation(location: string): Promise<unknown> {
    return this.#push({ location });
  }

  /** Opens a page in place of the current one. */
  replace<P extends Path>(path: P, ...args: PageArguments<P>): Promise<ResultOf<P> | undefined> {
    return this.#push(this.#requestOf(path, args), true) as Promise<ResultOf<P>>;
  }

  /** Closes all pages and opens this one, with its parents below. Those that are open already stay as they are. */
  go<P extends Path>(path: P, ...args: PageArguments<P>): Promise<void> {
    return this.#go(this.#requestOf(path, args));
  }

  goLocation(location: string): Promise<void> {
    return this.#go({ location });
  }

  /** Closes the topmost page or sheet without asking it. */
  pop(result?: unknown): void {
    this.#entries.at(-1)?.close(result);
  }

  /** Closes what lies above the topmost page with this path. */
  popTo(path: Path): void {
    const index = this.#entries.findLastIndex((entry) => entry.path === path);
    if (index >= 0) this.#show(this.#entries.slice(0, index + 1));
  }

  /** "Back", as the phone's own: the topmost page or sheet may stay. */
  back(): void {
    this.#entries.at(-1)?.back();
  }

  /** Opens a sheet above all pages and answers what it is closed with. */
  openSheet(draw: (sheet: PageHandle) => ReactNode): Promise<unknown> {
    const entry = new StackEntry(this.#place, sheet, draw);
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

  async #push(request: PageRequest, replaces = false): Promise<unknown> {
    if (this.#opening.has(request.location)) return undefined; // a second tap while the first still loads
    this.#opening.add(request.location);
    const entry = await this.#inTurn(async () => {
      const page = this.#match(request).at(-1)!;
      if (page.path === homePath) return this.#showAlone([page]);
      const opener = this.current;
      const loaded = await this.#load(page);
      if (opener && !this.#entries.includes(opener)) return undefined; // the user has left meanwhile
      const below = replaces && opener ? this.#entries.slice(0, this.#entries.indexOf(opener)) : this.#entries;
      this.#show([...below, loaded]);
      return loaded;
    }).catch(reportFailure);
    this.#opening.delete(request.location);
    return entry?.result;
  }

  async #go(request: PageRequest): Promise<void> {
    await this.#inTurn(() => this.#showAlone(this.#match(request))).catch(reportFailure);
  }

  async #showAlone(pages: readonly MatchedPage[]): Promise<StackEntry> {
    const firstNew = pages.findIndex((page, index) => !this.#entries[index]?.shows(page));
    const open = this.#entries.slice(0, firstNew < 0 ? pages.length : firstNew);
    const loaded = await Promise.all(pages.slice(open.length).map((page) => this.#load(page)));
    this.#show([...open, ...loaded]);
    return this.#entries.at(-1)!;
  }

  /** An address that can't be opened leads home. */
  #match(request: PageRequest): MatchedPage[] {
    try {
      return matchRoute(this.#routes, request);
    } catch (error) {
      logError("Route", "onException", error);
      return matchRoute(this.#routes, { location: homePath });
    }
  }

  async #load(page: MatchedPage): Promise<StackEntry> {
    const [component] = await Promise.all([page.route.page(), ...(page.route.areas ?? []).map(loadArea)]);
    return new StackEntry(
      this.#place,
      page.route.transition ?? slide,
      () => createElement(component, page.parameters),
      page,
    );
  }

  /** Pages come in the order in which they were asked for, whichever loads first. */
  #inTurn<T>(open: () => Promise<T>): Promise<T> {
    const opened = this.#turn.then(open);
    this.#turn = opened.catch(() => undefined);
    return opened;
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
    const top = entries.at(-1)!;
    const comes = !before.includes(top);
    const gone = before.filter((entry) => !entries.includes(entry));
    const visible = new Set(this.drawing.entries.filter(({ hidden }) => !hidden).map(({ entry }) => entry));
    const leaving = this.#drawn.filter((entry) => !entries.includes(entry) && visible.has(entry));
    this.#entries = entries;
    this.#drawn = comes ? [...entries.slice(0, -1), ...leaving, top] : [...entries, ...leaving];
    if (!comes) this.#closing = new Set([...this.#closing, ...gone]);

    const { transition } = comes ? top : (gone.at(-1) ?? top);
    const duration = still || before.length === 0 ? 0 : comes ? transition.open : transition.close;
    clearTimeout(this.#movement);
    if (duration) this.#movement = setTimeout(() => this.#settle(), duration + movementMargin);
    if (duration) this.#draw(duration, transition.easing);
    else this.#settle();

    for (const entry of gone) entry.answer(undefined);
    this.#history.setPages(entries);
    this.#tellPages(pageBefore, before);
  }

  /** The movement is over: what went is gone, and what is covered is hidden. */
  #settle(): void {
    this.#drawn = this.#entries;
    this.#closing = new Set();
    this.#settled = new Set(this.#entries);
    this.#draw(0, "linear");
  }

  #draw(duration: number, easing: string): void {
    this.drawing = { entries: drawEntries(this.#drawn, this.#closing, this.#settled), duration, easing };
    this.notifyListenersSafely();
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

function reportFailure(error: unknown): undefined {
  logError("Route", "A page could not be loaded.", error);
  services.toasts.showTypedToast(networkErrorText(), "error");
}
