import type { TabEntity } from "../../data/tables/coreTables";
import { logInfo } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import { webAddress } from "../../foundation/requests/webAddresses";
import { services } from "../../foundation/services";
import { afterFrame } from "../../platform/frames";
import { pages } from "../../ui/pages/pages";
import type { PageHandle } from "../../ui/pages/StackEntry";
import type { FrameProgress, WebFrame } from "../../ui/web/WebFrame";
import { frameOfTab } from "../tabs/frameOfTab";
import { currentTabPage, homeAddress, newTabPage } from "../tabs/tabPages";
import { BrowserBars } from "./BrowserBars";
import { BrowserEventReporter } from "./BrowserEventReporter";
import type { BrowserPageArgs } from "./BrowserPageArgs";
import type { BrowserPageComponent } from "./BrowserPageComponent";
import { showTyped } from "./openAddressSearch";
import { pageComponents } from "./pageComponents";

const tag = "BrowserViewModel";
const progressOf: Readonly<Record<FrameProgress, number>> = { asked: 10, begun: 40, read: 80, loaded: 100 };

/** A page of the browser: a tab with its web page, and the features that work on it. */
export class BrowserViewModel extends Notifier {
  readonly args: BrowserPageArgs;
  readonly page: PageHandle;
  readonly reporter = new BrowserEventReporter(() => this.address);
  readonly bars = new BrowserBars();
  readonly components: readonly BrowserPageComponent[];
  tabId: number;
  /** Undefined until the tab is known. */
  frame: WebFrame | undefined;
  readonly #tabs = services.browserTabs;
  /** What the tab was opened for. */
  #wanted: string;
  #leaveTab = () => {};
  /** What the components heard last. */
  #told: { address: string; title: string; icon: string | undefined; progress: number; fillsScreen: boolean };
  /** The page that was counted last, and what had led to it: a reload is another one. */
  #counted: Partial<Record<"address" | "question", unknown>> = {};

