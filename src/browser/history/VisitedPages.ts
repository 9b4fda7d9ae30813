import type { VisitHistoryEntity } from "../../data/tables/coreTables";
import { BrowserVisitHistoryType } from "../../foundation/enumerations";
import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import { RefreshController } from "../../ui/controls/lists/RefreshController";

const pageLength = 20;

/** The visited pages, the newest first, 20 more at a time. It begins anew with each visit, as long as it was before. */
export class VisitedPages extends Notifier {
  readonly paging = new RefreshController();
  /** Undefined until the device has answered. */
  rows: readonly VisitHistoryEntity[] | undefined;
  hasFailed = false;
  readonly #history = services.visitHistory;
  #count = pageLength;
  #reading: object | undefined;

  constructor() {
    super();
    this.onDispose(this.#history.watchVisits(() => this.refresh()));
  }

  async loadMore(): Promise<void> {
    this.#count = (this.rows?.length ?? 0) + pageLength;
    await this.refresh();
  }

  /** Only the last answer counts. */
  async refresh(): Promise<void> {
    const reading = {};
    this.#reading = reading;
    const count = this.#count;
    const rows = await this.#history.newest(BrowserVisitHistoryType.url, count + 1);
    if (this.#reading !== reading) return;
    this.hasFailed = !rows;
    if (rows) this.rows = rows.slice(0, count);
    if (!rows) this.paging.loadFailed();
    else if (rows.length > count) this.paging.loadComplete();
    else this.paging.loadNoData();
    this.notifyListenersSafely();
  }
}
