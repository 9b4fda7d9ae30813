import type { MemoEntity } from "../data/tables/coreTables";
import { services } from "../foundation/services";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { StoredPages } from "../ui/controls/lists/StoredPages";
import { getNoteInfo, listNotes } from "./noteRequests";

/** What the service lists at once. */
const limit = 20;
/** A note's page may still be saving when it is closed, and so the list looks twice. */
const pausesBeforeLooks = [400, 3000];

/** The user's notes. */
export class MemoListViewModel extends StoredPages<MemoEntity> {
  readonly #notes = services.memoRepository;
  /** When the last one that the service has listed was changed. */
  #behind: number | undefined;

  constructor() {
    super({
      watch: (count, show) => this.#notes.watchMemoList(count, show),
      list: (offset) => this.#listFrom(offset),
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

  async #listFrom(offset: number) {
    const reply = await listNotes({ offset, limit });
    if (commonHandleRespError(reply, false)) return undefined;
    const { items, hasMore } = reply.data;
    await this.#notes.keepPage({ items, hasMore, behind: offset ? this.#behind : undefined });
    this.#behind = items.at(-1)?.updatedAt;
    if (!this.rows?.length) await this.#notes.watchesAnswered(); // until then the list only seems to be empty
    return { listed: items.length, hasMore: hasMore && items.length > 0 };
  }
}
