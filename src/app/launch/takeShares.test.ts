/*
 * Runs `takeShares` against a session check that settles only when the account's lifetime ends.
 * Without a share it has to return regardless; with one, the account ends during the wait, and the
 * share's files must stay.
 */
import { expect, test, vi } from "vitest";
import { Account } from "../../foundation/account";
import { replaceService } from "../../foundation/services";
import { files } from "../../platform/files";
import { onAbort } from "../../platform/onAbort";
import type { HomePageViewModel } from "../home/HomePageViewModel";
import { takeShares } from "./takeShares";

test("nobody waits for the service without a share, and one stays when its user's session has ended", async () => {
  const account = new Account("mira");
  const ended = new Promise<void>((resolve) => onAbort(account.lifetime, resolve));
  replaceService("accountManager", () => ({ restored: ended }) as never);
  const home = { disposed: false } as HomePageViewModel;
  const list = vi.spyOn(files, "list").mockResolvedValue([]);
  // Would hang on the session check if that came before the look for shares.
  expect(await takeShares(home, account)).toBe(false);

  list.mockResolvedValue([`share-${Date.now()}-1`]);
  const note = new File([JSON.stringify({ text: "For Mira", names: [] })], "waiting");
  // Only the note can be read; any other path gives undefined.
  vi.spyOn(files, "read").mockImplementation(async (path) => (path.endsWith(note.name) ? note : undefined));
  const remove = vi.spyOn(files, "remove");
  const taking = takeShares(home, account);
  // Ending the account settles the wait, after which `hasEnded` stops the share from being taken.
  void account.end();
  expect(await taking).toBe(true);
  expect(remove).not.toHaveBeenCalled();
});
