import { logInfo, logWarning } from "../../foundation/log/logger";
import { UntouchedBack } from "./UntouchedBack";

/** A page, a sheet or an overlay, as far as "back" has to do with it. */
export interface BackLayer {
  /** A page's address. What lies above the pages has none. */
  readonly location?: string | undefined;
  /** How a page moves. The one below a see-through page stays in sight, so that the upper one looks like a dialog. */
  readonly transition?: { readonly seeThrough?: boolean };
  /** What a page wants to find again after a reload, as JSON. */
  readonly kept?: unknown;
  /**
   * "Back" was pressed: the layer goes away, or stays by its own rule. `shown` tells that the browser has already
   * drawn the way back, as it does for a swipe from the edge.
   */
  back(shown: boolean): void;
}

export interface StoredPage {
  readonly location: string;
  readonly kept: unknown;
}

/** False in older browsers, which mix up the steps of pages and frames. */
export const canOrderHistory = typeof navigation !== "undefined";

/** Where the session keeps what pages want to find again. */
export const keptKey = "pages";
/** The state of history entries that stand for a sheet or an overlay. */
const noPage = "above the pages";
/**
 * How long the browser may take to tell of a second press that it knows of already, in ms. A new entry would make that
 * press lead nowhere.
 */
const nextPress = 30;

/**
 * The one order of "back": overlays, then sheets and pages. Each open layer has an entry in the browser's history, so
 * that the phone's own "back" reaches the topmost layer first.
 *
 * Each press is one step, wherever it leads in the history: it may have begun before a layer came or went. Layers come
 * and go at once, and the history follows as soon as the browser lets it. It only goes back to an entry, never forward,
 * since a press on the way there would be lost. Frames write into the same history, so it finds its own entries
 * by their keys.
 */
export class BackOrder {
  #pages: readonly BackLayer[] = [];
  #overlays: readonly BackLayer[] = [];
  /** The entries up to the current one, each with its layer. */
  #written: { readonly key: string; readonly layer: BackLayer | undefined }[] = [];
  #following = false;
  /** Where the history has gone by itself since it was in line. The browser may go there late, and twice. */
  readonly #destinations = new Set<string>();
  /** The entries of layers that were above the last press, until the history is in line. */
  #passed: readonly string[] = [];
  /** How often "back" was pressed before the pages were there. */
  #earlyPresses = 0;
  #untouched: UntouchedBack | undefined;
  #latest: NavigateEvent | undefined;

  /** The user went forward to a page that is closed. */
  onForward: (page: StoredPage) => void = () => {};

  setPages(pages: readonly BackLayer[]): void {
    this.#pages = pages;
    this.#follow();
  }

  setOverlays(overlays: readonly BackLayer[]): void {
    this.#overlays = overlays;
    this.#follow();
  }

