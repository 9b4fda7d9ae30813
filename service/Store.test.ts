/*
 * Takes a store through two failures of its file, first an append and then the fresh write at a
 * start, and checks that no record is lost in either.
 */
import { mkdirSync, mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test, vi } from "vitest";
import { Store } from "./Store";

test("what can't be written for a while is kept later, and a start needs no room", async () => {
  const told = vi.spyOn(console, "error").mockReturnValue();
  const folder = mkdtempSync(join(tmpdir(), "tessor-store-"));
  onTestFinished(() => {
    told.mockRestore();
    rmSync(folder, { recursive: true });
  });
  const file = join(folder, "state.json");
  const store = new Store(file);
  rmSync(file);
  mkdirSync(file); // as good as a full disk
  store.table("notes").set("1", "early");
  await store.close();
  rmSync(file, { recursive: true });
  store.table("notes").set("2", "late");
  await store.close();

  // A filled folder where the new file belongs makes opening it fail. The first start keeps the
  // old file and clears the folder away, so the second one succeeds.
  mkdirSync(`${file}.new/full`, { recursive: true });
  const entries = [
    ["1", "early"],
    ["2", "late"],
  ];
  expect(new Store(file).table("notes").entries()).toEqual(entries);
  expect(new Store(file).table("notes").entries()).toEqual(entries);
  expect(told).toHaveBeenCalledTimes(2);
});
