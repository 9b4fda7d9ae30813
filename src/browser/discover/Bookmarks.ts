/*
 * Keeps an account's favourites in one table and publishes them as two streams, a short one and a
 * full one. Changes are written to the database alone, and the streams follow through watched
 * queries, so a method may resolve before `list` shows its effect. Work that looks first and then
 * writes runs in one transaction, which keeps quick taps from storing an address twice. The colour
 * of an icon comes later, in a write of its own. Construction starts the watching and, for a new
 * account, the first filling.
 */
import type { Transaction } from "kysely";
import type { Database } from "../../data/Database";
import { Store } from "../../data/stores/Store";
import { type BookmarkEntity, bookmarksEntities, type CoreTables } from "../../data/tables/coreTables";
import { logInfo } from "../../foundation/log/logger";
import { readSetting, writeSetting } from "../../foundation/storage/readSetting";
import { until } from "../../foundation/until";
import { ValueStream } from "../../platform/ValueStream";
import { firstBookmarks } from "./firstBookmarks";
import { tintOf } from "./tintOf";

export type BookmarkedPage = Pick<BookmarkEntity, "url" | "title" | "iconUrl">;

export const mostFirst = 4;

/** The account's favourite websites, each address once. They stand in the order of their `orderId`, which has gaps. */
export class Bookmarks extends Store {
  /** Undefined until they have been read. */
  readonly list = new ValueStream<readonly BookmarkEntity[] | undefined>(undefined);
  /** Those on the discover page. They don't wait for the others. */
  readonly first = new ValueStream<readonly BookmarkEntity[] | undefined>(undefined);
  readonly #stopWatching: (() => void)[];

  constructor(database: Database<CoreTables>) {
    super(database, "Bookmarks");
    // Both streams run the same query and differ in its limit: four rows for the discover page,
    // and in effect no limit for the full list.
    this.#stopWatching = [this.#read(this.first, mostFirst), this.#read(this.list, Number.MAX_SAFE_INTEGER)];
    void this.#addFirst();
  }

