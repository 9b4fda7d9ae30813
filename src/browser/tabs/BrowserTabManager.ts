import type { TabPage } from "../../data/records/TabPage";
import type { TabEntity } from "../../data/tables/coreTables";
import { currentAccount } from "../../foundation/account";
import { logInfo, logWarning } from "../../foundation/log/logger";
import { services } from "../../foundation/services";
import { readSetting, writeSetting } from "../../foundation/storage/readSetting";
import { until } from "../../foundation/until";
import { ValueStream } from "../../platform/ValueStream";
import { forgetSiteIcons } from "../../ui/pictures/siteIcons";
import { clearWebData } from "../../ui/web/clearWebData";
import type { FrameEntry } from "../../ui/web/FrameHistory";
import { keptFrames } from "../../ui/web/keptFrames";
import { autoCloseCutoffMs } from "./autoClose";
import type { BrowserTabRepository, TabChange } from "./BrowserTabRepository";
import type { TabPictures } from "./TabPictures";
import { TemporaryTabs } from "./TemporaryTabs";
import { isHomeTab, tabPagesFrom } from "./tabPages";

const tag = "tab";
/** Shown for tabs without a picture of their own. */
export const homePicture = "tab-tessor-home-snapshot";

/** A tab, as far as its id goes. Records of tabs grow old, their ids don't. */
export type TabId = number | Pick<TabEntity, "id">;
const idOf = (tab: TabId) => (typeof tab === "number" ? tab : tab.id);

/** Under which `keptFrames` keeps a tab's frame. */
export const frameKeyOf = (tab: TabId) => `tab ${idOf(tab)}`;

export interface BrowserTabState {
  /** Until the tabs have been read for the first time. */
  readonly loading: boolean;
  /** In the order in which they were opened. */
  readonly tabs: readonly TabEntity[];
  readonly currentTab: TabEntity | undefined;
  /** -1 without one */
  readonly currentTabId: number;
}

/** The account's tabs: which there are, which one is current, what pages they have gone through and how they look. */
export class BrowserTabManager {
  readonly state: ValueStream<BrowserTabState>;
  readonly pictures: TabPictures;
  readonly #store: BrowserTabRepository;
  readonly #account = currentAccount.value;
  readonly #temporaryChat = services.temporaryChat;
  readonly #temporary = new TemporaryTabs();
  readonly #stops: readonly (() => void)[];
  /** On open pages, once for each. They stay, however long they were not used. */
  readonly #held: number[] = [];
  /** Created, and not yet among those that the watch has told of. */
  readonly #unseen = new Map<number, TabEntity>();
  /** How often somebody has chosen a tab. */
  #choices = 0;
  #pageWrites: Promise<unknown> = Promise.resolve();
  /** The latest home page's beginning. */
  #start: Promise<void> = Promise.resolve();

  constructor(store: BrowserTabRepository, pictures: TabPictures) {
    this.#store = store;
    this.pictures = pictures;
    const currentTabId = readSetting("browserCurrentTab");
    this.state = new ValueStream<BrowserTabState>({ loading: true, tabs: [], currentTab: undefined, currentTabId });
    this.#stops = [
      store.watchAllTabEntities((tabs) => this.#takeTabs(tabs)),
      this.#temporaryChat.subscribe(() => void this.#forgetTemporaryChat()),
    ];
  }

