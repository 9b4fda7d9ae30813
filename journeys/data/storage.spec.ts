/*
 * Runs the data layer in real browser tabs, on the SQLite files in the browser's private file
 * system, and puts it through takeovers, killed tabs, full disks and damaged files. A test opens
 * the data in a tab, writes through the repository, causes the trouble, then opens the data again
 * and compares rows, state or the files' digests. Loading the page anew stands for a restart of
 * the app. Whatever reads or damages the files directly leaves the tab without services, so the
 * data must be opened again afterwards.
 */
import { expect, type Page } from "@playwright/test";
import type { Services } from "../../src/foundation/services";
import { test } from "../sources";

declare global {
  var services: Services;
}

/** Loads the data layer for a signed-in user. The service knows one conversation. */
async function openData(tab: Page): Promise<void> {
  // Loading the page drops all modules and their state, so a second call on the same tab acts as a
  // restart on the files that are already there.
  await tab.goto("/empty");
  await tab.evaluate(async () => {
    const { declareAreas, loadArea, replaceService, services } = await import("../../src/foundation/services.ts");
    const { registerFakeServices } = await import("../../src/foundation/fakeServices.ts");
    await import("../../src/data/register.ts");
    declareAreas(() => import("../../src/data/stores/register.ts"));
    await loadArea("stores");
    registerFakeServices();
    const items_list = [{ conversation_id: "listed" }];
    // Each request gets the same reply, whatever its path. The row "listed" in a database
    // therefore tells that it was filled from the service.
    const executeRequest = async (_method: string, _path: string, options: { convert(reply: object): unknown }) => ({
      data: options.convert({ data: { items_list } }),
    });
    replaceService("apiClient", () => ({ executeRequest }) as never);
    // Later evaluate calls run outside this function's scope and reach the services through this
    // global.
    globalThis.services = services;
    services.databaseAccess; // asks for the databases as soon as it is built
  });
}

const stateOf = (tab: Page) => tab.evaluate(() => services.databaseAccess.state.value);
const takeOver = (tab: Page) => tab.evaluate(() => services.databaseAccess.takeOver());

/** Returns whether it worked. */
const store = (tab: Page, id: string, title = "") =>
  tab.evaluate(
    ([id, title]) => {
      const row = services.conversationRepository.createNewConversationEntity("b1", false, { id });
      return services.conversationRepository.insertOrUpdateConversationEntities([{ ...row, title }]);
    },
    [id, title] as const,
  );

const storedIds = (tab: Page) =>
  tab.evaluate(() =>
    services.coreDatabase.run(async (sql) => {
      const rows = await sql.selectFrom("conversation_entities").select("id").orderBy("id").execute();
      return rows.map(({ id }) => id);
    }),
  );

const readTitles = (tab: Page) =>
  tab.evaluate(() =>
    services.coreDatabase.run(async (sql) => {
      const rows = await sql.selectFrom("conversation_entities").select("title").execute();
      return rows.map(({ title }) => title);
    }),
  );

/** The files under the databases. Each begins with its name; what SQLite wrote follows after 4096 bytes. */
async function readFiles(tab: Page): Promise<Record<string, string>> {
  // Leaving the data layer's page first ends its hold on the files.
  await tab.goto("/empty");
  return tab.evaluate(async () => {
    const root = await navigator.storage.getDirectory();
    const pool = await (await root.getDirectoryHandle(".opfs-sahpool")).getDirectoryHandle(".opaque");
    const contents: Record<string, string> = {};
    for await (const handle of pool.values()) {
      const file = await (handle as FileSystemFileHandle).getFile();
      // The name ends at the first zero byte. Files of the pool without a name are left out of the
      // result.
      const name = (await file.slice(0, 512).text()).replace(/\0.*/s, "");
      // A digest, joined to a string of numbers, is enough to tell whether a file changed, without
      // bringing its bytes out of the page.
      const digest = await crypto.subtle.digest("SHA-256", await file.slice(4096).arrayBuffer());
      if (name) contents[name] = new Uint8Array(digest).join();
    }
    return contents;
  });
}