  #read(list: Bookmarks["list"], most: number): () => void {
    return this.watch<readonly BookmarkEntity[]>(
      "watchAllBookmarkEntitiesOderByOrderId error",
      [],
      ["bookmarks_entities"],
      async (sql) => {
        // The lowest `order_id` comes first, so the limit keeps the favourites at the top.
        const rows = sql.selectFrom("bookmarks_entities").selectAll().orderBy("order_id").limit(most);
        return bookmarksEntities.read(await rows.execute());
      },
      (bookmarks) => list.set(bookmarks),
    );
  }

  dispose(): void {
    for (const stop of this.#stopWatching) stop();
  }

  /** Resolves with the stored ones. */
  async loaded(): Promise<readonly BookmarkEntity[]> {
    // An empty list ends the wait as well, since only undefined means that nothing has been read.
    await until(this.list, () => this.list.value !== undefined);
    return this.list.value!;
  }

  /**
   * Compares the whole address as it is written, and answers false as long as the list has not
   * been read.
   */
  isBookmarked(address: string): boolean {
    return this.list.value?.some(({ url }) => url === address) ?? false;
  }

  /** Two quick taps add a page and take it out again. Returns undefined when nothing could be written. */
  toggle(page: BookmarkedPage): Promise<"added" | "removed" | undefined> {
    return this.attempt<"added" | "removed" | undefined>("toggle error", undefined, async () => {
      const added = await this.database.transaction(async (sql) => {
        // Deleting comes first, and its count tells which way to go: a deleted row means the page
        // was there, none means it has to be inserted. Three taps on an absent page thus add,
        // remove and add.
        const { numDeletedRows } = await sql
          .deleteFrom("bookmarks_entities")
          .where("url", "=", page.url)
          .executeTakeFirstOrThrow();
        return numDeletedRows > 0n ? undefined : insert(sql, page);
      });
      // Started after the transaction and not awaited, so the tap doesn't wait for the icon's
      // colour.
      if (added !== undefined) void this.#tint(added, page.iconUrl);
      // In here undefined means removed. It is turned into a word because undefined from `toggle`
      // itself means failure.
      return added === undefined ? "removed" : "added";
    });
  }

  /** An address that is there already gets the new title and nothing else. */
  add(page: BookmarkedPage): Promise<boolean> {
    return this.attempt("createBookmark error", false, async () => {
      await this.database.transaction(async (sql) => {
        const { url, title } = page;
        const same = await sql
          .updateTable("bookmarks_entities")
          .set({ title })
          .where("url", "=", url)
          .executeTakeFirst();
        // No row had this address, so the page is new and goes to the end.
        if (same.numUpdatedRows === 0n) await insert(sql, page);
      });
      return true;
    });
  }

  /** With the address of another one, it takes that one's place. */
  change(id: number, { url, title }: BookmarkedPage): Promise<boolean> {
    return this.attempt("updateBookmark error", false, async () => {
      const changed = await this.database.transaction(async (sql) => {
        const before = await sql.selectFrom("bookmarks_entities").selectAll().where("id", "=", id).executeTakeFirst();
        // Stops before the delete below, which would otherwise drop the favourite at that address
        // with nothing to replace it.
        if (!before) return 0n;
        // The row being changed is spared by its id, so a mere change of title doesn't delete it.
        await sql.deleteFrom("bookmarks_entities").where("url", "=", url).where("id", "<>", id).execute();
        // Another address has another icon.
        const icon =
          before.url === url
            ? {}
            : { icon_url: null, palette_color: bookmarksEntities.insert({ orderId: 0, url }).palette_color };
        // `order_id` is not set here, so the favourite stays where it stood. The order 0 above
        // only serves to obtain a colour for the address and isn't stored.
        const update = sql
          .updateTable("bookmarks_entities")
          .set({ url, title, ...icon })
          .where("id", "=", id);
        return (await update.executeTakeFirst()).numUpdatedRows;
      });
      return changed > 0n;
    });
  }

  /**
   * Gives the favourite one less than the smallest order. With 1, 2, 3, pinning the last makes it
   * 0, and pinning another then makes that -1. The minimum is read within the update itself, so
   * nothing can come between. Resolves with false when no row has the id.
   */
  pinToTop(id: number): Promise<boolean> {
    return this.attempt("pinToTop error", false, async () => {
      const { numUpdatedRows } = await this.database.run((sql) =>
        sql
          .updateTable("bookmarks_entities")
          .set(({ selectFrom }) => ({
            order_id: selectFrom("bookmarks_entities").select(({ fn, eb }) =>
              eb(fn.min<number>("order_id"), "-", 1).as("first"),
            ),
          }))
          .where("id", "=", id)
          .executeTakeFirstOrThrow(),
      );
      return numUpdatedRows > 0n;
    });
  }

  remove(id: number): Promise<boolean> {
    return this.attempt("removeBookmark error", false, async () => {
      // An id that is already gone counts as removed too.
      await this.database.run((sql) => sql.deleteFrom("bookmarks_entities").where("id", "=", id).execute());
      return true;
    });
  }

  /** A new account has some to begin with, once: all of them are stored, and then that they were. */
  async #addFirst(): Promise<void> {
    if (readSetting("initBookmark")) return;
    const pages = firstBookmarks();
    const added = await this.attempt("seedDefaultFavorites error", undefined, () =>
      this.database.transaction(async (sql) => {
        // Holds just the rows inserted in this run, since only they still need a colour.
        const ids: (readonly [number, string | undefined])[] = [];
        for (const page of pages) {
          // The app may have been closed between the two.
          const known = sql.selectFrom("bookmarks_entities").select("id").where("url", "=", page.url);
          if (!(await known.executeTakeFirst())) ids.push([await insert(sql, page), page.iconUrl]);
        }
        return ids;
      }),
    );
    // Undefined means the transaction failed: the setting stays unwritten, and the next start
    // tries again. An empty array passes, so the setting is written even if all pages were there
    // already.
    if (!added) return;
    await writeSetting("initBookmark", true);
    for (const [id, icon] of added) void this.#tint(id, icon);
  }

  /**
   * Fetches the colour before opening a transaction, so the database isn't held meanwhile. By then
   * the favourite may be gone or have lost this icon, and the update then matches no row.
   */
  async #tint(id: number, iconUrl: string | undefined): Promise<void> {
    if (!iconUrl) return;
    const paletteColor = await tintOf(iconUrl);
    await this.attempt(
      "updateBookmark error",
      undefined,
      async () => {
        const update = (sql: Transaction<CoreTables>) =>
          sql
            .updateTable("bookmarks_entities")
            .set({ palette_color: paletteColor })
            .where("id", "=", id)
            .where("icon_url", "=", iconUrl) // it may have another one by now
            .execute();
        await this.database.transaction(update);
      },
      logInfo,
    );
  }
}

/** Puts it at the end, and returns its id. */
async function insert(sql: Transaction<CoreTables>, page: BookmarkedPage): Promise<number> {
  // The maximum is null in an empty table, so the first favourite gets 1. With orders -1, 0 and 1
  // the next gets 2. Reading and inserting share the caller's transaction, so two inserts can't
  // take the same place.
  const last = await sql
    .selectFrom("bookmarks_entities")
    .select(({ fn }) => fn.max<number | null>("order_id").as("place"))
    .executeTakeFirstOrThrow();
  const row = bookmarksEntities.insert({ ...page, orderId: Number(last.place ?? 0) + 1 });
  const added = await sql.insertInto("bookmarks_entities").values(row).returning("id").executeTakeFirstOrThrow();
  return Number(added.id);
}
