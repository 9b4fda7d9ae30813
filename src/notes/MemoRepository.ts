import type { Database } from "../data/Database";
import { Store } from "../data/stores/Store";
import { type CoreTables, type MemoEntity, memoEntities } from "../data/tables/coreTables";
import type { Memo } from "./noteRequests";

/** A page of the service's list. */
export interface ListedNotes {
  readonly items: readonly Memo[];
  /** When the last note of the page before was changed. Without one the list begins here. */
  readonly behind: number | undefined;
  readonly hasMore: boolean;
  /** Some couldn't be read, and so the page doesn't tell which ones are gone. */
  readonly isIncomplete?: boolean;
}

/** A chat that was saved whole can be long, and no list shows it. */
const wholeChats = ["$.meta.chat_data", "$.meta.chat_share_data"];

/** The notes that the device knows. */
export class MemoRepository extends Store {
  /** No older answer of the service brings them back. */
  readonly #deleted = new Set<string>();

  constructor(database: Database<CoreTables>) {
    super(database, "MemoRepository");
  }

  /** The latest change first. */
  watchMemoList(limit: number, onRows: (rows: readonly MemoEntity[]) => void): () => void {
    const read = memoEntities.createReader();
    return this.watch(
      "watchMemoList error",
      [],
      ["memo_entities"],
      async (sql) => {
        const rows = await sql
          .selectFrom("memo_entities")
          .select(["uid", "user_id", "title", "created_at", "updated_at", "public_share"])
          .select(({ fn, val }) => fn<string>("json_remove", ["description", ...wholeChats.map(val)]).as("description"))
          .orderBy("updated_at", "desc")
          .limit(limit)
          .execute();
        return read(rows, false);
      },
      onRows,
    );
  }

  /** Takes over a page. What the service doesn't list there any more is gone. */
  keepPage({ items: all, behind = Number.MAX_SAFE_INTEGER, hasMore, isIncomplete }: ListedNotes): Promise<boolean> {
    const items = all.filter(({ uid }) => !this.#deleted.has(uid));
    const oldest = hasMore ? Math.min(...items.map(({ updatedAt }) => updatedAt)) : Number.MIN_SAFE_INTEGER;
    return this.attempt("refreshMemoList error", false, () =>
      this.database.transaction(async (sql) => {
        const listed = items.map(({ uid }) => uid);
        await sql
          .deleteFrom("memo_entities")
          .where((row) =>
            row.or([
              row("uid", "in", listed),
              ...(isIncomplete ? [] : [row.and([row("updated_at", ">=", oldest), row("updated_at", "<", behind)])]),
            ]),
          )
          .execute();
        if (items.length) await sql.insertInto("memo_entities").values(items.map(memoEntities.insert)).execute();
        return true;
      }),
    );
  }

  /** Takes over what has become of a note that is listed. */
  updateMemo(note: Memo): Promise<boolean> {
    return this.attempt("updateMemo error", false, async () => {
      const columns = memoEntities.update(note);
      await this.database.run((sql) =>
        sql.updateTable("memo_entities").set(columns).where("uid", "=", note.uid).execute(),
      );
      return true;
    });
  }

  deleteMemo(uid: string): Promise<boolean> {
    this.#deleted.add(uid);
    return this.attempt("deleteMemo error", false, async () => {
      await this.database.run((sql) => sql.deleteFrom("memo_entities").where("uid", "=", uid).execute());
      return true;
    });
  }
}