  /**
   * Returns the pages that the history holds, the current one last: more than one after a reload, and none when the
   * browser is too old or loads the app once more.
   */
  async start(): Promise<readonly StoredPage[]> {
    if (!canOrderHistory) return [];
    history.scrollRestoration = "manual";
    const current = navigation.currentEntry!;
    const place = placeOf(current);
    const entries = navigation.entries().slice(0, place + 1);
    const pages = entries.filter((entry) => entry.sameDocument && entry.getState() !== noPage);
    // A reload while the history follows can cut the current entry off from those below, or leave it there twice.
    if (pages.length === 0) pages.push(current);
    const second = navigation.entries().findLastIndex(({ key }) => key === current.key);
    if (second > place && !entries.at(-1)!.sameDocument) {
      history.go(place - second); // the first of the two loads the app anew, with all pages below
      return [];
    }
    // A page that is there twice gets a new entry: a press would only lead from one to the other.
    const usable = pages.filter(({ key }) => second === place || key !== current.key);
    this.#written = usable.map(({ key }) => ({ key, layer: undefined }));

    this.#untouched = new UntouchedBack(() => {
      this.#layers.at(-1)?.back(false);
      return this.#layers.length > 1;
    });
    navigation.addEventListener("navigate", (event) => {
      this.#latest = event;
    });
    navigation.addEventListener("currententrychange", ({ navigationType, from }) => {
      if (navigationType !== "traverse") return;
      const { key } = navigation.currentEntry!;
      const place = placeOf(navigation.currentEntry!);
      // A press can lead to the same place as the history's own step, and counts all the same.
      const isPress = this.#latest?.userInitiated || !this.#destinations.has(key);
      // The second press of two can lead forward, to an entry that the first one didn't know of.
      const isForward = place > placeOf(from) && !this.#passed.includes(key);
      const passed = this.#written.filter((entry) => placeOf(entry) > place);
      if (passed.length > 0) this.#passed = passed.map((entry) => entry.key);
      this.#written = this.#written.filter((entry) => placeOf(entry) >= 0 && !passed.includes(entry));
      this.#follow(isPress ? nextPress : 0);
      if (!isPress) return;
      this.#untouched?.travelled();
      if (isForward) return this.#onForward();
      this.#onBack(this.#latest?.hasUAVisualTransition ?? false);
      // From the app's first entry the next press would leave it, so what has stayed open gets its own at once.
      if (this.#written.length < 2 && this.#pages.length > 0) this.#write();
    });
    addEventListener("keydown", (event) => {
      if (event.key !== "Escape" || event.defaultPrevented) return;
      event.preventDefault(); // it is no "back" from a page, unless that looks like a dialog
      const top = this.#layers.at(-1);
      if (top?.location === undefined || top.transition?.seeThrough) top?.back(false);
    });
    return pages.map(readStored);
  }

  /** Gives the pages that `start` returned the entries that they came from, as far as they opened again. */
  adopt(pages: readonly (BackLayer | undefined)[]): void {
    this.#written = this.#written.map(({ key }, index) => ({ key, layer: pages[index] }));
    if (pages.length > 1) this.#untouched?.opened();
  }

  /**
   * Goes back over so many entries that frames have written above the current one. If these have pushed some of the
   * app's own out of the history, new ones take their place.
   */
  passOver(count: number): void {
    if (this.#written.some((entry) => placeOf(entry) < 0)) {
      // The browser doesn't tell of a step between entries that differ only in a frame, so this one begins elsewhere.
      this.#destinations.add(navigation.currentEntry!.key);
      history.pushState(null, "");
    }
    history.go(-count);
  }

  /** Stores what the pages want to find again after a reload, or when the user goes forward to a closed one. */
  keep(): void {
    const known = new Set(navigation.entries().map(({ key }) => key));
    const kept = readKept();
    for (const { key, layer } of this.#written) kept.set(key, layer?.kept);
    try {
      sessionStorage.setItem(keptKey, JSON.stringify([...kept].filter(([key]) => known.has(key))));
    } catch (error) {
      logWarning("Route", "there is no room for what the pages keep", error); // they work all the same
    }
  }

  get #layers(): readonly BackLayer[] {
    return [...this.#pages, ...this.#overlays];
  }

  #onForward(): void {
    const entry = navigation.currentEntry!;
    if (entry.getState() !== noPage) this.onForward(readStored(entry));
  }

  #onBack(shown: boolean): void {
    if (this.#pages.length === 0) this.#earlyPresses += 1;
    else this.#layers.at(-1)!.back(shown);
  }

  /** Brings the history in line with the layers, after so many ms. More may change meanwhile. */
  async #follow(delay = 0): Promise<void> {
    if (this.#following || this.#pages.length === 0) return;
    this.#following = true;
    this.#destinations.clear();
    try {
      // All that changes in one moment becomes one step.
      await (delay ? new Promise((resolve) => setTimeout(resolve, delay)) : undefined);
      for (; this.#earlyPresses > 0; this.#earlyPresses--) this.#layers.at(-1)!.back(false);
      for (let key = this.#write(); key !== undefined; key = this.#write()) await this.#goBackTo(key);
      this.keep();
    } catch (error) {
      logWarning("Route", "The browser's history did not follow.", error); // the next change tries again
    }
    this.#passed = [];
    this.#following = false;
  }

  /** Writes the layers into the history. Returns the entry to which it must go back first, if there is one. */
  #write(): string | undefined {
    // While the app is loaded anew, a step would end that.
    if (this.#latest?.navigationType === "reload" && !this.#latest.signal.aborted) return undefined;
    const layers = this.#layers;
    if (layers.length === 1) this.#untouched?.closed();
    for (;;) {
      const different = layers.findIndex((layer, index) => this.#written[index]?.layer !== layer);
      const depth = different < 0 ? layers.length - 1 : different;
      const entry = this.#written[depth] ?? this.#written.at(-1);
      if (entry && entry.key !== navigation.currentEntry!.key) return entry.key;
      this.#written.length = Math.min(this.#written.length, depth + 1);
      if (different < 0) return undefined;
      this.#writeLayer(layers, depth);
    }
  }

  #writeLayer(layers: readonly BackLayer[], depth: number): void {
    const layer = layers[depth]!;
    const address = layers.findLast(({ location }, index) => index <= depth && location !== undefined)?.location;
    if (depth === 0 || depth < this.#written.length) history.replaceState(null, "", address);
    else {
      history.pushState(null, "", address);
      this.#untouched?.opened();
    }
    if (layer.location === undefined) navigation.updateCurrentEntry({ state: noPage });
    this.#written[depth] = { key: navigation.currentEntry!.key, layer };
  }

  async #goBackTo(key: string): Promise<void> {
    this.#destinations.add(key);
    try {
      const { committed, finished } = navigation.traverseTo(key);
      await Promise.all([committed, finished]); // each fails for itself
    } catch (error) {
      // Another step came in between, or the browser has dropped the entry: then the one below gets a successor.
      logInfo("Route", "The history went elsewhere.", error);
      if ((error as Error).name !== "AbortError") this.#written = this.#written.filter((entry) => entry.key !== key);
      await new Promise((resolve) => setTimeout(resolve, nextPress)); // the page may be about to end
    }
  }
}

/** A reload during a step back leaves the entry there twice, and the current one of the two has no `index`. */
function placeOf({ key }: { readonly key: string }): number {
  return navigation.entries().findIndex((entry) => entry.key === key);
}

/** Another app at this address, such as localhost, may have left something else under the key. */
function readKept(): Map<string, unknown> {
  try {
    return new Map(JSON.parse(sessionStorage.getItem(keptKey) ?? "[]"));
  } catch (error) {
    logWarning("Route", "what the pages have kept can't be read", error);
    return new Map();
  }
}

function readStored({ key, url }: NavigationHistoryEntry): StoredPage {
  return { location: url!.slice(location.origin.length), kept: readKept().get(key) };
}
