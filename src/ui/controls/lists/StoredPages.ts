import { deepEquals } from "../../../foundation/deepEquals";
import { Notifier } from "../../../foundation/Notifier";
import { RefreshController } from "./RefreshController";

const firstCount = 20;

/**
 * A page of the service's list, which begins with the row that was changed last. A list ends only with a page that
 * brings nothing new: services list fewer than they are asked for, and count what they like.
 */
export interface ListedRows {
  readonly items: readonly { readonly updatedAt?: number | undefined }[];
  /**
   * Puts them in the place of what the device has there: behind a row that was changed then, or at the beginning. When
   * there are no more, nothing that was changed earlier stays. Returns false when it can't, as on a full device.
   */
  store(behind: number | undefined, hasMore: boolean): Promise<boolean>;
}

interface StoredList<Row> {
  /** Shows `count` of the device's rows, now and after each change, until the returned function is called. */
  watch(count: number, show: (rows: readonly Row[]) => void): () => void;
  /**
   * Asks the service for `count` rows from `offset` on, or from the first one. Returns nothing when they can't be had.
   */
  list(offset: number, count: number): Promise<ListedRows | undefined>;
  /** Resolves when `watch` has shown all that is stored by now. */
  shown(): Promise<void>;
}

/**
 * A list that the device has, kept up to date by what the service lists. It shows the newest at first and at its end
 * twice as many, so that a long list costs no more than a short one. The device and the service are asked for equally
 * many, but nobody waits for the service to see what the device has.
 */
export class StoredPages<Row> extends Notifier {
  readonly paging = new RefreshController();
  readonly #source: StoredList<Row>;
  /** How many are wanted. */
  #count = firstCount;
  #followers = 0;
  #stopWatching = () => {};
  /** How many of them the service has listed, when the last one was changed, and whether there are more. */
  #listed = 0;
  #behind: number | undefined;
  #hasMore = false;
  /** The first row of the service's list. Where it stands on a further page, the service sends the same again. */
  #newest: unknown;
  #turn: Promise<unknown> = Promise.resolve();
  /** A refresh that hasn't begun yet. */
  #waiting: Promise<void> | undefined;
  #isLoadingMore = false;
  /** Undefined until the device has answered. */
  rows: readonly Row[] | undefined;
  /** Whether the service's list could be had and stored the last time. */
  state: "loading" | "loaded" | "failed" = "loading";

  constructor(source: StoredList<Row>) {
    super();
    this.#source = source;
    this.paging.loadNoData();
  }

  /** Keeps `rows` up to date until the returned function is called. The first follower begins with the newest. */
  follow(): () => void {
    if (this.#followers === 0) {
      this.#count = firstCount;
      this.#watch();
    }
    this.#followers += 1;
    return () => {
      this.#followers -= 1;
      if (this.#followers === 0) this.#stopWatching();
    };
  }

  /** Lists the newest anew, once for all that ask before it begins. */
  refresh(): Promise<void> {
    this.#waiting ??= this.#inTurn(async () => {
      this.#waiting = undefined;
      await this.#list(0);
      if (this.state === "failed") this.paging.refreshFailed();
      else this.paging.refreshCompleted();
    });
    return this.#waiting;
  }

  async loadMore(): Promise<void> {
    if (this.#deviceHasMore) {
      this.#count *= 2;
      this.#watch();
    }
    if (this.#isLoadingMore || (this.state === "loaded" && !this.#hasMore)) return this.#showFooter();
    this.#isLoadingMore = true;
    await this.#inTurn(() => this.#list(this.#listed));
    this.#isLoadingMore = false;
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
    this.#stopWatching = this.#source.watch(this.#count, (rows) => {
      this.rows = rows;
      this.#showFooter();
      this.notifyListenersSafely();
    });
  }

  #inTurn(work: () => Promise<void>): Promise<void> {
    const done = this.#turn.then(work);
    this.#turn = done.catch(() => {});
    return done;
  }

  /**
   * Goes on from there until as many are listed as are wanted. A further page begins with the last row that is known:
   * where only older ones stand some have gone meanwhile, and the list begins anew, or those in between would be missed.
   */
  async #list(from: number): Promise<void> {
    this.#listed = from; // so that a failed refresh is tried again from the first row
    do {
      const offset = Math.max(0, this.#listed - 1);
      const page = await this.#source.list(offset, Math.max(this.#count - offset, firstCount));
      // Where the service leaves out the times nothing tells what else would stand on the page, so nothing goes.
      const behind = offset > 0 ? (this.#behind ?? Number.MIN_SAFE_INTEGER) : undefined;
      const [first = { updatedAt: 0 }] = page?.items ?? [];
      if (page && from > 0 && (first.updatedAt ?? Infinity) < (behind ?? 0)) return this.#list(0);
      const end = offset + (page?.items.length ?? 0);
      const hasMore = end > this.#listed;
      const isStored = page !== undefined && (await page.store(behind, hasMore));
      if (isStored && !this.rows?.length) await this.#source.shown(); // until then the list only seems to be empty
      this.state = isStored ? "loaded" : "failed"; // what isn't stored doesn't show
      if (!isStored) break;
      const isRepeated = offset > 0 && page.items.length > 0 && deepEquals(page.items[0], this.#newest);
      if (offset === 0) this.#newest = page.items[0];
      this.#hasMore = hasMore && !isRepeated; // where it begins anew the service goes no further
      if (page.items.length > 0) this.#behind = page.items.at(-1)!.updatedAt;
      this.#listed = end;
    } while (this.#hasMore && this.#listed < this.#count);
    this.#showFooter();
    this.notifyListenersSafely();
  }

  /** The end of the list tells of the service only when the device has shown all. */
  #showFooter(): void {
    if (!this.rows) this.paging.loadNoData();
    else if (this.#deviceHasMore) this.paging.loadComplete();
    else if (this.#isLoadingMore) this.paging.setFooter("loading");
    else if (this.state === "failed") this.paging.loadFailed();
    else if (this.#hasMore) this.paging.loadComplete();
    else this.paging.loadNoData();
  }
}
