import { Notifier } from "../../../foundation/Notifier";
import { RefreshController } from "./RefreshController";

export interface ServicePage<Row> {
  readonly rows: readonly Row[];
  /** Where the next page begins. Nothing when this is the last one. */
  readonly next: number | undefined;
  /** How many rows all pages have together, where the service tells. */
  readonly total?: number | undefined;
}

interface ServiceList<Row> {
  /** Asks for the page that begins there and follows these rows. Returns nothing when it can't be had. */
  load(offset: number, before: readonly Row[]): Promise<ServicePage<Row> | undefined>;
  /** Rows with the same key are one, and the later one counts. */
  keyOf(row: Row): unknown;
  /** Hears of each page that counts. */
  onPage?(rows: readonly Row[]): void;
}

/** A list that only the service has, page by page. Of several requests the latest counts. */
export class ServicePages<Row> extends Notifier {
  readonly paging = new RefreshController();
  readonly #list: ServiceList<Row>;
  /** Undefined until the service has answered. */
  rows: readonly Row[] | undefined;
  /** With the rows on further pages, where the service tells. */
  total: number | undefined;
  /** The latest page could not be had. */
  hasFailed = false;
  #next = 0;
  /** The latest page had nothing new. Rows may only have moved, but with a second such page the list ends. */
  #wasKnown = false;
  /** Rows seemed to have gone. Once for each refresh is enough: a service may count only the rows of each page. */
  #hasBegunAnew = false;
  /** The request whose answer counts. */
  #request: { readonly isFirst: boolean } | undefined;

  constructor(list: ServiceList<Row>) {
    super();
    this.#list = list;
  }

  /** How it stands with the first page. */
  get state(): "loading" | "loaded" | "failed" {
    if (this.rows) return "loaded";
    return this.hasFailed ? "failed" : "loading";
  }

  /** Loads the first page, unless it is there or on its way. */
  async open(): Promise<void> {
    if (!this.rows && !this.#request) await this.refresh();
  }

  /** Begins anew. The present rows stay until the answer is there. */
  async refresh(): Promise<void> {
    this.#hasBegunAnew = false;
    if (this.state === "failed") {
      this.hasFailed = false;
      this.notifyListenersSafely();
    }
    await this.#load(true);
  }

  /** Loads the next page, unless one is under way. */
  async loadMore(): Promise<void> {
    if (!this.#request) await this.#load(false);
  }

  /** Forgets the rows, and what is under way. */
  clear(): void {
    this.#request = undefined;
    this.#next = 0;
    this.rows = undefined;
    this.total = undefined;
    this.hasFailed = false;
    this.paging.loadNoData();
    this.notifyListenersSafely();
  }

  /** Shows the rows as they are now. `gone` is how many the service no longer lists. */
  change(rows: readonly Row[] | undefined, gone = (this.rows?.length ?? 0) - (rows?.length ?? 0)): void {
    this.rows = rows;
    this.total = this.total && Math.max(0, this.total - gone);
    this.#next = Math.max(0, this.#next - gone);
    this.notifyListenersSafely();
    // The page that is on its way may have been counted with them.
    if (gone > 0 && this.#request) void this.#load(this.#request.isFirst);
  }

  async #load(isFirst: boolean): Promise<void> {
    const request = { isFirst };
    this.#request = request;
    const offset = isFirst ? 0 : this.#next;
    const page = await this.#list.load(offset, isFirst ? [] : (this.rows ?? []));
    if (this.#request !== request || this.disposed) return;
    this.#request = undefined;
    this.hasFailed = !page;
    if (page) {
      const before = isFirst ? [] : (this.rows ?? []);
      const rows = [...before, ...page.rows];
      this.rows = [...new Map(rows.map((row) => [this.#list.keyOf(row), row])).values()];
      const isShorter = page.total !== undefined && this.total !== undefined && page.total < this.total;
      this.total = page.total;
      // Some rows may have gone from the former pages, and so this page has begun too late.
      if (!isFirst && isShorter && this.rows.length > this.total! && !this.#hasBegunAnew) {
        this.#hasBegunAnew = true;
        return this.#load(true);
      }
      this.#next = page.next ?? offset + page.rows.length;
      const isKnown = !isFirst && this.rows.length === before.length;
      if (page.next === undefined || (isKnown && this.#wasKnown)) this.paging.loadNoData();
      else this.paging.loadComplete();
      this.#wasKnown = isKnown;
      if (isFirst) this.paging.refreshCompleted();
      this.#list.onPage?.(page.rows);
    } else {
      this.paging.loadFailed();
      if (isFirst) this.paging.refreshFailed();
    }
    this.notifyListenersSafely();
  }
}
