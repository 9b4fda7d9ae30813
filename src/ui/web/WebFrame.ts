import { disposeWithAccount } from "../../foundation/account";
import { loggedBody } from "../../foundation/log/loggedBody";
import { logInfo, logWarning } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import { webAddress } from "../../foundation/requests/webAddresses";
import { Allowance } from "../../foundation/values/Allowance";
import { afterFrame } from "../../platform/frames";
import { ValueStream } from "../../platform/ValueStream";
import { ComingPage } from "./ComingPage";
import { DialogPatience } from "./DialogPatience";
import { FrameBox } from "./FrameBox";
import { type FrameEntry, FrameHistory, type ListPlace } from "./FrameHistory";
import type { PageMessage, PageQuestion } from "./frameMessages";
import { type FrameFailure, forgetProof, PageRefusal } from "./frameRequests";
import { guardHistory } from "./guardHistory";
import { noteCookies } from "./isShownInApp";
import { livingFrames } from "./livingFrames";
import { openOutside } from "./openOutside";
import { PacedNotifier } from "./PacedNotifier";
import { nothingAnswered } from "./PageCalls";
import type { PageIframe } from "./PageIframe";
import { PageMessages } from "./PageMessages";
import { type FrameHandlers, PageReports } from "./PageReports";
import { keepWorkersHome } from "./workersHome";

const tag = "TsWebView";
/**
 * How often a page may begin anew without getting to its end. One that can't get what it needs would go on for ever.
 */
const mostBeginnings = 3;
/** How long a page runs on where nobody sees it, in ms. */
const longestRun = 30 * 60_000;
const longestPicture = 5_000_000;
/** Browsers let a tap count for so long, in ms. */
const tapTime = 5000;

/** How far a page is: asked for, on the screen, read to its end, and there with all its pictures. */
export type FrameProgress = "asked" | "begun" | "read" | "loaded";

type Of<Type extends PageMessage["type"]> = Extract<PageMessage, { type: Type }>;

/**
 * A frame for web pages, the service's own and those of others. It keeps its own list of them, since the browser has one
 * history for all frames and the app, and it runs on while it's off the screen.
 */