test("a second tab takes over, and the first one writes nothing until it has them back", async ({ context }) => {
  const [first, second] = [await context.newPage(), await context.newPage()];
  await openData(first);
  await store(first, "one");
  await openData(second);
  await expect.poll(() => stateOf(second)).toBe("elsewhere");

  await takeOver(second);
  expect(await storedIds(second)).toEqual(["one"]);
  expect(await stateOf(first)).toBe("steppedBack");
  expect(await store(first, "late")).toBe(false);
  await store(second, "two");

  // The watch starts while this tab has no databases, and must still report a row that the other
  // tab wrote. It isn't awaited here, as the row can't arrive before the second tab closes.
  const watched = first.evaluate(
    () =>
      new Promise<string[]>((resolve) => {
        services.conversationRepository.watchConversationEntity("two", (row) => row && resolve([row.id]));
      }),
  );
  await second.close();
  await expect.poll(() => stateOf(first)).toBe("owner");
  expect(await watched).toEqual(["two"]);
  expect(await storedIds(first)).toEqual(["one", "two"]);
});

test("a tab that doesn't answer loses the databases, and nothing in them", async ({ context }) => {
  const [first, second] = [await context.newPage(), await context.newPage()];
  await openData(first);
  await store(first, "one");
  await openData(second);
  // The loop blocks the tab's main thread for two seconds, so it can't answer the request to step
  // back. Not awaiting it lets the takeover fall into that time.
  const busy = first.evaluate(() => {
    for (const end = Date.now() + 2000; Date.now() < end; );
  });
  await takeOver(second);
  expect(await storedIds(second)).toEqual(["one"]);
  await busy;
  expect(await stateOf(first)).toBe("steppedBack");
});

test("what was committed survives a killed tab and a full disk", async ({ context, baseURL }) => {
  const tab = await context.newPage();
  await openData(tab);
  await store(tab, "committed");
  await tab.evaluate(() => services.appDatabase.open());
  await tab.evaluate(
    () =>
      new Promise<void>((written) => {
        void services.coreDatabase.transaction(async (sql) => {
          await sql.deleteFrom("conversation_entities").execute();
          written();
          // A promise that never settles keeps the transaction open after its delete, so closing
          // the tab ends it with neither a commit nor a rollback of its own.
          await new Promise(() => {});
        });
      }),
  );
  await tab.close();

  const next = await context.newPage();
  const disk = await context.newCDPSession(next);
  const { origin } = new URL(baseURL!);
  // The limit is set before the data is opened, so undoing the interrupted delete has to succeed
  // without extra room.
  await disk.send("Storage.overrideQuotaForOrigin", { origin, quotaSize: 1000 });
  await openData(next);
  expect(await storedIds(next)).toEqual(["committed"]);
  const { usage } = await disk.send("Storage.getUsageAndQuota", { origin });
  // 100,000 bytes beyond the present use can't hold a title of 1,000,000 characters, so the write
  // fails while the stored row stays readable.
  await disk.send("Storage.overrideQuotaForOrigin", { origin, quotaSize: usage + 100_000 });
  expect(await store(next, "large", "x".repeat(1_000_000))).toBe(false);
  expect(await next.evaluate(() => services.databaseAccess.hasLackedRoom)).toBe(true);
  expect(await storedIds(next)).toEqual(["committed"]);
  // Without a quotaSize the override ends, and the same write goes through.
  await disk.send("Storage.overrideQuotaForOrigin", { origin });
  expect(await store(next, "large", "x".repeat(1_000_000))).toBe(true);
});

