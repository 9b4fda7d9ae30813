/*
 * Stands between the tab manager page and the shared browserTabs service. It keeps no copy of the
 * tabs: the getters read the service's state at each call, and a change there is passed on to the
 * listeners. Opening a tab leaves the page at once. Actions that have to wait for the service
 * first go through #leaveFor, since the user can move on meanwhile.
 */
import type { TabEntity } from "../../data/tables/coreTables";
import { logInfo } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { showConfirmDialog } from "../../ui/overlay/showConfirmDialog";
import type { PageHandle } from "../../ui/pages/StackEntry";
import { showNotStored } from "../../ui/showNotStored";
import { openSearchPage } from "../discover/openSearchPage";
import { openTab } from "./openTab";

const tag = "BrowserTabViewModel";
const mostTabs = 15;

/** The page with all tabs. It always ends with one of them in its place. */
export class TabManagerViewModel extends Notifier {
  readonly #tabs = services.browserTabs;
  readonly #page: PageHandle;
  #isBusy = false;

  constructor(page: PageHandle) {
    super();
    this.#page = page;
    this.#report("tabs_show");
    this.onDispose(
      this.#tabs.state.subscribe(() => this.notifyListenersSafely()),
      this.#tabs.hold(this.currentTabId), // the home page's start takes it from no open page
    );
    // The clean-up waits for the tabs to be loaded, but nothing waits for the clean-up. What it
    // changes in the state reaches the page through the subscription above.
    void this.#tabs.loaded().then(() => this.#tabs.clearOutdatedTabs());
  }

  get tabs(): readonly TabEntity[] {
    return this.#tabs.state.value.tabs;
  }

  get currentTabId(): number {
    return this.#tabs.state.value.currentTabId;
  }

  get canAdd(): boolean {
    // With 14 tabs there is room for one more, with 15 there is none.
    return this.tabs.length < mostTabs;
  }

  open(tab: TabEntity): void {
    // Reported before the switch, so that `current_tab_index` still tells which tab the user comes
    // from.
    this.#report("browser_tabs_tab_click", tab);
    logInfo(tag, `onSwitchToTab: ${tab.id}`);
    this.#tabs.switchTab(tab);
    openTab(tab);
  }

  async add(): Promise<void> {
    if (!this.canAdd) return;
    this.#report("browser_tabs_new_tab_click");
    logInfo(tag, "onAddNewTab");
    await this.#alone(async () => {
      const tab = await this.#tabs.createBrowserTab();
      // Without a new tab the page closes and a message says so. With one, the search page opens
      // on top of it, but only if the user is still here.
      if (!tab) {
        this.#page.close();
        showNotStored();
      } else if (this.#leaveFor(tab)) void openSearchPage();
    });
  }

  /** The last tab leaves an empty one in its place. */
  async remove(tab: TabEntity): Promise<void> {
    this.#report("browser_tabs_close_tab_click", tab);
    logInfo(tag, `onRemoveTab: ${tab.id}`);
    // Has to be found out before the removal, which changes the list. The page is left only if
    // this was the last tab; otherwise the user goes on with the other cards.
    const wasOnly = this.tabs.length === 1 && this.tabs[0]!.id === tab.id;
    await this.#tabs.removeTab(tab);
    if (!wasOnly) return;
    logInfo(tag, "onRemoveTab: last tab");
    this.#leaveFor(await this.#tabs.getCurrentTabModel());
  }

  async clear(): Promise<void> {
    logInfo(tag, "onClearAllTabs");
    const answer = showConfirmDialog({ title: text("closeAllTabs"), confirmText: text("closeAllTabs") });
    if (!(await answer)) return;
    await this.#alone(() => this.#tabs.clearAllTabs());
    await this.leave();
  }

  /** Back to the current tab. */
  async leave(): Promise<void> {
    logInfo(tag, "onCloseTabManager");
    this.#leaveFor(await this.#tabs.getCurrentTabModel());
  }

  /** Returns false when the user has gone elsewhere meanwhile. */
  #leaveFor(tab: TabEntity | undefined): boolean {
    // openTab replaces the current page. If another one has come on top during the wait, a late
    // answer would take that one away.
    const isHere = !this.disposed && this.#page.onTop.value;
    if (isHere) openTab(tab);
    return isHere;
  }

  /** A second tap makes no second tab. */
  async #alone(work: () => Promise<void>): Promise<void> {
    // A call that comes while another is at work is dropped, not queued.
    if (this.#isBusy) return;
    this.#isBusy = true;
    // `finally` frees the flag after a failure too, or no tab could be added until the page is
    // opened anew. The error still goes to the caller.
    await work().finally(() => {
      this.#isBusy = false;
    });
  }

  #report(event: string, tab?: TabEntity): void {
    // Places count from 1: the first tab gives "1". An id that isn't in the list gives -1 + 1, so
    // "0".
    const placeOf = (id: number) => String(this.tabs.findIndex((each) => each.id === id) + 1);
    services.eventTracker.reportEvent(event, {
      ...(tab && { tab_index: placeOf(tab.id) }),
      tabs_count: String(this.tabs.length),
      current_tab_index: event === "tabs_show" ? "0" : placeOf(this.currentTabId), // the page comes before its cards
    });
  }
}
