import { logInfo, logWarning } from "../../foundation/log/logger";
import { services } from "../../foundation/services";
import type { BrowserPageComponent, PageScroll } from "./BrowserPageComponent";
import type { BrowserViewModel } from "./BrowserViewModel";

const tag = "BrowserSnapshotFeature";
/** Bursts of changes make one picture, and what moves under the finger isn't disturbed. In ms. */
const pause = 1000;
/** In px: sharp on a card of the tabs page, and light to take. */
const width = 480;

/** Keeps a picture of the tab up to date, for the tabs page. */
export class TabPictureTaker implements BrowserPageComponent {
  readonly #browser: BrowserViewModel;
  #timer: ReturnType<typeof setTimeout> | undefined;
  #taking: Promise<void> | undefined;
  #scrolledTo = 0;

  constructor(browser: BrowserViewModel) {
    this.#browser = browser;
  }

  progressChanged(progress: number): void {
    if (progress === 100) void this.take();
  }

  uriChanged(from: string, to: string): void {
    if (from === to) return;
    // Of a page that can't be had there is no picture, and the former one shows another page.
    if (this.#browser.frame?.failure) void services.browserTabs.putSnapshot(this.#browser.tabId);
    else this.#takeSoon();
  }

  scrolled({ y }: PageScroll): void {
    if (y !== this.#scrolledTo) this.#takeSoon();
    this.#scrolledTo = y;
  }

  hidden(byTabs: boolean): void {
    if (this.#timer || byTabs) void this.take();
  }

  dispose(): void {
    clearTimeout(this.#timer);
  }

  /** One at a time: it costs the page some work. Resolves when the picture is kept, or when there can't be one. */
  take(): Promise<void> {
    clearTimeout(this.#timer);
    this.#timer = undefined;
    this.#taking ??= this.#take().finally(() => {
      this.#taking = undefined;
    });
    return this.#taking;
  }

  async #take(): Promise<void> {
    const { tabId, address } = this.#browser;
    const { browserTabs } = services;
    const start = Date.now();
    try {
      const picture = await this.#browser.capture(width);
      // By then the tab can show another page, or the page another tab.
      if (!picture || tabId !== this.#browser.tabId || address !== this.#browser.address) return;
      logInfo(tag, `save snapshot, tab id: ${tabId}, cost: ${Date.now() - start}ms`);
      await browserTabs.putSnapshot(tabId, picture);
    } catch (error) {
      logWarning(tag, "doUpdateSnapshot error", error);
    }
  }

  #takeSoon(): void {
    clearTimeout(this.#timer);
    this.#timer = setTimeout(() => (this.#taking ? this.#takeSoon() : this.take()), pause);
  }
}