  constructor(args: BrowserPageArgs, page: PageHandle) {
    super();
    this.args = args;
    this.page = page;
    this.tabId = args.tab;
    this.#wanted = args.url ?? homeAddress;
    this.components = [this.bars, ...pageComponents.map((make) => make(this))];
    this.#told = { address: this.address, title: "", icon: undefined, progress: 0, fillsScreen: false };
    this.#tell((component) => component.uriChanged?.(this.address, this.address));
    void this.#showTab(args);
    this.onDispose(
      this.#tabs.state.subscribe(() => this.#checkTab()),
      page.onTop.subscribe(() => this.#onCovered()),
    );
    afterFrame(() => this.reporter.report("browser_show", { tabs_count: String(this.#tabs.state.value.tabs.length) }));
  }

  /** Of the page on the screen, as the host has named it. No page can say another one. */
  get address(): string {
    return this.frame?.page?.address ?? this.#wanted;
  }

  get title(): string {
    return this.frame?.page?.title ?? "";
  }

  get icon(): string | undefined {
    return this.frame?.page?.icon;
  }

  /** From 0 to 100. */
  get progress(): number {
    return progressOf[this.frame?.progress ?? "asked"];
  }

  /** What a reload needs. It ends a temporary chat, and with it the tab forgets what was read beside that. */
  get kept(): BrowserPageArgs {
    const { tabId: tab, address: url, frame, args } = this;
    const { origin } = args;
    return services.temporaryChat.isOn ? { tab, origin } : { tab, url, index: frame?.index ?? args.index, origin };
  }

  /** Shows an address in this tab, and returns which one that is in the end. */
  load(address: string): string {
    const shown = this.#replaced(address) ?? address;
    this.frame?.load(shown);
    return shown;
  }

  /** "Back" stops a new page that is on its way, once, then leads through the tab. Returns false on its first page. */
  goBack(): boolean {
    const { frame } = this;
    this.bars.hold();
    if (frame?.progress === "asked" && !frame.isGoingBack && !frame.wasStopped) frame.stop();
    else if (frame?.canGoBack) frame.back();
    else return false;
    return true;
  }

  goForward(): void {
    if (this.frame?.canGoForward) this.frame.forward();
  }

  refresh(): void {
    if (!this.components.some((component) => component.refresh?.())) this.frame?.reload();
  }

  takeAnswer(path: string | undefined, answer: unknown): void {
    if (path === "/browser/search") void showTyped(this, answer as string);
    else void this.openResult(Promise.resolve(answer as BrowserPageArgs));
  }

  /** What another page of the app has answered for the browser. */
  async openResult(coming: Promise<BrowserPageArgs | undefined>): Promise<void> {
    const result = await coming;
    if (!result || this.disposed) return;
    if (result.tab !== this.tabId) await this.switchToTab(result);
    else if (result.url) this.load(result.url);
  }

  /** This page shows another tab from now on. */
  async switchToTab(args: BrowserPageArgs): Promise<void> {
    this.tabId = args.tab;
    await this.#showTab(args);
  }

  /** The tabs take this page's place. */
  openTabsPage(): void {
    this.#tell((component) => component.hidden?.(true));
    void pages.replace("/browser/tabs", { openFromBrowserPage: true });
  }

  /** A page wants a window of its own. The tab shows it in its place. */
  openWindow(address: string): void {
    if (this.takeOver(address, navigator.userActivation.isActive) || !webAddress(address)) return;
    this.bars.show();
    this.frame?.follow(address);
  }

  /** A page leads on to an address that the app itself opens. */
  takeOver(address: string, isWanted: boolean): boolean {
    const link = services.deepLinkRouter.universalLink(address);
    const replaced = link ? undefined : this.#replaced(address);
    if (link) {
      logInfo(tag, "process applink");
      // No web page may open things of the app by itself.
      if (isWanted) void services.deepLinkRouter.handleJumpLink(link, this.address);
    } else if (replaced) this.frame?.load(replaced);
    return Boolean(link ?? replaced);
  }

  /** A picture of what the page shows. `width` is in pixels. Undefined where there is nothing to see. */
  async capture(width: number): Promise<Blob | undefined> {
    const { frame } = this;
    if (!frame?.page || frame.failure) return undefined;
    if (webAddress(frame.page.address)) return frame.capture(width);
    return this.components.find(({ capture }) => capture)?.capture?.();
  }

  override dispose(): void {
    super.dispose();
    this.frame?.silence(); // nobody could stop it
    this.#leaveTab();
    this.#tell((component) => component.dispose?.());
  }

  #replaced(address: string): string | undefined {
    for (const component of this.components) {
      const other = component.replaceAddress?.(address);
      if (other && other !== address) return other;
    }
    return undefined;
  }

  async #showTab({ tab: id, url, ledBy, index }: BrowserPageArgs): Promise<void> {
    this.#leaveTab();
    const release = this.#tabs.hold(id);
    this.#leaveTab = release;
    this.#tabs.switchTab(id);
    const known = this.#tabs.state.value.tabs.find((tab) => tab.id === id);
    const tab = known ?? (await this.#tabs.getTab(id));
    if (this.disposed || this.tabId !== id) return;
    if (tab && !this.#tabs.hasEnded(tab)) this.#showFrame(tab, url, ledBy, index);
    else this.page.close(); // it was closed meanwhile
  }

  #showFrame(
    tab: TabEntity,
    given: string | undefined,
    ledBy: string | undefined,
    keptIndex = tab.currentPageIndex,
  ): void {
    const wanted = given ?? currentTabPage(tab).url;
    if (wanted === homeAddress) {
      void pages.replace("/discovery");
      return;
    }
    const url = this.#replaced(wanted) ?? wanted;
    const index = tab.pages[keptIndex]?.url === url ? keptIndex : tab.currentPageIndex;
    const frame = frameOfTab(tab, index);
    this.#wanted = url;
    this.frame = frame;
    this.#follow(frame);
    if (frame.page?.address !== url && frame.page?.asked !== url) {
      // A tab keeps its address also when the page never comes.
      if (tab.pages.length === 0) void this.#tabs.tabUpdatePages(tab, [newTabPage(url, { ledBy })], 0);
      frame.load(url, ledBy);
    } else if (frame.hasContent) this.#hear();
    else frame.reload(ledBy);
  }

  #follow(frame: WebFrame): void {
    const stops = [
      frame.subscribe(() => this.#hear()),
      frame.touch.subscribe((touch) => touch && this.#tell((component) => component.touched?.(touch))),
      frame.scroll.subscribe((scroll) => this.#tell((component) => component.scrolled?.(scroll))),
      frame.selection.subscribe((text) => this.#tell((component) => component.selectionChanged?.(text))),
      frame.untranslated.subscribe(() => this.#tell((component) => component.untranslated?.())),
    ];
    const release = this.#leaveTab;
    this.#leaveTab = () => {
      for (const stop of stops) stop();
      release();
    };
  }

  #onCovered(): void {
    const { page, tabId: tab, address: url, frame } = this;
    if (!page.onTop.value) {
      this.#tell((component) => component.hidden?.(false));
      return;
    }
    this.#tabs.switchTab(tab);
    // The tab has begun anew on a page above, which has ended this frame.
    if (frame?.disposed) void this.#showTab({ tab, url, ledBy: frame.page?.ledBy });
  }

  /** The tab was closed elsewhere. */
  #checkTab(): void {
    const { loading, tabs } = this.#tabs.state.value;
    if (this.frame && !loading && !tabs.some(({ id }) => id === this.tabId)) this.page.close();
  }

  /** The frame has changed. */
  #hear(): void {
    const frame = this.frame!;
    if (frame.isBlank) {
      this.#leaveBlankPage(frame);
      return;
    }
    const before = this.#told;
    const { address, title, icon, progress } = this;
    const { fillsScreen } = frame;
    this.#told = { address, title, icon, progress, fillsScreen };
    if (address !== before.address) {
      logInfo(tag, "uri changed");
      this.#tell((component) => component.uriChanged?.(before.address, address));
    }
    const { question } = frame;
    const isCounted = address === this.#counted.address && question === this.#counted.question;
    if (progress >= progressOf.begun && !isCounted) {
      this.#counted = { address, question };
      this.reporter.report("browser_page_show");
    }
    if (title && title !== before.title) this.#tell((component) => component.titleChanged?.(title));
    if (icon && icon !== before.icon) this.#tell((component) => component.iconChanged?.(icon));
    if (progress !== before.progress) {
      logInfo(tag, `onWebViewProgressChanged ${progress}`);
      this.#tell((component) => component.progressChanged?.(progress));
      if (progress === 100 && !frame.failure) this.#tell((component) => component.loadStopped?.(address));
    }
    if (fillsScreen !== before.fillsScreen) this.bars[fillsScreen ? "hide" : "show"]();
    this.notifyListenersSafely();
  }

  /** A download, or an address for another app, has left nothing to see. */
  #leaveBlankPage(frame: WebFrame): void {
    if (frame.canGoBack) frame.back();
    else {
      this.page.close();
      void this.#tabs.removeTab(this.tabId);
    }
  }

  #tell(event: (component: BrowserPageComponent) => unknown): void {
    for (const component of this.components) event(component);
  }
}