test("on a full device chats can be deleted, and give room for the next question", async ({
  context,
  page,
  baseURL,
}) => {
  // A usual call adds two messages of 3500 characters each; the long chat gets 100 of 20,000, two
  // million in all. The result tells whether they were stored.
  const ask = (id: string, { messages = 2, words = 700 } = {}) =>
    page.evaluate(
      ([id, messages, words]) => {
        const { conversationRepository } = services;
        const conversation = conversationRepository.createNewConversationEntity("b1", false, { id, isLocal: false });
        const content = { type: 4, sender: "user", message: "word ".repeat(words) } as never;
        const message = { sender: "u1", receiver: id, talker: id, timeStampMs: 0, type: 4, content };
        return conversationRepository.addMessages(id, conversation, Array(messages).fill(message));
      },
      [id, messages, words] as const,
    );
  await openData(page);
  for (let number = 0; number < 20; number++) await ask(`old ${number}`);
  await ask("long", { messages: 100, words: 4000 }); // more than the journal holds
  const disk = await context.newCDPSession(page);
  await disk.send("Storage.overrideQuotaForOrigin", { origin: new URL(baseURL!).origin, quotaSize: 1000 });
  await openData(page);
  // The refusal itself ends this loop: chats are added until one no longer fits, so the deletion
  // that follows meets a full database.
  for (let number = 0; await ask(`new ${number}`); number++);
  expect(await page.evaluate(() => services.conversationRepository.deleteConversationEntity("old 7"))).toBe(true);
  // The new chat is as large as the deleted one, so it fits into the room which that left.
  expect(await ask("next")).toBe(true);
  expect(await page.evaluate(() => services.conversationRepository.deleteConversationList("b1"))).toBe(true);
  expect(await storedIds(page)).toEqual([]);
});

test("a file of a newer version is refused as it is", async ({ page }) => {
  await openData(page);
  await store(page, "one");
  await page.evaluate(async () => {
    // A connection of its own sets the version directly, past the repository, as a newer app would
    // have left it.
    const file = services.databaseAccess.connect({ path: "/u1/core.db", schema: "core" }, () => {});
    await file.execute({ sql: "pragma user_version = 99", parameters: [], inTransaction: false });
  });
  const before = await readFiles(page);
  await openData(page);
  expect(await store(page, "two")).toBe(false);
  expect(await stateOf(page)).toBe("newerVersion");
  // Equal digests show that the refusal came before anything was written to the file.
  expect((await readFiles(page))["/u1/core.db"]).toBe(before["/u1/core.db"]);
});

/** Overwrites the page of the user's database that has this text, or without one its beginning. */
const damage = (page: Page, text?: string) =>
  page.evaluate(async (text) => {
    const [header, pageSize] = [4096, 32768];
    const root = await navigator.storage.getDirectory();
    const pool = await (await root.getDirectoryHandle(".opfs-sahpool")).getDirectoryHandle(".opaque");
    for await (const handle of pool.values()) {
      const file = handle as FileSystemFileHandle;
      // This decoding gives one character for each byte, so an index in the text is also a
      // position in the file.
      const content = new TextDecoder("latin1").decode(await (await file.getFile()).arrayBuffer());
      // The zero byte belongs to the comparison, so files whose names merely begin like this, such
      // as a journal, are passed over.
      if (!content.startsWith("/u1/core.db\0")) continue;
      const found = text ? content.indexOf(text) - header : 0;
      const writable = await file.createWritable({ keepExistingData: true });
      // Goes back to the start of the page. For a text at byte 74,000, found is 69,904 and 4368
      // into its page, so writing begins at 69,632, which is the header and two whole pages.
      const position = header + found - (found % pageSize);
      // With a text, spaces fill the whole page. Without one, padding to 0 adds nothing, and just
      // the first 11 bytes of the database are overwritten.
      await writable.write({ type: "write", position, data: "no database".padEnd(text ? pageSize : 0) });
      await writable.close();
    }
  }, text);

test("a damaged file is set aside, and the service fills a new one", async ({ page }) => {
  await openData(page);
  await store(page, "one");
  // The file can't be opened for writing while the data layer holds it, so the tab leaves that
  // page first.
  await page.goto("/empty");
  await damage(page);
  const damaged = (await readFiles(page))["/u1/core.db"];
  await openData(page);
  expect(await store(page, "two")).toBe(true);
  await expect.poll(() => stateOf(page)).toBe("refilled");
  expect(await storedIds(page)).toEqual(["listed", "two"]);
  // The damaged file keeps its name and its bytes, so the new database must lie under another
  // name. Opening once more then has to find the new one.
  expect((await readFiles(page))["/u1/core.db"]).toBe(damaged);
  await openData(page);
  expect(await storedIds(page)).toEqual(["listed", "two"]);
});