export class WebFrame extends PacedNotifier {
  progress: FrameProgress = "loaded";
  /** The person has stopped what the page on the screen had begun to load. It can begin again on and on. */
  wasStopped = false;
  /** Why there is nothing to see at the current address. */
  failure: FrameFailure | undefined;
  /** Of what scrolls: the page, or a box in it. */
  readonly scroll = new ValueStream({ y: 0, canScroll: false });
  readonly touch = new ValueStream<Of<"touch"> | undefined>(undefined);
  readonly selection = new ValueStream("");
  /** Tells when `translatePageContent` has more to answer. */
  readonly untranslated = new Notifier();
  /** While the frame is on the screen. Without it its pages can ask for nothing. */
  handlers: FrameHandlers | undefined;
  readonly #box = new FrameBox();
  #history: FrameHistory;
  #title = "";
  #shown: PageIframe | undefined;
  #coming: ComingPage | undefined;
  /** What has led to the page on the screen. */
  #answered: PageQuestion | undefined;
  #reports: PageReports | undefined;
  #isFilling = false;
  #beginnings = 0;
  /** When somebody has asked for a page: in the app, or by a tap in the page before. */
  #askedAt = Number.NEGATIVE_INFINITY;
  #timer: ReturnType<typeof setTimeout> | undefined;
  /** For the log: a page can begin on and on. */
  readonly #loads = new Allowance(20, 5000);
  /** One for each tap. */
  readonly #exits = new Allowance(1, tapTime);
  readonly #patience = new DialogPatience(
    () => this.#shown?.tell({ type: "here" }),
    () => this.look(),
  );
  readonly #messages = new PageMessages({
    pages: () => [this.#shown, this.#coming?.page],
    take: (...message) => this.#take(...message),
    lead: (page, message, from) => {
      const { address, replace } = message;
      if (!this.#history.isIn(page) || page !== this.#shown) return;
      if (this.handlers?.takeOver?.(address, this.#isWanted)) return;
      if (this.isTapped) this.#askedAt = performance.now();
      void this.#open({ leave: message, from }, replace ? this.index : "new", address);
    },
    endTalker: (page) => this.refuse(page),
  });

  /** Takes the pages that one can go back and forward to, such as those of a former run. `reload` shows the current one. */
  constructor(pages: readonly FrameEntry[] = [], index = pages.length - 1) {
    super();
    this.#history = new FrameHistory(pages, index);
  }

  get pages(): readonly FrameEntry[] {
    return this.#history.pages;
  }

  get index(): number {
    return this.#history.index;
  }

  /** Undefined until the first page has come, or has failed to. */
  get page(): FrameEntry | undefined {
    return this.#history.current;
  }

  /** What was asked for last: another object for each page, and the same one while that changes its own address. */
  get question(): PageQuestion | undefined {
    return this.#coming?.question ?? this.#answered;
  }

  get canGoBack(): boolean {
    return this.#history.before(this.index) >= 0;
  }

  get canGoForward(): boolean {
    return this.index < this.pages.length - 1;
  }

  /** Another page is on its way. */
  get isOpening(): boolean {
    return this.#coming !== undefined;
  }

  /** There is a page, or one on its way. */
  get isRunning(): boolean {
    return (this.#shown ?? this.#coming) !== undefined;
  }

  /** An earlier page is on its way. */
  get isGoingBack(): boolean {
    const listPlace = this.#coming?.listPlace;
    return typeof listPlace === "number" && listPlace < this.index;
  }

  /** False until the first page has come, or the reason why it can't. */
  get hasContent(): boolean {
    const isDrawnByApp = this.page && !webAddress(this.page.address);
    return Boolean(this.#shown || this.failure || isDrawnByApp);
  }

  /** It's on the screen, and nothing of the app covers it or stands in the page's place. */
  get isSeen(): boolean {
    const isReplaced = this.#shown && !this.#history.isIn(this.#shown);
    return !isReplaced && this.#box.isUncovered;
  }

  /** The page has asked for the room of the app's bars, too. The next one stands between them again. */
  get fillsScreen(): boolean {
    return this.#isFilling && this.#history.isIn(this.#shown);
  }

  /** Somebody has just tapped in the page. */
  get isTapped(): boolean {
    return this.isSeen && (this.#shown?.isTapped ?? false);
  }

  /** Nothing will come any more: it was a download, or for another app. */
  get isBlank(): boolean {
    return this.progress === "loaded" && !this.hasContent;
  }

  /** Addresses that aren't of the web take their place in the list, and the app draws them. `ledBy` as in `FrameEntry`. */
  load(address: string, ledBy?: string): void {
    this.#askedAt = performance.now();
    if (webAddress(address)) void this.#open({ url: address, ledBy }, "new", address);
    else this.#arriveAlone("new", address);
  }

  /** Loads what the page on the screen leads to: the other site may know that no person has typed it. */
  follow(address: string): void {
    const { origin } = this.#shown ?? {};
    if (!origin || !this.#history.isIn(this.#shown)) {
      this.load(address);
      return;
    }
    this.#askedAt = performance.now();
    const leave = { type: "leave", address, replace: false, path: pathOf(this.page!.address) } as const;
    void this.#open({ leave, from: origin }, "new", address);
  }

  /** Loads a web page that takes the current one's place in the list. */
  loadInPlace(address: string): void {
    void this.#open({ url: address }, this.index, address);
  }

  back(): void {
    this.go(this.#history.before(this.#nextIndex) - this.#nextIndex);
  }

  forward(): void {
    this.go(1);
  }

  go(by: number): void {
    const index = this.#nextIndex + by;
    const page = this.pages[index];
    if (!page || by === 0) return;
    const isHere = this.#history.isIn(this.#shown, index);
    if (webAddress(page.address) && !isHere) {
      this.#openAgain(index);
      return;
    }
    this.#giveUp();
    this.#history.index = index;
    this.failure = undefined;
    this.progress = "loaded";
    if (isHere) this.#shown!.tell({ type: "pop", path: pathOf(page.address), ...page.place, state: page.place?.state });
    this.notifySoon(); // a page can do this on and on, too
    afterFrame(() => this.look());
  }

  /** Takes up a former state of its list, and forgets all that came since. */
  rewind(pages: readonly FrameEntry[], index: number): void {
    this.#giveUp();
    this.#history = new FrameHistory(pages, index);
    this.failure = undefined;
    this.rest();
    this.#tellOfPage();
  }

  /** Asks for the page by its address alone, so that no form is sent twice. */
  reload(ledBy?: string): void {
    if (this.page && webAddress(this.page.address)) this.#openAgain(this.index, ledBy);
  }

  /** The page on the screen stays. */
  stop(): void {
    const coming = this.#coming;
    this.#giveUp();
    this.wasStopped = true;
    this.#shown?.tell({ type: "stop" });
    if (coming && !this.#shown) this.#arriveAlone(coming.listPlace, coming.asked, "stopped");
    this.#setProgress("loaded");
  }

  /** A picture of what the page shows. `width` is in pixels. */
  async capture(width: number): Promise<Blob> {
    const picture = await this.callPageMethod("capture", [{ width }]);
    const isPicture = picture.startsWith("data:image/jpeg;base64,") && picture.length <= longestPicture;
    if (!isPicture) throw new Error("The page answered no picture.");
    return (await fetch(picture)).blob();
  }

  /** The page tells of a change a moment later, and of none if the same words are selected again by then. */
  async clearSelection(): Promise<void> {
    await this.callPageMethod("clearSelection", []).catch(() => {});
    this.selection.set("");
  }

  /**
   * Runs a function that the host has put into the page. Returns a text as it is and all else as JSON, and fails with
   * the page's own words, or with "call js empty result" when it keeps silent.
   */
  async callPageMethod(method: string, args: readonly unknown[]): Promise<string> {
    if (!this.#history.isIn(this.#shown)) throw new Error(nothingAnswered);
    return this.#shown!.calls.call(method, args);
  }

  /** Brings the frame into a place on the screen. `title` names it for a screen reader. */
  show(place: Element, title: string): void {
    if (this.disposed) return;
    if (!livingFrames.has(this)) this.#live();
    this.#title = title;
    if (this.#shown) this.#shown.title = title;
    this.#box.show(place);
    this.look();
  }

  /** Something has come above the frame, or has gone. */
  look(): void {
    if (this.disposed) return;
    const { isSeen } = this;
    this.#shown?.letAsk(isSeen && !this.#patience.isOver);
    if (isSeen && this.#shown) this.#patience.begin();
    else this.#patience.end();
    if (!isSeen) {
      // A page that fills the screen makes all others deaf, also when it's hidden.
      if (this.contains(document.fullscreenElement)) document.exitFullscreen().catch(() => {});
      this.#timer ??= setTimeout(() => this.rest(), longestRun);
      return;
    }
    clearTimeout(this.#timer);
    this.#timer = undefined;
    const hasEnded = this.progress === "asked" && !this.#coming && !this.#shown;
    if (hasEnded) this.reload();
  }

  isElsewhere(place: Element): boolean {
    return this.handlers !== undefined && this.#box.place !== place;
  }

  /** Takes the frame off the screen, where it runs on. It stays when another place has taken it meanwhile. */
  hide(place = this.#box.place): void {
    if (this.disposed || this.#box.place !== place) return;
    this.handlers = undefined;
    this.#box.hide();
    this.look();
  }

  /**
   * Call it a frame before the frame's top moves down by this many pixels and its size changes: what is read stays in
   * place.
   */
  expectMove(by: number): void {
    this.#shown?.expectMove(by);
  }

  /** Whatever the page plays stands still. */
  silence(): void {
    this.#shown?.tell({ type: "silence" });
  }

  contains(element: Element | null): boolean {
    return this.#box.contains(element);
  }

  /** Ends the page. As soon as somebody sees the frame it's loaded anew, and finds its place again. */
  rest(): void {
    if (this.#coming) this.#putAlone(this.#coming.listPlace, this.#coming.asked);
    this.#shown?.remove();
    this.#shown = undefined;
    if (!this.failure && this.page && webAddress(this.page.address)) this.#setProgress("asked");
    this.look();
  }

  /** Ends a page that holds up the app. One that nobody sees can begin anew when somebody comes back to it. */
  refuse(page = this.#shown ?? this.#coming?.page): void {
    if (!page) return;
    logWarning(tag, "a page holds up the app");
    if (!this.isSeen) {
      this.rest();
      return;
    }
    const coming = page === this.#coming?.page ? this.#coming : undefined;
    if (!coming) this.#shown = undefined;
    page.remove();
    this.#fail(coming, "forbidden");
  }

  fillScreen(isWanted: boolean): void {
    this.#isFilling = isWanted;
    this.notifyListenersSafely();
  }

  /** Opens an address for another app, if somebody has tapped for it. */
  leadOutside(address: string): void {
    if (this.#isWanted && this.#exits.take()) openOutside(address);
  }

  /** Opens the keyboard for the page's field again. */
  focus(): void {
    this.#shown?.focus();
  }

  /** Closes it. */
  blur(): void {
    this.#shown?.blur();
  }

  override dispose(): void {
    clearTimeout(this.#timer);
    this.#patience.end();
    this.#giveUp();
    this.#shown?.remove();
    this.#box.element.remove();
    livingFrames.delete(this);
    keepWorkersHome(livingFrames.size > 0);
    super.dispose();
  }

  /** Where one is in the list, or is on the way to. */
  get #nextIndex(): number {
    return typeof this.#coming?.listPlace === "number" ? this.#coming.listPlace : this.index;
  }

  /** Somebody has just tapped in the page, or on what has led to it. */
  get #isWanted(): boolean {
    const isAsked = navigator.userActivation.isActive && performance.now() - this.#askedAt < tapTime;
    return this.isTapped || (this.isSeen && isAsked);
  }

  #live(): void {
    logInfo(tag, "onWebViewCreated");
    livingFrames.add(this);
    keepWorkersHome(true);
    addEventListener("message", this.#messages.hear, { signal: this.lifetime });
    disposeWithAccount(this);
  }

  #setProgress(progress: FrameProgress): void {
    if (this.progress === progress) return;
    this.progress = progress;
    this.notifyListenersSafely();
  }

  #openAgain(index: number, ledBy = this.pages[index]!.ledBy): void {
    const { address, asked, place } = this.pages[index]!;
    void this.#open({ url: address, ledBy, ...(place && { restore: place }) }, index, asked);
  }

  async #open(question: PageQuestion, listPlace: ListPlace, asked: string): Promise<void> {
    this.#giveUp();
    const coming = new ComingPage(question, listPlace, asked, question.leave ? this.page?.address : question.ledBy);
    this.#coming = coming;
    guardHistory();
    if (!question.leave) this.wasStopped = false;
    this.#setProgress("asked");
    try {
      const end = await coming.lead(this.#box.element);
      if (!end) return;
      // It was a download, or for another app.
      this.#giveUp();
      this.#setProgress("loaded");
      if (end.state === "outside") this.leadOutside(end.address);
    } catch (error) {
      logWarning(tag, "the page can't be had", error);
      if (this.#coming === coming)
        this.#arriveAlone(listPlace, asked, error instanceof PageRefusal ? error.reason : "offline");
    }
  }

  #giveUp(): void {
    this.#coming?.giveUp();
    this.#coming = undefined;
  }

  /** Takes an address into the list for which there is no page. The former one waits below. */
  #putAlone(listPlace: ListPlace, asked: string, address = asked): void {
    const ledBy = this.#coming?.ledBy;
    this.#giveUp();
    this.#beginnings = 0;
    const former = typeof listPlace === "number" ? this.pages[listPlace] : undefined;
    this.#history.put(former ?? { title: "", asked, address, ledBy }, listPlace, undefined);
  }

  #arriveAlone(listPlace: ListPlace, asked: string, failure?: FrameFailure, address = asked): void {
    this.#putAlone(listPlace, asked, address);
    this.failure = failure;
    this.progress = "loaded";
    this.#tellOfPage();
  }

  #take(page: PageIframe, message: PageMessage, origin: string, site: string): void {
    const coming = page === this.#coming?.page ? this.#coming : undefined;
    if (!coming && page !== this.#shown) return; // it's gone
    if (!coming) this.#patience.hear();
    if (message.type === "begun") this.#arrive(page, message, origin, site);
    else if (message.type === "failed") {
      const { path, reason } = message;
      if (coming && reason === "cookies" && noteCookies(false)) {
        this.#endOthers();
        this.#beginAgain(coming);
      } else this.#arriveAlone(coming?.listPlace ?? this.index, coming?.asked ?? site + path, reason, site + path);
    } else if (message.type === "anew") this.#beginAgain(coming);
    else if (!coming) {
      if (message.type === "touch" && this.isTapped) this.#patience.renew();
      this.#reports!.take(message, site);
    }
  }

  /** The page on the screen says something of itself. */
  #hear(progress = this.progress): void {
    if (progress === "loaded") this.#beginnings = 0;
    if (!this.#coming) this.progress = progress;
    this.notifySoon();
  }

  /** A page is there: the one that was asked for, or the one on the screen has loaded itself again. */
  #arrive(page: PageIframe, { path, state }: Of<"begun">, origin: string, site: string): void {
    const coming = page === this.#shown ? undefined : this.#coming;
    noteCookies(true);
    page.origin = origin;
    page.calls.end();
    if (coming) {
      coming.arrive();
      this.#coming = undefined;
      this.#answered = coming.question;
      this.wasStopped = false;
      page.title = this.#title;
      page.reveal();
      this.#shown?.remove();
      this.#shown = page;
    }
    const address = site + path;
    if (this.#loads.take()) logInfo(tag, `onLoadStart ${loggedBody(address.split(/[?#]/)[0]!)}`);
    const listPlace = coming?.listPlace ?? this.index;
    const former = typeof listPlace === "number" ? this.pages[listPlace] : undefined;
    const known: Partial<FrameEntry> = former?.address === address ? former : {};
    const place = { ...known.place, state };
    const { ledBy } = coming ?? former ?? {};
    this.#history.put({ title: "", ...known, asked: coming?.asked ?? address, address, place, ledBy }, listPlace, page);
    this.#reports = new PageReports(this, this.#history, page, (progress) => this.#hear(progress));
    this.failure = undefined;
    this.#isFilling = false;
    this.progress = this.#coming ? "asked" : "begun";
    this.scroll.set({ y: 0, canScroll: false });
    this.selection.set("");
    this.#tellOfPage();
  }

  /** There is another one, or something in its place. */
  #tellOfPage(): void {
    this.notifyListenersSafely();
    afterFrame(() => this.look());
  }

  /** A frame came to the host without a way in, or too late. Any page can lead one there, so its address says nothing. */
  #beginAgain(coming: ComingPage | undefined): void {
    forgetProof();
    if (++this.#beginnings > mostBeginnings) this.#fail(coming, "unreachable");
    else if (coming) void this.#open(coming.question, coming.listPlace, coming.asked);
    else this.reload();
  }

  /** Without a coming page it's the one on the screen that has failed, which is in the list. */
  #fail(coming: ComingPage | undefined, reason: FrameFailure): void {
    this.#arriveAlone(coming?.listPlace ?? this.index, coming?.asked ?? "", reason);
  }

  /** A page pushes out the cookies of all others. It can only be one that is still there. */
  #endOthers(): void {
    this.#shown?.remove();
    this.#shown = undefined;
    for (const frame of livingFrames) if (frame !== this && !frame.handlers) frame.rest();
  }
}

const pathOf = (address: string) => address.slice(new URL(address).origin.length);
