import { logInfo, logWarning } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import { pages } from "../../ui/pages/pages";
import type { PageHandle } from "../../ui/pages/StackEntry";
import { capture } from "../../ui/pictures/capture";
import { searchAnswersUrl } from "../../ui/web/searchAddresses";
import type { PageAssistantKind } from "../page/BrowserPageArgs";
import { isHomeTab } from "../tabs/tabPages";
import { openInCurrentTab } from "./openInCurrentTab";
import { openSearchPage, openTyped } from "./openSearchPage";
import type { PublishedAnswer } from "./PublishedAnswers";

const tag = "DiscoverPageViewModel";
/** Until what had covered the page is away, in ms. */
const settled = 500;

/** What the browser begins with. For an empty tab it is also that tab's page. */
export class DiscoverPageViewModel extends Notifier {
  readonly #page: PageHandle;
  readonly #kind: PageAssistantKind | undefined;
  readonly #tabs = services.browserTabs;
  /** How much is being opened from here, such as what was typed on the search page. */
  #openings = 0;
  /** Until the page is pictured. */
  #timer: ReturnType<typeof setTimeout> | undefined;
  /** What a picture of an empty tab shows. */
  content: HTMLElement | null = null;

  constructor(kind: PageAssistantKind | undefined, page: PageHandle) {
    super();
    this.#kind = kind;
    this.#page = page;
    logInfo(tag, "home page is shown by didPush");
    void services.publishedAnswers.refresh();
    services.eventTracker.reportEvent("discover_show");
    void this.#reportFavorites();
    this.onDispose(
      page.onTop.subscribe((isOnTop) => isOnTop && this.#pictureSoon()),
      () => clearTimeout(this.#timer),
    );
  }

  get isCurrentTabHome(): boolean {
    const { currentTab } = this.#tabs.state.value;
    return currentTab !== undefined && isHomeTab(currentTab);
  }

  /** The page opens with its search field above it, unless a reload has brought others there. */
  begin(): void {
    if (this.#page.onTop.value) void this.#open(openSearchPage(this.#kind));
  }

  takeAnswer(path: string | undefined, answer: unknown): void {
    if (path === "/browser/search") void this.#open(openTyped(answer as string, this.#kind));
  }

  search(): void {
    services.eventTracker.reportEvent("discover_search_click");
    void this.#open(openSearchPage());
  }

  openTabs(): void {
    services.eventTracker.reportEvent("discover_tabs_click");
    void this.#takePicture();
    void pages.push("/browser/tabs");
  }

  async openAnswer({ id, title }: PublishedAnswer, index: number): Promise<void> {
    services.eventTracker.reportEvent("discover_feed_item_click", { index: String(index) });
    await this.#open(openInCurrentTab(searchAnswersUrl(title, { id })));
  }

  async #open(opening: Promise<void>): Promise<void> {
    this.#openings += 1;
    await opening.finally(() => {
      this.#openings -= 1;
    });
  }

  #pictureSoon(): void {
    logInfo(tag, "discover page show");
    clearTimeout(this.#timer);
    this.#timer = setTimeout(() => {
      // The page would stand still for the picture while somebody waits for the next one.
      const isLeft = !this.#page.onTop.value || this.#openings > 0 || pages.isOpening;
      if (!isLeft) void this.#takePicture();
    }, settled);
  }

  async #takePicture(): Promise<void> {
    const { currentTab } = this.#tabs.state.value;
    if (!currentTab || !this.isCurrentTabHome || !this.content) return;
    try {
      const start = Date.now();
      const picture = await capture(this.content);
      if (!this.isCurrentTabHome) return; // a page has begun to load in it
      logInfo(tag, `home snapshot, cost: ${Date.now() - start}ms`);
      await this.#tabs.putSnapshot(currentTab, picture);
    } catch (error) {
      logWarning(tag, "capture home snapshot error", error);
    }
  }

  async #reportFavorites(): Promise<void> {
    const [favorites, tabs] = await Promise.all([services.bookmarks.loaded(), this.#tabs.loaded()]);
    const counts = { shortcuts_count: String(favorites.length), tabs_count: String(tabs.length) };
    services.eventTracker.reportEvent("search_show", counts);
  }
}
