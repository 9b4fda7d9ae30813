/*
 * Checks the core schema on in-memory databases of the real engine. An old file is imitated: a new
 * one is made at the present version, stripped of what came later, given some rows and stamped
 * with an old user_version. Then migrate runs on it a second time, and the result is compared with
 * a new file. The scripts that strip a file build on one another, so a change to the newest one
 * reaches the older versions too.
 */
import type { Database } from "@sqlite.org/sqlite-wasm";
import { describe, expect, test } from "vitest";
import { coreSchema } from "./coreSchema";
import { loadSqlite } from "./loadSqlite";
import { migrate, NewerVersionError } from "./migrate";

const sqlite3 = await loadSqlite();

const namesIn = (file: Database) =>
  file.selectValues("SELECT name FROM sqlite_schema WHERE name NOT LIKE 'sqlite_%' ORDER BY rowid") as string[];

/**
 * Each call opens a database of its own, since ":memory:" is never shared between connections. The
 * tests can therefore change their files freely.
 */
function newFile(): Database {
  const file = new sqlite3.oo1.DB(":memory:");
  migrate(file, coreSchema);
  return file;
}

// The names come back by rowid of sqlite_schema, which is the order of creation, so moving an
// entry in the schema's list fails here.
test("a new file gets every table and index in its order", () => {
  const file = newFile();
  expect(file.selectValue("pragma user_version")).toBe(22);
  expect(namesIn(file)).toEqual([
    "message_entities",
    "messageEntityIndexesUnique",
    "messageEntityIndexes",
    "messageEntityTalkerIndex",
    "visit_history_entities",
    "visitHistoryEntityIndexes",
    "memo_entities",
    "memoEntityIndexes",
    "conversation_entities",
    "conversationEntityIndexes",
    "bookmarks_entities",
    "bookmarkEntityOrderIdIndexes",
    "tab_entities",
    "bot_info_entities",
    "chat_bot_entities",
    "chat_bot_category_entities",
    "message_like_record_entities",
  ]);
});