  dispose(): void {
    for (const stop of this.#stops) stop();
    this.pictures.dispose();
  }

  /** Resolves with the tabs that are stored. */
  async loaded(): Promise<readonly TabEntity[]> {
    await until(this.state, () => !this.state.value.loading);
    return this.state.value.tabs;
  }

  /** For the home page, each time it opens: an empty tab is the current one, unless a page of the browser is open. */
  async initTabsForAccount(): Promise<void> {
    this.#start = this.#beginEmpty();
    await this.#start;
    const { tabs } = this.state.value;
    await this.pictures.removeAllBut([homePicture, ...tabs.flatMap(({ snapshotFilePath }) => snapshotFilePath ?? [])]);
  }

  /** A page shows the tab until it calls the result. */
  hold(tab: TabId): () => void {
    const id = idOf(tab);
    this.#held.push(id);
    let holds = true;
    return () => {
      if (holds) this.#held.splice(this.#held.indexOf(id), 1);
      holds = false;
    };
  }

  switchTab(tab: TabId): void {
    const id = idOf(tab);
    this.#choices++;
    if (id >= 0 && id !== this.state.value.currentTabId) this.#publish({ currentTabId: id });
  }

  async getCurrentTabModel(): Promise<TabEntity | undefined> {
    const tab = await this.getTab(readSetting("browserCurrentTab"));
    if (!tab) logWarning(tag, "getCurrentTabModel: current tab is deleted");
    return tab;
  }

  /** The tab for what somebody opens: the current one, or in a temporary chat one that ends with it. */
  async tabToOpenIn(): Promise<TabEntity | undefined> {
    await this.#start.catch(() => {}); // until then it's the one that was read last
    const tab = await this.getCurrentTabModel();
    return tab && !this.#temporary.isPassing(tab.id) ? tab : this.createBrowserTab();
  }

  /** The temporary chat beside it is over, and it is about to close. Nothing may show it any more, as after a reload. */
  hasEnded(tab: TabId): boolean {
    return this.#temporary.hasEnded(idOf(tab));
  }

  async getTab(tab: TabId): Promise<TabEntity | undefined> {
    const stored = await this.#store.getTabById(idOf(tab));
    return stored && this.#temporary.asShown(stored);
  }

  /** The new tab is the current one. Undefined when it can't be stored. */
  async createBrowserTab(pages: readonly TabPage[] = []): Promise<TabEntity | undefined> {
    const tab = await this.#create(pages);
    if (tab) this.switchTab(tab);
    return tab;
  }

  /** After the current tab comes the one before it, else the next. There is always one. */
  async removeTab(tab: TabId): Promise<void> {
    const id = idOf(tab);
    const tabs = await this.#store.getAllTabs();
    const index = tabs.findIndex((each) => each.id === id);
    if (tabs.length > 0 && index < 0) {
      logWarning(tag, `cannot find tab: ${id}, it may be removed`);
      return;
    }
    logInfo(tag, `removeTab: ${id}`);
    const next = tabs[index - 1] ?? tabs[index + 1];
    // Before the row goes: what hears of that finds the new current tab.
    if (next && id === readSetting("browserCurrentTab")) this.switchTab(next);
    if (tabs.length > 0 && (await this.#store.removeTab(id))) this.#forget([id], tabs);
    if (!next) await this.createBrowserTab();
  }

  async clearAllTabs(): Promise<void> {
    const tabs = await this.#store.getAllTabs();
    if (await this.#store.clearAllTabs()) {
      const all = tabs.map(({ id }) => id);
      this.#forget(all, tabs);
    }
    await this.createBrowserTab();
  }

  /** Closes the tabs that nobody has used for the period that the user has chosen. */
  async clearOutdatedTabs(createIfEmpty = true): Promise<void> {
    const { tabs } = this.state.value;
    const removed = await this.#store.removeTabsBefore(autoCloseCutoffMs(), this.#held);
    if (removed.length) logInfo(tag, `clearOutdatedTabs, delete: ${removed.length} records`);
    this.#forget(removed, tabs);
    if (createIfEmpty && (await this.#store.getAllTabs()).length === 0) await this.createBrowserTab();
  }

  /** Asks once more before it switches, since it has to look for the tab. */
  async switchToEmptyTab(isWanted = () => true): Promise<void> {
    const current = await this.#store.getTabById(readSetting("browserCurrentTab"));
    if (current?.pages.length !== 0) {
      const empty = (await this.#store.getLastEmptyTab()) ?? (await this.#create([]));
      if (empty && isWanted()) {
        logInfo(tag, `switch to empty tab: ${empty.id}`);
        this.switchTab(empty);
      }
    }
    await this.#cleanUpEmptyTabs();
  }

  /**
   * Stores a tab's pages, given as a list or made from the stored ones. Writers take turns, so that none undoes what
   * another one has written.
   */
  tabUpdatePages(
    tab: TabId,
    pages: readonly TabPage[] | ((stored: readonly TabPage[]) => readonly TabPage[]),
    index?: number,
  ): Promise<boolean> {
    return this.#inTurn(async () => {
      const make = typeof pages === "function" ? pages : () => pages;
      const stored = typeof pages === "function" ? (await this.getTab(tab))?.pages : [];
      if (!stored) return false;
      return this.#update(tab, { pages: make(stored), ...(index !== undefined && { currentPageIndex: index }) });
    });
  }

  /** Keeps what is known of a page, wherever it stands among the tab's. */
  notePage(tab: TabId, address: string, known: Partial<TabPage>): Promise<boolean> {
    return this.tabUpdatePages(tab, (stored) =>
      stored.map((page) => (page.url === address ? { ...page, ...known } : page)),
    );
  }

  /** Takes over the list of pages that the tab's frame keeps. */
  async updatePagesFromHistory(tab: TabId, pages: readonly FrameEntry[], index: number): Promise<boolean> {
    if (pages.length === 0) return false;
    if (this.#temporaryChat.isOn) {
      const former = this.#temporary.isPassing(idOf(tab)) ? await this.#store.getTabById(idOf(tab)) : undefined;
      await this.#temporary.noteSearches(pages, former?.pages);
    }
    return this.tabUpdatePages(tab, (stored) => tabPagesFrom(pages, stored), index);
  }

  /** The tab begins anew with one page, and without a picture: until the page has come that would look like it. */
  tabNavigationToNewPage(tab: TabId, page: TabPage): Promise<boolean> {
    return this.#inTurn(async () => {
      const id = idOf(tab);
      logInfo(tag, `tabNavigationToNewPage: ${id}`);
      keptFrames.end(frameKeyOf(id));
      const former = (await this.#store.getTabById(id))?.snapshotFilePath;
      const change = { pages: [page], currentPageIndex: 0, snapshotFilePath: "" };
      if (!(await this.#update(id, change))) return false;
      if (former && !this.#temporary.isPassing(id)) void this.pictures.remove(former);
      // The watch tells of it later, and a page that shows the tab now would take up its former pages.
      this.#publish({ tabs: this.state.value.tabs.map((each) => (each.id === id ? { ...each, ...change } : each)) });
      return true;
    });
  }

  /**
   * Keeps a picture of what the tab shows, or without one forgets the former. That of an empty tab also stands for those
   * that have none.
   */
  async putSnapshot(tab: TabId, picture?: Blob): Promise<void> {
    if (this.#temporary.isPassing(idOf(tab))) return; // it keeps that of before
    const name = picture ? `tab-${idOf(tab)}-snapshot-${crypto.randomUUID()}` : "";
    if (picture) await this.pictures.put(name, picture);
    const unused = await this.#inTurn(async () => {
      const before = await this.#store.getTabById(idOf(tab));
      if (picture && before?.pages.length === 0) await this.pictures.put(homePicture, picture);
      const isNoted = before !== undefined && (await this.#update(tab, { snapshotFilePath: name }));
      return isNoted ? before.snapshotFilePath : name;
    });
    if (unused) await this.pictures.remove(unused);
  }

  /** Forgets all that browsing has left on the device and at the host. Every step runs; the answer is whether all did. */
  async clearBrowsingHistory(): Promise<boolean> {
    const { visitHistory, faviconManager } = services;
    // Those that are left begin anew, and would ask their sites once more.
    for (const tab of this.state.value.tabs) keptFrames.end(frameKeyOf(tab));
    const steps = [
      clearWebData(),
      visitHistory.clear("url", "search").then((cleared) => {
        if (!cleared) throw new Error("The visits are still there.");
      }),
      faviconManager.clear().finally(forgetSiteIcons),
      this.pictures.clear(),
    ];
    const ends = await Promise.allSettled(steps);
    const failures = ends.filter((end) => end.status === "rejected");
    for (const { reason } of failures) logWarning(tag, "clearBrowsingHistory error", reason);
    await this.clearAllTabs();
    return failures.length === 0;
  }

  async #beginEmpty(): Promise<void> {
    await this.#forgetTemporaryChat();
    const choices = this.#choices;
    const isUnused = () => this.#held.length === 0 && this.#choices === choices;
    await this.loaded();
    await this.clearOutdatedTabs(false);
    if (isUnused()) await this.switchToEmptyTab(isUnused);
  }

  async #create(pages: readonly TabPage[]): Promise<TabEntity | undefined> {
    const tab = await this.#store.createTab({ pages });
    if (!tab) return undefined;
    logInfo(tag, `create tab: ${tab.id}`);
    this.#unseen.set(tab.id, tab);
    this.#temporary.add(tab.id);
    this.#publish({ tabs: [...this.state.value.tabs.filter(({ id }) => id !== tab.id), tab] });
    return tab;
  }

  /** What was read and asked in a temporary chat goes with the mode, or with the app. */
  async #forgetTemporaryChat(): Promise<void> {
    // The mode also ends with the account. Then this waits for the account's next start: the settings are another one's.
    if (this.#temporaryChat.isOn || this.#account.hasEnded) return;
    if (this.#temporary.forgetPassing()) this.#takeTabs(await this.#store.getAllTabs());
    await this.#temporary.end((id) => this.removeTab(id));
  }

  async #cleanUpEmptyTabs(): Promise<void> {
    const tabs = await this.#store.getAllTabs();
    const kept = [readSetting("browserCurrentTab"), ...this.#held];
    const empty = tabs.filter((tab) => isHomeTab(tab) && !kept.includes(tab.id)).map(({ id }) => id);
    for (const id of empty) await this.#store.removeTab(id);
    this.#forget(empty, tabs);
  }

  async #update(tab: TabId, change: TabChange): Promise<boolean> {
    if (this.#temporary.isPassing(idOf(tab))) {
      this.#temporary.pass(idOf(tab), change);
      this.#publish({ tabs: this.state.value.tabs.map((each) => this.#temporary.asShown(each)) });
      return true;
    }
    const updated = await this.#store.updateTab(idOf(tab), change);
    if (!updated) logWarning(tag, `${change.pages ? "tabUpdatePages" : "tabUpdateProperty"} error: ${idOf(tab)}`);
    return updated !== undefined;
  }

  #inTurn<T>(write: () => Promise<T>): Promise<T> {
    const written = this.#pageWrites.then(write);
    this.#pageWrites = written.catch(() => {});
    return written;
  }

  /** What belonged to closed tabs. */
  #forget(ids: readonly number[], tabs: readonly TabEntity[]): void {
    for (const id of ids) {
      logInfo("browser", `dispose tab: ${id}`);
      this.#unseen.delete(id);
      keptFrames.end(frameKeyOf(id));
      const picture = tabs.find((tab) => tab.id === id)?.snapshotFilePath;
      if (picture) void this.pictures.remove(picture);
    }
  }

  #takeTabs(stored: readonly TabEntity[]): void {
    for (const { id } of stored) this.#unseen.delete(id);
    const tabs = [...stored, ...this.#unseen.values()].map((tab) => this.#temporary.asShown(tab));
    const currentTabId = readSetting("browserCurrentTab");
    const isThere = tabs.some(({ id }) => id === currentTabId);
    this.#publish({ loading: false, tabs, currentTabId: isThere ? currentTabId : (tabs.at(-1)?.id ?? currentTabId) });
  }

  /** The current tab and its id change in one step. */
  #publish(change: Partial<BrowserTabState>): void {
    const state = { ...this.state.value, ...change };
    if (state.currentTabId !== readSetting("browserCurrentTab")) {
      logInfo(tag, `set currentTabId: ${state.currentTabId}`);
      void writeSetting("browserCurrentTab", state.currentTabId);
    }
    this.state.set({ ...state, currentTab: state.tabs.find(({ id }) => id === state.currentTabId) });
  }
}
