import { logWarning } from "../../foundation/log/logger";
import { services } from "../../foundation/services";
import { Allowance } from "../../foundation/values/Allowance";
import { networkErrorText } from "../../l10n/texts";
import { showToast } from "../overlay/showToast";
import { chooseIcon } from "./chooseIcon";
import type { FrameEntry, FrameHistory } from "./FrameHistory";
import type { PageCall, PageMessage } from "./frameMessages";
import type { PageIframe } from "./PageIframe";
import { sharePage } from "./sharePage";
import type { FrameProgress, WebFrame } from "./WebFrame";

const longestTitle = 500;
/** In characters. Small icons can lie in their addresses. */
const longestIcon = 100_000;
/** That a form couldn't be sent. A page can say it on and on. */
const notes = new Allowance(1, 10_000);

/** All but how the page has come. */
type Report = Exclude<PageMessage, { type: "begun" | "failed" | "anew" }>;
type Taker<Type extends Report["type"]> = (report: Extract<Report, { type: Type }>, site: string) => unknown;

/** What the app's page around a frame does for the one in it. */
export interface FrameHandlers {
  /** The page wants a window of its own for an address. */
  openWindow(address: string): void;
  /** Undefined makes the page's call fail. */
  answer(call: PageCall, site: string): Promise<unknown>;
  /**
   * Asked before a page leads on to another one. True: the app opens the address by itself, if somebody has tapped for
   * it.
   */
  takeOver?(address: string, isWanted: boolean): boolean;
}

/** What the page on the screen says of itself, and what it wants of the app: a line for each of its words. */
export class PageReports {
  readonly #frame: WebFrame;
  readonly #history: FrameHistory;
  readonly #page: PageIframe;
  readonly #onChange: (progress?: FrameProgress) => void;
  /** Somebody has touched the page since it has its address. */
  #isTouched = false;

  /** For one page, from its arrival on. `onChange` also hears how far the page is, when that has changed. */
  constructor(frame: WebFrame, history: FrameHistory, page: PageIframe, onChange: (progress?: FrameProgress) => void) {
    this.#frame = frame;
    this.#history = history;
    this.#page = page;
    this.#onChange = onChange;
  }

  take(report: Report, site: string): void {
    // The app can draw something in the place of the page, which then runs on below.
    if (!("call" in report || this.#history.isIn(this.#page))) return;
    const take: (report: never, site: string) => unknown = this.#takers[report.type];
    take(report as never, site);
  }

  readonly #takers: { readonly [Type in Report["type"]]: Taker<Type> } = {
    read: ({ title }) => this.#change({ title: shortened(title) }, "read"),
    title: ({ title }) => this.#change({ title: shortened(title) }),
    loaded: () => {
      this.#change({}, "loaded");
      void this.#findIcon();
    },
    width: ({ width }) => this.#page.fit(width),
    pushed: ({ path, state }, site) => {
      if (!this.#isTouched && !this.#frame.isTapped) this.#history.change({ isPassed: true });
      this.#isTouched = false;
      const address = site + path;
      const place = { ...this.#entry.place, state };
      const own = { asked: address, address, place, ledBy: undefined, isPassed: false };
      this.#history.put({ ...this.#entry, ...own }, "new", this.#page);
      this.#onChange();
    },
    replaced: ({ path, state }, site) => this.#change({ address: site + path, place: { ...this.#entry.place, state } }),
    go: ({ by }) => this.#frame.go(Math.trunc(by)),
    leaving: () => this.#change({}, "asked"),
    unsent: () => {
      if (this.#frame.progress !== "asked" || this.#frame.isOpening) return; // somebody has stopped it
      this.#change({}, "loaded");
      if (this.#frame.isSeen && notes.take()) showToast(networkErrorText(), { type: "error" });
    },
    // Without a tap before, browsers open no window either.
    window: ({ address }) => this.#frame.isTapped && this.#frame.handlers?.openWindow(address),
    outside: ({ address }) => this.#frame.leadOutside(address),
    share: (report) => this.#frame.isTapped && sharePage(report),
    scroll: (place) => {
      this.#history.change({ place: { ...this.#entry.place, y: place.pageY } });
      this.#frame.scroll.set(place);
    },
    touch: (touch) => {
      this.#isTouched ||= this.#frame.isTapped;
      this.#frame.touch.set(touch);
    },
    selection: ({ text }) => this.#frame.selection.set(text),
    here: () => {},
    untranslated: () => this.#frame.untranslated.notifyListenersSafely(),
    result: (result) => this.#page.calls.take(result),
    JSBridge: (call, site) => this.#answer(call, site),
    TessorJSBridge: (call, site) => this.#answer(call, site),
  };

  /** The page's place in the frame's list. */
  get #entry(): FrameEntry {
    return this.#history.current!;
  }

  #change(change: Partial<FrameEntry>, progress?: FrameProgress): void {
    this.#history.change(change);
    this.#onChange(progress);
  }

  async #answer(call: PageCall, site: string): Promise<void> {
    const reply = await this.#frame.handlers?.answer(call, site);
    this.#page.tell({ type: "reply", bridge: call.type, call: call.call, reply });
  }

  async #findIcon(): Promise<void> {
    const { address } = this.#entry;
    try {
      const icon = chooseIcon(JSON.parse(await this.#frame.callPageMethod("getFavicons", [])));
      if (!icon || icon.length > longestIcon || this.#frame.page?.address !== address) return;
      this.#history.change({ icon });
      this.#frame.notifyListenersSafely();
      await services.faviconManager.putFavicon(address, icon);
    } catch (error) {
      logWarning("TsWebViewController", "getIconUrl failed", error);
    }
  }
}

/** Nothing that a page says of itself may fill the device. */
const shortened = (title: string) => title.slice(0, longestTitle);
