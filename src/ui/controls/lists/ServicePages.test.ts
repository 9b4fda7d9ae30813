import { expect, test } from "vitest";
import { ServicePages } from "./ServicePages";

test("a list ends where the service sends the same again and again", async () => {
  const list = new ServicePages<number>({
    load: async (offset) => ({ rows: [1, 2, 3], next: offset + 3 }),
    keyOf: (row) => row,
  });
  await list.refresh();
  for (let turn = 0; turn < 3; turn++) await list.loadMore();
  expect([list.rows, list.paging.footer]).toEqual([[1, 2, 3], "noMore"]);
});
