/*
 * Checks that salvaging copes with a source that lacks a column of the present schema.
 */
import { expect, test } from "vitest";
import { coreSchema } from "./coreSchema";
import { loadSqlite } from "./loadSqlite";
import { migrate } from "./migrate";
import { salvage } from "./salvage";

test("a damaged file of an older version gives all that it has", async () => {
  const { oo1 } = await loadSqlite();
  const [former, file] = [new oo1.DB(":memory:"), new oo1.DB(":memory:")];
  migrate(former, coreSchema);
  former.exec(`
    ALTER TABLE conversation_entities DROP COLUMN is_incognito;
    INSERT INTO conversation_entities (id, bot_uid, created_at_ms, updated_at_ms) VALUES ('old', 'b1', 1, 1);
  `);
  // The new file has version 0, so migrate calls the filling after creating the tables. The
  // missing is_incognito is left out of the INSERT and gets its default, 0.
  migrate(file, coreSchema, () => salvage(former, file));
  expect(file.selectArrays("SELECT id, is_incognito FROM conversation_entities")).toEqual([["old", 0]]);
});
