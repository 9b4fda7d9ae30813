import { logWarning } from "../../foundation/log/logger";
import { UntouchedBack } from "./UntouchedBack";

/** A page, a sheet or an overlay, as far as "back" has to do with it. */
export interface BackLayer {
  /** A page's address. What lies above the pages has none. */
  readonly location?: string | undefined;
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
 * The one order of "back": overlays, then sheets and pages. Each open layer has an entry in the browser's history, so
 * that the phone's own "back" reaches the topmost layer first.
 *
 * Layers come and go at once, and the history follows as soon as the browser lets it. Frames write into the same
 * history: it moves only by the keys of its own entries.
 */
export class BackOrder {
  #pages: readonly BackLayer[] = [];
  #overlays: readonly BackLayer[] = [];
  /** The entries up to the current one, each with its layer. */
  #written: { readonly key: string; readonly layer: BackLayer | undefined }[] = [];
  #following = false;
  #untouched: UntouchedBack | undefined;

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
   * Answers the pages that the history holds, the current one last: more than one after a reload, and none when the
   * browser is too old.
   */
  async start(): Promise<readonly StoredPage[]> {
    if (!canOrderHistory) return [];
    history.scrollRestoration = "manual";
    const entries = navigation.entries().slice(0, currentPlace() + 1);
    const pages = entries.filter((entry) => entry.sameDocument && entry.getState() !== noPage);
    await this.#travel(pages.at(-1)!.key);
    this.#written = pages.map(({ key }) => ({ key, layer: undefined }));

    this.#untouched = new UntouchedBack(() => {
      this.#layers.at(-1)?.back(false);
      return this.#layers.length > 1;
    });
    let shown = false;
    navigation.addEventListener("navigate", (event) => {
      shown = event.hasUAVisualTransition;
    });
    navigation.addEventListener("currententrychange", (event) => {
      if (event.navigationType !== "traverse" || this.#following) return;
      this.#untouched?.travelled();
      this.#onTravelled(shown);
    });
    addEventListener("keydown", (event) => {
      if (event.key !== "Escape" || event.defaultPrevented) return;
      event.preventDefault(); // it is no "back" from a page
      const top = this.#layers.at(-1);
      if (top?.location === undefined) top?.back(false);
    });
    return pages.map(readStored);
  }

  /** Gives the pages that `start` answered the entries that they came from, as far as they opened again. */
  adopt(pages: readonly (BackLayer | undefined)[]): void {
    this.#written = this.#written.map(({ key }, index) => ({ key, layer: pages[index] }));
  }

  /** Stores what the pages want to find again after a reload, or when the user goes forward to a closed one. */
  keep(): void {
    const known = new Set(navigation.entries().map(({ key }) => key));
    const kept = readKept();
    for (const { key, layer } of this.#written) kept.set(key, layer?.kept);
    sessionStorage.setItem(keptKey, JSON.stringify([...kept].filter(([key]) => known.has(key))));
  }

  get #layers(): readonly BackLayer[] {
    return [...this.#pages, ...this.#overlays];
  }

  #onTravelled(shown: boolean): void {
    const entry = navigation.currentEntry!;
    const place = currentPlace();
    const keys = navigation.entries().map(({ key }) => key);
    const below = this.#written.filter(({ key }) => keys.indexOf(key) <= place).length;
    const forward = below === this.#written.length && this.#written.at(-1)?.key !== entry.key;
    if (forward && entry.getState() !== noPage) {
      this.onForward(readStored(entry));
      return;
    }
    for (let count = this.#layers.length; count > below; count--) {
      this.#layers.at(-1)?.back(shown);
      if (this.#layers.length >= count) break;
    }
    this.#follow();
  }

  /** Brings the history in line with the layers, one step at a time, since more may change meanwhile. */
  async #follow(): Promise<void> {
    if (this.#following || this.#pages.length === 0) return;
    this.#following = true;
    try {
      await undefined; // all that changes in one moment becomes one step
      while (await this.#step());
      this.keep();
    } catch (error) {
      logWarning("Route", "The browser's history did not follow.", error); // the next change tries again
    } finally {
      this.#following = false;
    }
  }

  async #step(): Promise<boolean> {
    const layers = this.#layers;
    const different = layers.findIndex((layer, index) => this.#written[index]?.layer !== layer);
    const depth = different < 0 ? layers.length - 1 : different;
    const { key } = (this.#written[depth] ?? this.#written.at(-1))!;
    if (different < 0 && this.#written.length === layers.length && key === navigation.currentEntry!.key) return false;
    await this.#travel(key);
    this.#written.length = Math.min(this.#written.length, depth + 1);
    if (different >= 0) this.#write(layers, depth);
    return true;
  }

  #write(layers: readonly BackLayer[], depth: number): void {
    const layer = layers[depth]!;
    const address = layers.findLast(({ location }, index) => index <= depth && location !== undefined)?.location;
    if (depth < this.#written.length) history.replaceState(null, "", address);
    else {
      history.pushState(null, "", address);
      this.#untouched?.opened();
    }
    if (layer.location === undefined) navigation.updateCurrentEntry({ state: noPage });
    this.#written[depth] = { key: navigation.currentEntry!.key, layer };
  }

  async #travel(key: string): Promise<void> {
    if (navigation.currentEntry!.key !== key) await navigation.traverseTo(key).finished;
  }
}

/** Who reloads during a step back leaves the entry there twice, and the current one of the two has no `index`. */
function currentPlace(): number {
  const { key } = navigation.currentEntry!;
  return navigation.entries().findIndex((entry) => entry.key === key);
}

function readKept(): Map<string, unknown> {
  return new Map(JSON.parse(sessionStorage.getItem(keptKey) ?? "[]"));
}

function readStored({ key, url }: NavigationHistoryEntry): StoredPage {
  return { location: url!.slice(location.origin.length), kept: readKept().get(key) };
}
