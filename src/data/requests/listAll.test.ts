import { expect, test } from "vitest";
import { listAll } from "./listAll";

const ids = ["a", "b", "c"];

test.each([
  ["two at a time", (offset: number) => ids.slice(offset, offset + 2)],
  ["all at once, whatever it's asked for", () => ids],
])("a list is whole where the service sends %s", async (_, pageAt) => {
  const ask = async (offset: number) => ({ items: pageAt(offset), sentCount: pageAt(offset).length });
  expect(await listAll(ask, (id) => id)).toEqual({ items: ids, isWhole: true });
});
