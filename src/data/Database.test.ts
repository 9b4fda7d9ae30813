/*
 * Runs `Database` and its driver against a real SQLite engine in memory, with a fresh schema for
 * each test. Most tests record what a watched query answers and compare the whole sequence, so a
 * missing run shows as well as a superfluous one. They rely on queries taking turns on one
 * connection: a query sent later ends later.
 */
import { beforeEach, describe, expect, test, vi } from "vitest";
import { Database, RunningTransaction } from "./Database";
import { memoryConnection } from "./memoryConnection";
import { type Connection, quietly } from "./SqliteDriver";
import { bookmarksEntities, type CoreTables, chatBotCategoryEntities } from "./tables/coreTables";
import { coreSchema } from "./worker/coreSchema";

let connection: Connection;
let database: Database<CoreTables>;
beforeEach(async () => {
  connection = await memoryConnection(coreSchema);
  // The function reads the variable only when the first query opens the database.
  database = new Database(() => connection);
});

const bookmark = (orderId: number) => bookmarksEntities.insert({ orderId, url: "https://example.com" });

const addBookmark = (orderId: number) =>
  database.run((sql) => sql.insertInto("bookmarks_entities").values(bookmark(orderId)).execute());

/**
 * Answers and errors go into one list, so their order can be compared too.
 */
function watchOrder() {
  const answers: unknown[] = [];
  const stop = database.watch(
    ["bookmarks_entities"],
    async (sql) => (await sql.selectFrom("bookmarks_entities").select("order_id").execute()).map((row) => row.order_id),
    { answer: (answer) => answers.push(answer), fail: (error) => answers.push(error) },
  );
  return { answers, stop };
}

/** A query after the watched ones: they have answered when it has. */
const settled = () => database.run((sql) => sql.selectFrom("tab_entities").select("id").execute());

describe("watched queries", () => {
  test("answer once for each commit that wrote their tables", async () => {
    const { answers, stop } = watchOrder();
    await addBookmark(1);
    await database.transaction(async (sql) => {
      await sql.deleteFrom("bookmarks_entities").execute();
      await sql
        .insertInto("bookmarks_entities")
        .values([bookmark(2), bookmark(3)])
        .execute();
    });
    await database.run((sql) => {
      const row = chatBotCategoryEntities.insert({ botUid: "b", category: "recent" });
      return sql.insertInto("chat_bot_category_entities").values(row).execute();
    });
    // No row has this id. A delete that changes nothing counts as no write and wakes nobody.
    await database.run((sql) => sql.deleteFrom("bookmarks_entities").where("id", "=", 99).execute());
    // The second insert is already queued when the first one's commit wakes the watch, so both of
    // the answers that follow contain 4 and 5.
    await Promise.all([addBookmark(4), addBookmark(5)]);
    await settled();
    // In order: the first run, the insert of 1, the transaction as a whole, then one answer for
    // each of the two inserts. The category and the delete without effect add none.
    expect(answers).toEqual([[], [1], [2, 3], [2, 3, 4, 5], [2, 3, 4, 5]]);
    stop();
    await addBookmark(6);
    await settled();
    expect(answers).toHaveLength(5);
  });

  test("recover from a first answer that failed", async () => {
    let works = false;
    const execute = connection.execute;
    connection = {
      ...connection,
      // Every statement fails until `works` is set, as if the file couldn't be opened.
      execute: (statement) => (works ? execute(statement) : Promise.reject(new Error("full"))),
    };
    database = new Database(() => connection);
    const { answers } = watchOrder();
    // `settled` would be of no use here, since its own query would be rejected as well.
    await vi.waitFor(() => expect(answers).toHaveLength(1));
    works = true;
    // Runs only the watches whose last run failed, without any write to wake them.
    database.runFailedWatches();
    await settled();
    expect(answers).toEqual([new Error("full"), []]);
  });

  test("hear whether rows were only added", async () => {
    const heard: boolean[] = [];
    const query = async (_: unknown, onlyAdded: boolean) => heard.push(onlyAdded);
    database.watch(["bookmarks_entities"], query, { answer() {}, fail() {} });
    await addBookmark(1);
    // The conflict on `order_id` turns this insert into an update. The driver sees "do update" in
    // the statement and no longer counts the rows as only added.
    await database.run((sql) =>
      sql
        .insertInto("bookmarks_entities")
        .values(bookmark(1))
        .onConflict((conflict) => conflict.column("order_id").doUpdateSet({ title: "Again" }))
        .execute(),
    );
    await database.transaction(async (sql) => {
      await sql.deleteFrom("bookmarks_entities").execute();
      await sql.insertInto("bookmarks_entities").values(bookmark(2)).execute();
    });
    await settled();
    // The first run always hears false, the plain insert true, the upsert false. In the
    // transaction the delete comes first, and the insert after it can't turn the table's mark back
    // to true.
    expect(heard).toEqual([false, true, false, false]);
  });

  test("hear nothing of what was rolled back or written quietly", async () => {
    const { answers } = watchOrder();
    const failing = database.transaction(async (sql) => {
      await sql.insertInto("bookmarks_entities").values(bookmark(1)).execute();
      // The same `order_id` again breaks the unique constraint, which rolls back the first insert
      // and clears what the driver had noted.
      await sql.insertInto("bookmarks_entities").values(bookmark(1)).execute();
    });
    await expect(failing).rejects.toThrow("UNIQUE constraint failed");
    await database.run((sql) => sql.withPlugin(quietly).insertInto("bookmarks_entities").values(bookmark(7)).execute());
    await settled();
    expect(answers).toEqual([[]]);
    await addBookmark(8);
    await settled();
    // The quiet row 7 woke nobody, but it was stored and shows up once row 8 runs the query again.
    expect(answers).toEqual([[], [7, 8]]);
  });

  test("end with the database", async () => {
    const { answers } = watchOrder();
    // Lets the first answer arrive, because a disposed database passes none on.
    await settled();
    await database.dispose();
    expect(answers).toEqual([[]]);
    await expect(addBookmark(1)).rejects.toThrow("has been closed");
  });
});

