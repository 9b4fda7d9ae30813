/*
 * Runs `ServicePages` against small made-up services and checks that paging comes to an end with
 * each row listed once.
 */
import { expect, test } from "vitest";
import { ServicePages } from "./ServicePages";

test("a list ends where the service sends the same again and again", async () => {
  const list = new ServicePages<number>({
    load: async (offset) => ({ rows: [1, 2, 3], next: offset + 3 }),
    keyOf: (row) => row,
  });
  await list.refresh();
  // The first turn brings nothing new and is forgiven; the second in a row sets `noMore`.
  for (let turn = 0; turn < 3; turn++) await list.loadMore();
  expect([list.rows, list.paging.footer]).toEqual([[1, 2, 3], "noMore"]);
});

test("a list comes to its end also where the service counts only the rows of each page", async () => {
  const all = [1, 2, 3, 4, 5];
  const list = new ServicePages<number>({
    load: async (offset) => {
      const rows = all.slice(offset, offset + 2);
      return { rows, total: rows.length, next: rows.length > 0 ? offset + rows.length : undefined };
    },
    keyOf: (row) => row,
  });
  await list.refresh();
  // The page with only 5 lowers the total from 2 to 1, so the list begins anew, but only once; the
  // fifth turn gets the empty page.
  for (let turn = 0; turn < 10 && list.paging.footer !== "noMore"; turn++) await list.loadMore();
  expect([list.rows, list.paging.footer]).toEqual([all, "noMore"]);
});
