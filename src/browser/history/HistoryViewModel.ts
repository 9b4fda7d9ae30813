import type { VisitHistoryEntity } from "../../data/tables/coreTables";
import { BrowserVisitHistoryType } from "../../foundation/enumerations";
import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { showConfirmDialog } from "../../ui/overlay/showConfirmDialog";
import type { PageHandle } from "../../ui/pages/StackEntry";
import type { BrowserPageArgs } from "../page/BrowserPageArgs";
import { VisitedPages } from "./VisitedPages";

/** What the page with the history can do. One thing at a time: until it's done, nothing else is. */
export class HistoryViewModel extends Notifier {
  readonly visited = new VisitedPages();
  isBusy = false;
  readonly #page: PageHandle;
  readonly #history = services.visitHistory;
  readonly #tabs = services.browserTabs;

  constructor(page: PageHandle) {
    super();
    this.#page = page;
  }

  open({ url, type }: VisitHistoryEntity): Promise<void> {
    return this.whileBusy(async () => {
      if (await this.#tabs.getCurrentTabModel()) await this.#history.put({ url, type });
      await this.leaveFor(url);
    });
  }

  /** Answers the address to the browser, for its current tab. */
  async leaveFor(url: string): Promise<void> {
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
    const answer = showConfirmDialog({
      title: text("deleteConfirm"),
      content: text("clearVisitsExplanation"),
      confirmText: text("commonDelete"),
    });
    if (await answer) await this.whileBusy(() => this.#history.clear(BrowserVisitHistoryType.url));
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
