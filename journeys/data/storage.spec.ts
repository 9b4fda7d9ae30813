import { expect, type Page } from "@playwright/test";
import type { Services } from "../../src/foundation/services";
import { test } from "../sources";

declare global {
  var services: Services;
}

/** Loads the data layer for a signed-in user. The service knows one conversation. */
async function openData(tab: Page): Promise<void> {
  await tab.goto("/empty");
  await tab.evaluate(async () => {
    const { registerService, services } = await import("../../src/foundation/services.ts");
    const { FakeAccountSession } = await import("../../src/foundation/fakeServices.ts");
    await import("../../src/data/register.ts");
    registerService("accountSession", () => new FakeAccountSession());
    const items_list = [{ conversation_id: "listed" }];
    const executeRequest = async (_method: string, _path: string, options: { convert(reply: object): unknown }) => ({
      data: options.convert({ data: { items_list } }),
    });
    registerService("apiClient", () => ({ executeRequest }) as never);
    globalThis.services = services;
    services.databaseAccess; // asks for the databases as soon as it is built
  });
}

const stateOf = (tab: Page) => tab.evaluate(() => services.databaseAccess.state.value);
const takeOver = (tab: Page) => tab.evaluate(() => services.databaseAccess.takeOver());

/** Answers whether it worked. */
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
    services.storageManager.coreDatabase.run(async (sql) => {
      const rows = await sql.selectFrom("conversation_entities").select("id").orderBy("id").execute();
      return rows.map(({ id }) => id);
    }),
  );

/** The files under the databases. Each begins with its name; what SQLite wrote follows after 4096 bytes. */
async function readFiles(tab: Page): Promise<Record<string, string>> {
  await tab.goto("/empty");
  return tab.evaluate(async () => {
    const root = await navigator.storage.getDirectory();
    const pool = await (await root.getDirectoryHandle(".opfs-sahpool")).getDirectoryHandle(".opaque");
    const contents: Record<string, string> = {};
    for await (const handle of pool.values()) {
      const file = await (handle as FileSystemFileHandle).getFile();
      const name = (await file.slice(0, 512).text()).replace(/\0.*/s, "");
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
  await tab.evaluate(
    () =>
      new Promise<void>((written) => {
        void services.storageManager.coreDatabase.transaction(async (sql) => {
          await sql.deleteFrom("conversation_entities").execute();
          written();
          await new Promise(() => {});
        });
      }),
  );
  await tab.close();

  const next = await context.newPage();
  await openData(next);
  expect(await storedIds(next)).toEqual(["committed"]);
  const disk = await context.newCDPSession(next);
  const { origin } = new URL(baseURL!);
  const { usage } = await disk.send("Storage.getUsageAndQuota", { origin });
  await disk.send("Storage.overrideQuotaForOrigin", { origin, quotaSize: usage + 100_000 });
  expect(await store(next, "large", "x".repeat(1_000_000))).toBe(false);
  expect(await storedIds(next)).toEqual(["committed"]);
  await disk.send("Storage.overrideQuotaForOrigin", { origin });
  expect(await store(next, "large", "x".repeat(1_000_000))).toBe(true);
});

test("a file of a newer version is refused as it is", async ({ page }) => {
  await openData(page);
  await store(page, "one");
  await page.evaluate(async () => {
    const file = services.databaseAccess.connect({ path: "/u1/core.db", schema: "core" }, () => {});
    await file.execute({ sql: "pragma user_version = 99", parameters: [], inTransaction: false });
  });
  const before = await readFiles(page);
  await openData(page);
  expect(await store(page, "two")).toBe(false);
  expect(await stateOf(page)).toBe("newerVersion");
  expect((await readFiles(page))["/u1/core.db"]).toBe(before["/u1/core.db"]);
});

test("a damaged file is set aside, and the service fills a new one", async ({ page }) => {
  await openData(page);
  await store(page, "one");
  await page.goto("/empty");
  await page.evaluate(async () => {
    const root = await navigator.storage.getDirectory();
    const pool = await (await root.getDirectoryHandle(".opfs-sahpool")).getDirectoryHandle(".opaque");
    for await (const handle of pool.values()) {
      const file = handle as FileSystemFileHandle;
      if (!(await (await file.getFile()).slice(0, 512).text()).startsWith("/u1/core.db\0")) continue;
      const writable = await file.createWritable({ keepExistingData: true });
      await writable.write({ type: "write", position: 4096, data: "no database" });
      await writable.close();
    }
  });
  const damaged = (await readFiles(page))["/u1/core.db"];
  await openData(page);
  expect(await store(page, "two")).toBe(true);
  await expect.poll(() => stateOf(page)).toBe("refilled");
  expect(await storedIds(page)).toEqual(["listed", "two"]);
  expect((await readFiles(page))["/u1/core.db"]).toBe(damaged);
  await openData(page);
  expect(await storedIds(page)).toEqual(["listed", "two"]);
});