test("an erased database takes its damaged copy along", async ({ page }) => {
  await openData(page);
  await store(page, "one");
  await page.goto("/empty");
  await damage(page);
  await openData(page);
  await store(page, "two");
  const names = async () => Object.keys(await readFiles(page)).filter((name) => name.startsWith("/u1/"));
  // Makes sure that there is a copy to erase; otherwise the empty list at the end would prove
  // less.
  expect((await names()).length).toBeGreaterThan(1);
  await openData(page);
  await page.evaluate(() => services.databaseAccess.erase({ path: "/u1/core.db", schema: "core" }));
  expect(await names()).toEqual([]);
});

test("a bad page costs what lay in it and nothing else", async ({ context, page, baseURL }) => {
  await openData(page);
  // Each title has 9000 characters, so at most three fit into a page of 32,768 bytes, and one bad
  // page touches few of the 20 rows.
  for (let number = 10; number < 30; number++) await store(page, String(number), `title ${number} `.repeat(1000));
  await page.goto("/empty");
  await damage(page, "title 20");
  // At first there is no room for all that can still be read.
  const disk = await context.newCDPSession(page);
  const { origin } = new URL(baseURL!);
  const { usage } = await disk.send("Storage.getUsageAndQuota", { origin });
  await disk.send("Storage.overrideQuotaForOrigin", { origin, quotaSize: usage + 100_000 });
  await openData(page);
  // Reading fails both times, so the first failure must not leave an empty or partial database
  // that the second would take for a good one.
  for (let time = 0; time < 2; time++) await expect(readTitles(page)).rejects.toThrow();
  await disk.send("Storage.overrideQuotaForOrigin", { origin });
  await openData(page);
  await expect.poll(() => storedIds(page)).toContain("listed");
  const ids = await storedIds(page);
  // One of these rows is "listed", so at least 15 of the 20 written ones must have survived, among
  // them the first and the last.
  expect(ids.length).toBeGreaterThan(15);
  expect(ids).toEqual(expect.arrayContaining(["10", "29"]));
});

test("a full device is told at once, and works again when there is room", async ({ context, page, baseURL }) => {
  const disk = await context.newCDPSession(page);
  await page.goto("/empty");
  const { origin } = new URL(baseURL!);
  await disk.send("Storage.overrideQuotaForOrigin", { origin, quotaSize: 1000 });
  await openData(page);
  expect(await store(page, "one")).toBe(false);
  expect(await stateOf(page)).toBe("noSpace");
  await disk.send("Storage.overrideQuotaForOrigin", { origin });
  // The same page recovers without a reload, so the earlier failure must not be final for it.
  await page.evaluate(() => services.databaseAccess.tryAgain());
  expect(await store(page, "one")).toBe(true);
});

test("what a page has half written when it ends is taken back", async ({ page }) => {
  await openData(page);
  // More than the engine keeps in memory, so some of it lies in the file before the transaction's end.
  const title = "whole ".repeat(200_000);
  for (let at = 0; at < 15; at++) await store(page, `${at}`, title);
  await page.evaluate(
    () =>
      new Promise<void>((resolve) => {
        void services.coreDatabase.transaction(async (sql) => {
          await sql
            .updateTable("conversation_entities")
            .set({ title: "half".repeat(300_000) })
            .execute();
          // The test goes on once the update has run but before its commit, and the next load of
          // the page cuts the transaction off there.
          resolve();
          await new Promise(() => {});
        });
      }),
  );
  await openData(page);
  // Comparing inside the map leaves 15 flags to check, so a failure prints those and not titles of
  // 1,200,000 characters each.
  expect((await readTitles(page)).map((each) => each === title)).toEqual(Array(15).fill(true));
});
