import type { MemoEntity } from "../data/tables/coreTables";
import { services } from "../foundation/services";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { type ListedRows, StoredPages } from "../ui/controls/lists/StoredPages";
import { getNoteInfo, listNotes } from "./noteRequests";

/** What the service lists at once. */
const limit = 20;
/** A note's page may still be saving when it is closed, and so the list looks twice. */
const pausesBeforeLooks = [400, 3000];

/** The user's notes. */
export class MemoListViewModel extends StoredPages<MemoEntity> {
  readonly #notes = services.memoRepository;

  constructor() {
    super({
      watch: (count, show) => this.#notes.watchMemoList(count, show),
      list: (offset) => this.#list(offset),
      shown: () => this.#notes.watchesAnswered(),
    });
    this.follow();
    void this.refresh();
  }

  /** However a note's page is left, the list tells afterwards what became of the note. A new one has no uid yet. */
  async refreshAfter(notePage: Promise<unknown>, uid?: string): Promise<void> {
    await notePage;
    for (const pause of pausesBeforeLooks) {
      await new Promise((resolve) => setTimeout(resolve, pause));
      if (!this.disposed) await (uid === undefined ? this.refresh() : this.#readAgain(uid));
    }
  }

  async #readAgain(uid: string): Promise<void> {
    const reply = await getNoteInfo({ uid });
    if (!commonHandleRespError(reply, false)) await this.#notes.updateMemo(reply.data.item);
    else await this.refresh(); // it may be gone
  }

  async #list(offset: number): Promise<ListedRows | undefined> {
    const reply = await listNotes({ offset, limit });
    if (commonHandleRespError(reply, false)) return undefined;
    const { items, sentCount } = reply.data;
    const isIncomplete = items.length < sentCount;
    return { items, store: (behind, hasMore) => this.#notes.keepPage({ items, behind, hasMore, isIncomplete }) };
  }
}
