/*
 * Keeps the state behind a history page with two tabs and carries out what is tapped there.
 * Opening a search or a visited page ends in `leaveFor`, which hands the address to the browser
 * below by closing this page, or opens it directly. Deletions ask first and then run under a
 * cover. The list of searches belongs to a shared service and outlives the page, while the list of
 * visited pages is made and disposed of here.
 */
import type { VisitHistoryEntity } from "../../data/tables/coreTables";
import { BrowserVisitHistoryType } from "../../foundation/enumerations";
import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { showConfirmDialog } from "../../ui/overlay/showConfirmDialog";
import { coverWhile } from "../../ui/overlay/showLoading";
import type { PageHandle } from "../../ui/pages/StackEntry";
import { showNotStored } from "../../ui/showNotStored";
import { searchAgentTaskUrl, searchAnswersUrl } from "../../ui/web/searchAddresses";
import { openInCurrentTab } from "../discover/openInCurrentTab";
import type { BrowserPageArgs } from "../page/BrowserPageArgs";
import { pathBelow } from "../page/pathBelow";
import { idOf } from "./SearchSessions";
import type { SearchSession } from "./searchSessionsApi";
import { VisitedPages } from "./VisitedPages";

export const historyTabs = { searches: 0, pages: 1 } as const;

/** What the page with the history can do. While something is being deleted, the page takes no taps. */
export class HistoryViewModel extends Notifier {
  readonly visited = new VisitedPages();
  readonly searches = services.searchQueryService.sessions;
  tab: number = historyTabs.searches;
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
    // The run counts only while `oldVersion` is set. With `{ uid: "u", oldVersion: true,
    // oldVersionConvId: "r" }` the run `r` opens; without the flag the same search opens the
    // answers page for `u`. With neither id to go by, the tap does nothing.
    const run = oldVersion ? oldVersionConvId : undefined;
    if (!(run ?? uid)) return;
    await this.leaveFor(run ? searchAgentTaskUrl(title, run) : searchAnswersUrl(title, { id: uid! }));
  }

  async removeSearch(session: SearchSession): Promise<void> {
    if (idOf(session) && (await confirmDeletion())) await coverWhile(this.searches.remove(session));
  }

  async open({ url, type }: VisitHistoryEntity): Promise<void> {
    // Only `url` and `type` are passed on, so that the title and icon already stored stay as they
    // are. The visit is written before `leaveFor`, which may close this page.
    if (await this.#tabs.getCurrentTabModel()) await this.#history.put({ url, type });
    await this.leaveFor(url);
  }

  /** The browser below opens the address in its current tab. Where there is none, it comes above this page. */
  async leaveFor(url: string): Promise<void> {
    if (pathBelow() !== "/browser") return openInCurrentTab(url);
    const tab = await this.#tabs.getCurrentTabModel();
    // Without a current tab the result is undefined, and the page closes without handing over an
    // address.
    const result: BrowserPageArgs | undefined = tab && { tab: tab.id, url };
    this.#page.close(result);
  }

  async remove({ url }: VisitHistoryEntity): Promise<void> {
    // A declined dialog ends here silently; the notice is for a confirmed deletion that failed.
    // The list needs no update from here, because `visited` watches the table.
    if ((await confirmDeletion()) && !(await coverWhile(this.#history.remove(url)))) showNotStored();
  }

  async clear(): Promise<void> {
    const { url, search } = BrowserVisitHistoryType;
    // Read once, before the dialog waits for its answer, so that the kind named in the dialog is
    // the kind deleted even if `tab` changes meanwhile.
    const areSearches = this.tab === historyTabs.searches;
    const answer = showConfirmDialog({
      title: text("deleteConfirm"),
      content: text(areSearches ? "clearSearchesExplanation" : "clearVisitsExplanation"),
      confirmText: text("commonDelete"),
    });
    if (!(await answer)) return;
    const isCleared = await coverWhile(this.#history.clear(areSearches ? search : url));
    if (!isCleared) return showNotStored();
    // Searches lie both on the device and with the service. The device comes first, and when that
    // fails the service isn't asked at all.
    if (areSearches) await coverWhile(this.searches.clearAll());
  }

  override dispose(): void {
    this.visited.dispose();
    super.dispose();
  }
}

function confirmDeletion(): Promise<true | undefined> {
  return showConfirmDialog({
    title: text("deleteConfirm"),
    content: text("deletionCannotBeUndone"),
    confirmText: text("commonDelete"),
  });
}
