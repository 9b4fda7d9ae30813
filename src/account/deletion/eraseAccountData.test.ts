// @vitest-environment happy-dom
import { expect, test, vi } from "vitest";
import { Database } from "../../data/Database";
import { memoryConnection } from "../../data/memoryConnection";
import { type AppTables, fileAttachmentEntities } from "../../data/tables/appTables";
import { appSchema } from "../../data/worker/appSchema";
import { registerFakeServices } from "../../foundation/fakeServices";
import { replaceService } from "../../foundation/services";
import { eraseAccountData } from "./eraseAccountData";

/**
 * Collects the paths from both fakes below, files and database. It is hoisted because vi.mock
 * moves above the imports, ahead of ordinary constants.
 */
const removed = vi.hoisted((): string[] => []);
vi.mock("../../platform/files", () => ({
  files: { remove: async (path: string) => removed.push(path), write: async () => {}, list: async () => [] },
}));

test("a deleted account's files go whichever areas were open, and nothing of another account does", async () => {
  registerFakeServices();
  const connection = await memoryConnection(appSchema);
  const database = new Database<AppTables>(() => connection);
  replaceService("appDatabase", () => database);
  replaceService("databaseAccess", () => ({ erase: async ({ path = "" }) => removed.push(path) }) as never);
  // "u 1" is a prefix of "u 12", so erasing by a bare prefix would show up here. The blank checks
  // the encoding: "u 1" becomes "u%201".
  const photos = ["u 1", "u 12", "u 2"].map((uid) => `attachments/${encodeURIComponent(uid)}/0a.jpg`);
  const rows = photos.map((filepath) => fileAttachmentEntities.insert({ digest: "0a", filename: "a.jpg", filepath }));
  await database.run((sql) => sql.insertInto("file_attachment_entities").values(rows).execute());
  for (const key of ["u 1_draft", "u 12_draft"]) localStorage.setItem(key, "{}");

  await eraseAccountData("u 1");
  // Sorted, so the test doesn't depend on the order in which the erasures start.
  expect(removed.sort()).toEqual([
    "/u%201/core.db",
    "attachments/u%201",
    "caches",
    "dictations/u%201",
    "tab_pictures/u%201",
    "tessor.log",
  ]);
  const left = await database.run((sql) => sql.selectFrom("file_attachment_entities").select("filepath").execute());
  // Only the first photo is gone. After "attachments/u%201" the path of "u 12" goes on with "2",
  // which sorts after "/", so it lies beyond the deleted range.
  expect(left.map(({ filepath }) => filepath)).toEqual(photos.slice(1));
  expect(Object.keys(localStorage)).toEqual(["u 12_draft"]);
});