test("values come back as they were stored", async () => {
  // Among them are a zero character within a text, a character outside the basic plane, a number
  // beyond 32 bits and a long text.
  const values = ["", "a\0ä😀", 0, -1, 1.5, 2 ** 40, null, "x".repeat(100_000)];
  // The array joins itself with commas within the template, giving one `?` for each value.
  const { rows } = await connection.execute({
    sql: `select ${values.map(() => "?")}`,
    parameters: values,
    inTransaction: false,
  });
  expect(rows).toEqual([values]);
});

test("a failed opening is tried again by the next query", async () => {
  // The first call throws and later ones return the connection, as the single implementation goes
  // before the default.
  const connect = vi
    .fn()
    .mockReturnValue(connection)
    .mockImplementationOnce(() => {
      throw new Error("uid is empty when init db");
    });
  database = new Database(connect);
  await expect(addBookmark(1)).rejects.toThrow("uid is empty");
  await addBookmark(1);
  await settled();
  // One failed and one successful opening. `settled` uses the database that is already open.
  expect(connect).toHaveBeenCalledTimes(2);
});

test("a transaction that the engine has given up writes nothing more", async () => {
  const lost = database.transaction(async (sql) => {
    await sql.insertInto("bookmarks_entities").values(bookmark(1)).execute();
    // Goes past the driver, which still believes itself in a transaction and says so with the next
    // statement. That insert must be refused, or row 2 would be written on its own.
    await connection.execute({ sql: "rollback", parameters: [], inTransaction: false });
    await sql.insertInto("bookmarks_entities").values(bookmark(2)).execute();
  });
  await expect(lost).rejects.toThrow("has been rolled back");
  expect(await database.run((sql) => sql.selectFrom("bookmarks_entities").selectAll().execute())).toEqual([]);
});

test("a store that takes part in a transaction neither waits for it nor outlives it", async () => {
  const failed = database.transaction(async (sql) => {
    // Its `run` uses the transaction's own connection. `database.run` would wait for a turn that
    // comes only when this transaction has ended.
    const within = new RunningTransaction(sql);
    await within.run((sql) => sql.insertInto("bookmarks_entities").values(bookmark(1)).execute());
    throw new Error("taken back");
  });
  await expect(failed).rejects.toThrow("taken back");
  // The row went in through the store, yet it disappears with the transaction.
  expect(await database.run((sql) => sql.selectFrom("bookmarks_entities").selectAll().execute())).toEqual([]);
});
