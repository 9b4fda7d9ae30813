/*
 * Checks that `listAll` gathers the whole list however the service cuts it into pages.
 */
import { expect, test } from "vitest";
import { listAll } from "./listAll";

const ids = ["a", "b", "c"];

// With a total of 0 the offset goes to 2, then 3, and the empty page there ends the loop. In the
// last row the second page repeats known ids, which ends it too.
test.each([
  ["two at a time", (offset: number) => ids.slice(offset, offset + 2)],
  ["two at a time, and counts none", (offset: number) => ids.slice(offset, offset + 2), 0],
  ["all at once, whatever it's asked for", () => ids],
])("a list is whole where the service sends %s", async (_, pageAt, total?: number) => {
  const ask = async (offset: number) => ({ items: pageAt(offset), sentCount: pageAt(offset).length, total });
  expect(await listAll(ask, (id) => id)).toEqual({ items: ids, isWhole: true });
});