describe("a file of an older version", () => {
  // What the versions before lacked, from the newest to the oldest.
  const before22 = `
    DROP TABLE bot_info_entities;
    DROP INDEX messageEntityIndexesUnique; DROP INDEX messageEntityIndexes; DROP INDEX messageEntityTalkerIndex;
    ALTER TABLE conversation_entities DROP COLUMN is_incognito;
    INSERT INTO message_entities VALUES (1, 0, 'm', '', '', 'c', 0, 1, 4, 'old', NULL), (2, 0, 'm', '', '', 'c', 0, 1, 4, 'new', NULL);
    INSERT INTO conversation_entities (id, bot_uid, title, created_at_ms, updated_at_ms, is_favorite) VALUES ('c', 'b', 'T', 1, 2, 1);`;
  // The index on order_id goes first, because SQLite refuses to drop a column that an index uses.
  // Ids 3 and 8 leave a gap, which shows whether order_id is taken from the id or counted anew.
  const before10 = `${before22}
    DROP TABLE chat_bot_entities; DROP TABLE chat_bot_category_entities; DROP TABLE message_like_record_entities;
    DROP INDEX bookmarkEntityOrderIdIndexes;
    ALTER TABLE bookmarks_entities DROP COLUMN order_id; ALTER TABLE bookmarks_entities DROP COLUMN palette_color;
    INSERT INTO bookmarks_entities VALUES (3, NULL, 'A', 'https://a'), (8, NULL, 'B', 'https://b');`;
  // Starts with all the changes of before10, then drops whole tables, so the rows that those
  // changes inserted into bookmarks and conversations vanish again. The messages stay.
  const before4 = `${before10}
    DROP TABLE visit_history_entities; DROP TABLE bookmarks_entities; DROP TABLE memo_entities; DROP TABLE conversation_entities;
    ALTER TABLE tab_entities DROP COLUMN update_time_stamp_ms;
    INSERT INTO tab_entities VALUES (5, NULL, 0, '[]');`;

  const upgraded = (version: number, changes: string) => {
    const file = newFile();
    file.exec(`${changes} pragma user_version = ${version}`);
    expect(migrate(file, coreSchema)).toBe(version);
    return file;
  };

  test.each([
    [21, before22],
    [9, before10],
    [3, before4],
  ])("becomes like a new one: %i", (version, changes) => {
    const file = upgraded(version, changes);
    // A new file has bot_info_entities, but an upgraded one doesn't: the script drops it and no
    // step of the upgrade creates it.
    const expected = namesIn(newFile()).filter((name) => name !== "bot_info_entities");
    // Both lists are sorted because an upgrade creates tables and indexes in another order than a
    // new file does.
    expect(namesIn(file).sort()).toEqual(expected.sort());
    for (const table of expected.filter((name) => name.endsWith("_entities"))) {
      // Compares the names of the columns and their order, but not their types or defaults.
      const columns = (of: Database) => of.selectValues("SELECT name FROM pragma_table_info(?)", [table]);
      expect(columns(file)).toEqual(columns(newFile()));
    }
    // Without an index of its own a message could be stored twice. The later copy is the right one.
    expect(file.selectValues("SELECT content FROM message_entities")).toEqual(["new"]);
  });

  test("keeps the rows that its steps keep", () => {
    const conversation = "SELECT id, title, is_favorite, is_incognito FROM conversation_entities";
    expect(upgraded(21, before22).selectArrays(conversation)).toEqual([["c", "T", 1, 0]]);
    const bookmarks = "SELECT id, order_id, title, palette_color FROM bookmarks_entities";
    // At version 9 the bookmarks are rebuilt with order_id set to the id, 3 and 8, while
    // palette_color takes its default, 4294309365, which is 0xfff5f5f5.
    const file = upgraded(9, before10);
    expect(file.selectArrays(bookmarks)).toEqual([
      [3, 3, "A", 0xfff5f5f5],
      [8, 8, "B", 0xfff5f5f5],
    ]);
    expect(file.selectArrays(conversation)).toEqual([]); // the service lists them again
    // From version 3 the tab table is altered in place, so row 5 survives and its new column holds
    // the time of the upgrade. Ten seconds leave room for a slow run.
    const [id, time] = upgraded(3, before4).selectArray("SELECT id, update_time_stamp_ms FROM tab_entities")!;
    expect(id).toBe(5);
    expect(Date.now() - Number(time)).toBeLessThan(10_000);
  });
});

// 23 is one more than the schema knows. migrate compares the versions before it begins a
// transaction, so neither the stamp nor the foreign table changes.
test("a file of a newer version is refused as it is", () => {
  const file = new sqlite3.oo1.DB(":memory:");
  file.exec("CREATE TABLE message_entities (future); pragma user_version = 23");
  expect(() => migrate(file, coreSchema)).toThrow(NewerVersionError);
  expect(file.selectValue("pragma user_version")).toBe(23);
  expect(namesIn(file)).toEqual(["message_entities"]);
});

test("temporary chats go with all their messages at the next opening", () => {
  const file = newFile();
  file.exec(`
    INSERT INTO conversation_entities (id, bot_uid, created_at_ms, updated_at_ms, is_incognito) VALUES ('t', 'b', 1, 1, 1), ('c', 'b', 1, 1, 0);
    INSERT INTO message_entities VALUES (1, 0, 'm1', '', '', 't', 0, 1, 4, '', NULL), (2, 0, 'm2', '', '', 'c', 0, 1, 4, '', NULL);`);
  // Called directly, since migrate doesn't run cleanUp. Chat "t" is temporary and takes m1 with
  // it, while "c" and m2 stay.
  coreSchema.cleanUp!(file);
  expect(file.selectValues("SELECT id FROM conversation_entities")).toEqual(["c"]);
  expect(file.selectValues("SELECT msg_uid FROM message_entities")).toEqual(["m2"]);
});
