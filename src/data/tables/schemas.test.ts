/*
 * Writes one record per table into databases opened in memory from the two schemas, and compares
 * what comes back. Each record passes through its table's `insert`, which turns field names into
 * column names, and then through a real insert statement, so a column that the schema lacks fails
 * here. Most rows return through `read`; the tool row is checked as it is stored.
 */
import { expect, test } from "vitest";
import { Database } from "../Database";
import { memoryConnection } from "../memoryConnection";
import { appSchema } from "../worker/appSchema";
import { coreSchema } from "../worker/coreSchema";
import { type AppTables, fileAttachmentEntities, toolEntities } from "./appTables";
import { type CoreTables, memoEntities, tabEntities, visitHistoryEntities } from "./coreTables";

test("the tables that no store uses yet take what their records write", async () => {
  const [core, app] = await Promise.all([memoryConnection(coreSchema), memoryConnection(appSchema)]);
  const tab = tabEntities.insert({
    pages: [{ url: "u", originUrl: "o", summarized: false, translationStatus: "none" }],
  });
  const visit = visitHistoryEntities.insert({ url: "u", type: "url", title: "T", icon: "i" });
  const description = { type: "chat", title: "T", summary: "S" };
  const times = { createdAt: 1, updatedAt: 2 };
  const memo = memoEntities.insert({ uid: "m", userId: 1, title: "T", ...times, publicShare: true, description });
  const file = fileAttachmentEntities.insert({ digest: "d", filename: "f", filepath: "p", cdnUrl: "c", progress: 0.5 });

  // `read` leaves out a row that it can't read, so such a row shows up as undefined in this list
  // instead of throwing.
  const read = await new Database<CoreTables>(() => core).run(async (sql) => [
    tabEntities.read(await sql.insertInto("tab_entities").values(tab).returningAll().execute())[0]?.pages.length,
    visitHistoryEntities.read(await sql.insertInto("visit_history_entities").values(visit).returningAll().execute())[0]
      ?.title,
    memoEntities.read(await sql.insertInto("memo_entities").values(memo).returningAll().execute())[0]?.publicShare,
  ]);
  expect(read).toEqual([1, "T", true]);
  const tool = toolEntities.insert({ id: "t", linkUrl: "l", type: "inner_browser", tag: "recommend" });
  const [files, tools] = await new Database<AppTables>(() => app).run(async (sql) => [
    await sql.insertInto("file_attachment_entities").values(file).returningAll().execute(),
    await sql.insertInto("tool_entities").values(tool).returningAll().execute(),
  ]);
  // The record was given no id, so the database numbers this first row 1.
  expect(fileAttachmentEntities.read(files)[0]).toMatchObject({ id: 1, cdnUrl: "c", progress: 0.5 });
  // These are raw column values: the two names are stored as numbers, and `is_pinned` is 0
  // although the record didn't set it.
  expect(tools).toMatchObject([{ type: 2, tag: 0, is_pinned: 0 }]);
});
