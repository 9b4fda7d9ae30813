import type { VisitHistoryEntity } from "../../data/tables/coreTables";
import { BrowserVisitHistoryType } from "../../foundation/enumerations";
import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { showConfirmDialog } from "../../ui/overlay/showConfirmDialog";
import type { PageHandle } from "../../ui/pages/StackEntry";
import { searchAgentTaskUrl, searchAnswersUrl } from "../../ui/web/searchAddresses";
import { openInCurrentTab } from "../discover/openInCurrentTab";
import type { BrowserPageArgs } from "../page/BrowserPageArgs";
import { pathBelow } from "../page/pathBelow";
import { idOf } from "./SearchSessions";
import type { SearchSession } from "./searchSessionsApi";
import { VisitedPages } from "./VisitedPages";

export const historyTabs = { searches: 0, pages: 1 } as const;

/** What the page with the history can do. One thing at a time: until it's done, nothing else is. */
export class HistoryViewModel extends Notifier {
  readonly visited = new VisitedPages();
  readonly searches = services.searchQueryService.sessions;
  tab: number = historyTabs.searches;
  isBusy = false;
  readonly #page: PageHandle;
  readonly #history = services.visitHistory;
  readonly #tabs = services.browserTabs;

  constructor(page: PageHandle) {
    super();
    this.#page = page;
    void this.searches.refresh();
  }

  turnTo(tab: number): void {
    this.tab = tab;
    this.notifyListenersSafely();
  }

  /** One that the search agent has answered opens its run, any other its page with the answer. */
  async openSearch({ uid, title = "", oldVersion, oldVersionConvId }: SearchSession): Promise<void> {
    const run = oldVersion ? oldVersionConvId : undefined;
    if (this.isBusy || !(run ?? uid)) return;
    await this.leaveFor(run ? searchAgentTaskUrl(title, run) : searchAnswersUrl(title, { id: uid! }));
  }

  async removeSearch(session: SearchSession): Promise<void> {
    if (this.isBusy || !idOf(session)) return;
    const answer = showConfirmDialog({ title: text("deleteConfirm"), confirmText: text("commonDelete") });
    if (await answer) await this.whileBusy(() => this.searches.remove(session));
  }

  open({ url, type }: VisitHistoryEntity): Promise<void> {
    return this.whileBusy(async () => {
      if (await this.#tabs.getCurrentTabModel()) await this.#history.put({ url, type });
      await this.leaveFor(url);
    });
  }

  /** Closes the page, and the browser opens the address in its current tab. */
  async leaveFor(url: string): Promise<void> {
    if (pathBelow() !== "/browser") return openInCurrentTab(url); // nobody would take the answer
    const tab = await this.#tabs.getCurrentTabModel();
    const result: BrowserPageArgs | undefined = tab && { tab: tab.id, url };
    this.#page.close(result);
  }

  async remove({ url }: VisitHistoryEntity): Promise<void> {
    const answer = showConfirmDialog({ title: text("deleteConfirm"), confirmText: text("commonDelete") });
    if (await answer) await this.whileBusy(() => this.#history.remove(url));
  }

  async clear(): Promise<void> {
    if (this.isBusy) return;
    const { url, search } = BrowserVisitHistoryType;
    const areSearches = this.tab === historyTabs.searches;
    const answer = showConfirmDialog({
      title: text("deleteConfirm"),
      content: text(areSearches ? "clearSearchesExplanation" : "clearVisitsExplanation"),
      confirmText: text("commonDelete"),
    });
    if (!(await answer)) return;
    await this.whileBusy(async () => {
      await this.#history.clear(areSearches ? search : url);
      if (areSearches) await this.searches.clearAll();
    });
  }

  async whileBusy(action: () => Promise<unknown>): Promise<void> {
    if (this.isBusy) return;
    this.isBusy = true;
    try {
      await action();
    } finally {
      this.isBusy = false;
    }
  }

  override dispose(): void {
    this.visited.dispose();
    super.dispose();
  }
}
