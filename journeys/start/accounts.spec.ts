/*
 * Lets two people use the same device one after the other and looks for traces of the first in
 * what the second can reach. Mira leaves the word in `secret` in a chat and in a stored note;
 * after Noor signs in, the page, the history of the tab and the data on the device are searched
 * for it. Then Mira signs in again and has to find everything. `accountData` reads the device
 * through the app's own services, and the app's pages are closed before each such look, as the
 * device page holds the databases while it is open.
 */
import type { BrowserContext, Page } from "@playwright/test";
import { expect, test } from "../fixtures";
import { chooseAccount } from "./chooseAccount";
import { openDevice } from "./device/openDevice";
import { signOut } from "./signOut";

const secret = "heron";

const showHistory = (page: Page) => page.getByRole("button", { name: "Chat history" }).tap();

/** All that the services of the signed-in account find on the device. */
async function accountData(context: BrowserContext, url: string): Promise<string> {
  const device = await openDevice(context, url);
  const data = await device.evaluate(async () => {
    const { accountManager, conversationRepository, coreDatabase, keyValueStore } = appServices;
    accountManager.restoreAccount();
    const tables = ["conversation_entities", "message_entities", "chat_bot_entities"] as const;
    const rows = tables.map((table) => coreDatabase.run((sql) => sql.selectFrom(table).selectAll().execute()));
    // The promise settles with the first list that the watcher reports; later calls of `resolve`
    // have no effect.
    const list = new Promise((resolve) => conversationRepository.watchConversationList(resolve));
    const settings = keyValueStore.readString("note");
    return JSON.stringify([accountManager.userInfo, settings, await list, await Promise.all(rows)]);
  });
  await device.close();
  return data;
}

test("no account sees anything of another, and each finds its own again", async ({ page, context, running }) => {
  test.slow(); // three sign-ins
  running.service.control.answerNext({ text: "On one leg." });
  await page.goto("/");
  await chooseAccount(page, "mira@example.com");
  await page.getByRole("textbox").fill(`Where does the ${secret} sleep?`);
  await page.getByRole("button", { name: "Send" }).tap();
  await expect(page.getByRole("button", { name: "Copy" }).last()).toBeVisible();
  await page.close();

  const device = await openDevice(context, running.url);
  // The function runs in the page and can't see `secret` here, so the text is handed over as an
  // argument.
  await device.evaluate(async (text) => {
    await appServices.keyValueStore.writeString("note", text);
  }, secret);
  await device.close();

  const later = await context.newPage();
  await later.goto("/");
  await showHistory(later);
  await expect(later.getByText(secret).first()).toBeVisible();
  await later.keyboard.press("Escape");
  await signOut(later);
  await chooseAccount(later, "noor@example.com");
  await showHistory(later);
  await expect(later.getByText("No chat yet.")).toBeVisible();
  await later.keyboard.press("Escape");
  await later.getByRole("button", { name: "Profile" }).tap();
  await expect(later.getByText("noor@example.com")).toBeVisible();
  // Searches the whole markup, including what isn't visible, for her name and her word in either
  // case.
  expect(await later.content()).not.toMatch(/mira|heron/i);
  // Neither "back" nor "forward" leads to a page of hers.
  const known = await later.evaluate(() => navigation.entries().map(({ url }) => new URL(url!).pathname));
  expect(known).not.toContain("/chat");
  await later.close();
  expect(await accountData(context, running.url)).not.toMatch(/mira|heron/i);

  const again = await context.newPage();
  await again.goto("/");
  await signOut(again);
  await chooseAccount(again, "mira@example.com");
  await showHistory(again);
  await expect(again.getByText(secret).first()).toBeVisible();
  await again.close();
  // The order is that of the array in `accountData`: user, note, list of conversations, rows of
  // the tables.
  const [user, settings, list, rows] = JSON.parse(await accountData(context, running.url));
  expect([user.email, settings]).toEqual(["mira@example.com", secret]);
  expect(JSON.stringify([list, rows])).toContain(secret);
});
