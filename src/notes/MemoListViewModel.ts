import type { MemoEntity } from "../data/tables/coreTables";
import { Notifier } from "../foundation/Notifier";
import { services } from "../foundation/services";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { RefreshController } from "../ui/controls/lists/RefreshController";
import { getNoteInfo, listNotes } from "./noteRequests";

const pageLength = 20;
/** A note's page may still be saving when it is closed, and so the list looks twice. */
const pausesBeforeLooks = [400, 3000];

/** The notes on the device, kept up to date by the service's list. More of them come at the end of the list. */
export class MemoListViewModel extends Notifier {
  readonly #notes = services.memoRepository;
  readonly paging = new RefreshController();
  #count = pageLength;
  #stopWatching = () => {};
  /** The load whose answer counts. */
  #load: object | undefined;
  /** How many the service has listed, when the last of them was changed, and whether there are more. */
  #listed = 0;
  #behind: number | undefined;
  #hasMore = false;
  /** Undefined until the device has answered. */
  rows: readonly MemoEntity[] | undefined;
  /** How the service's list could be had the last time. */
  state: "loading" | "loaded" | "failed" = "loading";

  constructor() {
    super();
    this.#watch();
    void this.refresh();
  }

  /** Begins anew. A page that is still on its way doesn't count any more. */
  refresh(): Promise<void> {
    this.#listed = 0;
    return this.#loadFrom(0);
  }

  /** However a note's page is left, the list tells afterwards what became of the note. A new one has no uid yet. */
  async refreshAfter(notePage: Promise<unknown>, uid?: string): Promise<void> {
    await notePage;
    for (const pause of pausesBeforeLooks) {
      await new Promise((resolve) => setTimeout(resolve, pause));
      if (!this.disposed) await (uid === undefined ? this.refresh() : this.#readAgain(uid));
    }
  }

  async loadMore(): Promise<void> {
    if (this.#deviceHasMore) {
      this.#count *= 2;
      this.#watch();
    }
    if (!this.#load && (this.#hasMore || this.state === "failed")) await this.#loadFrom(this.#listed);
    this.#showFooter();
  }

  override dispose(): void {
    super.dispose();
    this.#stopWatching();
  }

  get #deviceHasMore(): boolean {
    return this.rows !== undefined && this.rows.length >= this.#count;
  }

  #watch(): void {
    this.#stopWatching();
    this.#stopWatching = this.#notes.watchMemoList(this.#count, (rows) => {
      this.rows = rows;
      this.#showFooter();
      this.notifyListenersSafely();
    });
  }

  async #readAgain(uid: string): Promise<void> {
    const reply = await getNoteInfo({ uid });
    if (!commonHandleRespError(reply, false)) await this.#notes.updateMemo(reply.data.item);
    else await this.refresh(); // it may be gone
  }

  async #loadFrom(offset: number): Promise<void> {
    const load = {};
    this.#load = load;
    const reply = await listNotes({ offset, limit: pageLength });
    if (this.#load !== load) return;
    if (commonHandleRespError(reply, false)) {
      this.state = "failed";
      this.paging.refreshFailed();
    } else {
      const { items, hasMore } = reply.data;
      await this.#notes.keepPage({ items, hasMore, behind: offset ? this.#behind : undefined });
      if (!this.rows?.length) await this.#notes.watchesAnswered(); // until then the list only seems to be empty
      this.state = "loaded";
      this.#hasMore = hasMore && items.length > 0;
      this.#listed = offset + items.length;
      this.#behind = items.at(-1)?.updatedAt;
      this.paging.refreshCompleted();
    }
    if (this.#load === load) this.#load = undefined;
    this.#showFooter();
    this.notifyListenersSafely();
  }

  /** The end of the list tells of the service only when the device has shown all. */
  #showFooter(): void {
    if (!this.rows) this.paging.loadNoData();
    else if (this.#deviceHasMore) this.paging.loadComplete();
    else if (this.#load) this.paging.setFooter("loading");
    else if (this.state === "failed") this.paging.loadFailed();
    else if (this.#hasMore) this.paging.loadComplete();
    else this.paging.loadNoData();
  }
}
