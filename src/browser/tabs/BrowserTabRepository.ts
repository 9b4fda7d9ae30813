import type { Kysely } from "kysely";
import type { Database } from "../../data/Database";
import { Store } from "../../data/stores/Store";
import { type CoreTables, type TabEntity, tabEntities } from "../../data/tables/coreTables";

export type TabChange = Partial<Pick<TabEntity, "pages" | "currentPageIndex" | "snapshotFilePath">>;

/** The account's tabs in its database. Each change of a tab counts as a use of it. */
export class BrowserTabRepository extends Store {
  constructor(database: Database<CoreTables>) {
    super(database, "tab");
  }

  createTab(row: Pick<TabEntity, "pages">): Promise<TabEntity | undefined> {
    return this.#find("createTab error", (sql) =>
      sql.insertInto("tab_entities").values(tabEntities.insert(row)).returningAll().execute(),
    );
  }

  /** Returns the changed tab, or undefined when there is none with this id. */
  updateTab(id: number, change: TabChange): Promise<TabEntity | undefined> {
    return this.#find("updateTab error", (sql) =>
      sql
        .updateTable("tab_entities")
        .set(({ fn, eb, val }) => ({
          ...tabEntities.update(change),
          // Never the same time twice: by it the watch finds the tabs that it has to read.
          update_time_stamp_ms: fn<number>("max", [val(Date.now()), eb("update_time_stamp_ms", "+", 1)]),
        }))
        .where("id", "=", id)
        .returningAll()
        .execute(),
    );
  }

  getTabById(id: number): Promise<TabEntity | undefined> {
    return this.#find("getTabById error", (sql) =>
      sql.selectFrom("tab_entities").selectAll().where("id", "=", id).execute(),
    );
  }

  /** The one used last. */
  getLastEmptyTab(): Promise<TabEntity | undefined> {
    return this.#find("getLastEmptyTab error", (sql) =>
      sql
        .selectFrom("tab_entities")
        .selectAll()
        .where("pages", "=", "[]")
        .orderBy("update_time_stamp_ms", "desc")
        .limit(1)
        .execute(),
    );
  }

  /** In the order in which they were opened. */
  getAllTabs(): Promise<readonly TabEntity[]> {
    return this.attempt("getAllTabs error", [], () =>
      this.database.run(async (sql) =>
        tabEntities.read(await sql.selectFrom("tab_entities").selectAll().orderBy("id").execute()),
      ),
    );
  }

  /** As `getAllTabs`, now and after each change. Only the tabs that have changed are read again. */
  watchAllTabEntities(onTabs: (tabs: readonly TabEntity[]) => void): () => void {
    let known = new Map<number, TabEntity>();
    return this.watch<readonly TabEntity[]>(
      "watchAllTabEntities error",
      [],
      ["tab_entities"],
      async (sql) => {
        const rows = await sql
          .selectFrom("tab_entities")
          .select(["id", "update_time_stamp_ms"])
          .orderBy("id")
          .execute();
        const isKnown = (row: (typeof rows)[number]) =>
          known.get(Number(row.id))?.updateTimeStampMs === row.update_time_stamp_ms;
        const changed = rows.filter((row) => !isKnown(row)).map(({ id }) => id);
        const read = changed.length
          ? tabEntities.read(await sql.selectFrom("tab_entities").selectAll().where("id", "in", changed).execute())
          : [];
        const latest = new Map([...known, ...read.map((tab) => [tab.id, tab] as const)]);
        const tabs = rows.flatMap(({ id }) => latest.get(Number(id)) ?? []);
        known = new Map(tabs.map((tab) => [tab.id, tab]));
        return tabs;
      },
      onTabs,
    );
  }

  /** Removes the tabs that were last used before this time, and tells which. */
  removeTabsBefore(timeMs: number, kept: readonly number[]): Promise<readonly number[]> {
    return this.attempt("removeTabsBefore error", [], () =>
      this.database.run(async (sql) => {
        const removed = await sql
          .deleteFrom("tab_entities")
          .where("update_time_stamp_ms", "<", timeMs)
          .where("id", "not in", kept)
          .returning("id")
          .execute();
        return removed.map(({ id }) => Number(id));
      }),
    );
  }

  removeTab(id: number): Promise<boolean> {
    return this.attempt("removeTab error", false, async () => {
      await this.database.run((sql) => sql.deleteFrom("tab_entities").where("id", "=", id).execute());
      return true;
    });
  }

  clearAllTabs(): Promise<boolean> {
    return this.attempt("clearAllTabs error", false, async () => {
      await this.database.run((sql) => sql.deleteFrom("tab_entities").execute());
      return true;
    });
  }

  #find(
    message: string,
    query: (sql: Kysely<CoreTables>) => Promise<readonly object[]>,
  ): Promise<TabEntity | undefined> {
    return this.attempt(message, undefined, async () => tabEntities.read(await this.database.run(query))[0]);
  }
}
