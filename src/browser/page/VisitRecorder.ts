import { deepEquals } from "../../foundation/deepEquals";
import { services } from "../../foundation/services";
import type { BrowserPageComponent } from "./BrowserPageComponent";
import type { BrowserViewModel } from "./BrowserViewModel";

/** Some pages write into their title all the time. In ms. */
const pause = 300;

/** What was noted last of each page that lives, by what had led to it. To come back to its tab is no other visit. */
const noted = new WeakMap<object, unknown>();

/** Notes each page that is shown in the history, with its title and icon as soon as they are known. */
export class VisitRecorder implements BrowserPageComponent {
  readonly #browser: BrowserViewModel;
  readonly #history = services.visitHistory;
  #timer: ReturnType<typeof setTimeout> | undefined;
  #write = () => {};
  /** What is to be written is only an address that the page has given itself. */
  #isMove = false;

  constructor(browser: BrowserViewModel) {
    this.#browser = browser;
  }

  uriChanged(from: string, to: string): void {
    if (from === to) return;
    if (this.#isMove) this.#write = () => {}; // some pages go on to the next at once, again and again
    this.#writeNow();
    this.#isMove = this.#browser.progress === 100;
    if (this.#isMove) this.#noteSoon();
  }

  titleChanged(): void {
    this.#noteSoon();
  }

  iconChanged(): void {
    this.#noteSoon();
  }

  loadStopped(): void {
    this.#noteSoon();
  }

  dispose(): void {
    this.#writeNow();
  }

  #noteSoon(): void {
    const { address, title, icon, tabId, frame } = this.#browser;
    // What was read beside a temporary chat must not be written when its tab closes with it either.
    if (services.temporaryChat.isOn || services.browserTabs.hasEnded(tabId)) return;
    const visit = { address, title, icon };
    const question = frame?.question ?? visit;
    this.#write = () => {
      if (deepEquals(noted.get(question), visit)) return;
      noted.set(question, visit);
      void this.#history.updateVisit(address, { title: title || undefined, icon });
    };
    this.#timer ??= setTimeout(() => this.#writeNow(), pause);
  }

  #writeNow(): void {
    clearTimeout(this.#timer);
    this.#timer = undefined;
    this.#isMove = false;
    this.#write();
    this.#write = () => {};
  }
}
