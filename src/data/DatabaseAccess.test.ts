/*
 * Checks that `owned()` also resolves for "refilled".
 */
import { expect, test, vi } from "vitest";
import { DatabaseAccess } from "./DatabaseAccess";

test("a tab whose damaged file was replaced has the databases", async () => {
  // The lock request never settles, so only the test changes the state.
  vi.stubGlobal("navigator", { locks: { request: () => new Promise(() => {}) } });
  const access = new DatabaseAccess();
  access.state.set("refilled");
  await expect(access.owned()).resolves.toBeUndefined();
});
