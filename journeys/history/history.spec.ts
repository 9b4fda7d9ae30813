/*
 * Plays through the chat history on a phone's page, both in the drawer that lists conversations
 * and in the list that an open chat shows of its bot. The tests set up the service through
 * `running.service.control`, where they silence requests, queue answers or add conversations made
 * by `past`, and then act on the page through `Chat` and the small locators below. Conversations
 * are added to the first local account after `Chat.signIn` and before the drawer opens, so that
 * opening it finds them.
 */
import type { Page } from "@playwright/test";
import { localAccounts } from "../../service/account/localAccounts";
import { Chat } from "../chat/Chat";
import { expect, test } from "../fixtures";
import { chooseAccount } from "../start/chooseAccount";

// Standing outside a test, this triples the time limit of each test in this file.
test.slow();

const [{ email }] = localAccounts;
const day = 86_400_000;
/**
 * The id comes from the name, so two conversations of one test need different names. `more` is
 * spread last and therefore wins over the defaults: `past("Star 3", 203, { isFavorite: true })` is
 * `conv:Star 3`, 203 days old and a favorite.
 */
const past = (name: string, daysAgo: number, more = {}) => ({
  id: `conv:${name}`,
  title: name,
  at: Date.now() - daysAgo * day,
  question: `What about ${name}?`,
  answer: `All about ${name}.`,
  ...more,
});

const drawer = (page: Page) => page.getByRole("dialog", { name: "Chat History" });
const openDrawer = (page: Page) => page.getByRole("button", { name: "Chat History" }).tap();
/**
 * Without `exact` a name matches as a part of the text, and "Topic 9" would also find "Topic 90"
 * to "Topic 99".
 */
const row = (page: Page, title: string) => drawer(page).getByRole("button", { name: title, exact: true });

test("without a conversation the drawer offers a bot, and leads to the input", async ({ page, running }) => {
  running.service.control.failNext("/custom_bot/list_my_pined_bot", { silence: true }, 2);
  await page.goto("/");
  await chooseAccount(page, "noor@example.com");
  await openDrawer(page);
  await expect(row(page, "Idea Garden")).toBeVisible({ timeout: 10_000 }); // before the service counts as lost
  await drawer(page).getByRole("button", { name: "Start Chat" }).tap();
  await expect(new Chat(page).input).toBeFocused();
});

test("a chat that is deleted before its answer begins doesn't come back", async ({ page, running }) => {
  const { control } = running.service;
  const chat = new Chat(page);
  await page.goto("/");
  await chat.signIn();
  // A pause of a minute keeps the answer from beginning before the chat is deleted.
  control.answerNext({ parts: [{ pause: 60_000 }] });
  await chat.send("What is a secret?");
  // The question has to have reached the service before the page is left, or the test would only
  // show that an unsent chat can be deleted.
  await expect.poll(() => control.requests.some(({ path }) => path === "/custom_bot/chat")).toBe(true);
  control.failNext("/custom_bot/get_conversation_list", { silence: true }, 2);
  await chat.button("Back").tap();
  await openDrawer(page);
  await row(page, "New Chat").click({ button: "right" });
  await chat.button("Delete").tap();
  // The drawer is a dialog itself, so the question whether to delete is taken as the last one on
  // the page.
  await page.getByRole("dialog").last().getByRole("button", { name: "Delete" }).tap();
  await expect(row(page, "New Chat")).toHaveCount(0);
  // Loads the app anew, so that a chat left over in storage or in the service would show up again.
  // "Start Chat" stands for the empty drawer, as in the test before.
  await page.goto("/");
  await openDrawer(page);
  await expect(drawer(page).getByRole("button", { name: "Start Chat" })).toBeVisible();
});

test("an earlier conversation is found in the drawer, and gets another name and goes on every device", async ({
  page,
  browser,
  running,
}) => {
  const { control } = running.service;
  await page.goto("/");
  await new Chat(page).signIn();
  // Topics are 0 to 99 days old and favorites 200 to 209, so by age the favorites come after the
  // last topic. That is why "Star 9" marks the end of the list below.
  const ordinary = Array.from({ length: 100 }, (_, index) => past(`Topic ${index}`, index));
  const favorites = Array.from({ length: 10 }, (_, index) => past(`Star ${index}`, 200 + index, { isFavorite: true }));
  control.addConversations(email, [...ordinary, ...favorites]);
  await openDrawer(page);
  await row(page, "Star 4").first().waitFor();
  // Of the ten favorites, 0 to 4 are shown at first, and the sixth is not.
  await expect(row(page, "Star 5")).toBeHidden();
  const list = drawer(page).getByRole("list");
  // Rows that arrive later make the list higher, so one scroll may stop short of the end. `toPass`
  // repeats the whole block, and the waits of 200 ms let a failed round give way quickly to the
  // next scroll.
  await expect(async () => {
    await list.evaluate((rows) => rows.parentElement!.scrollTo({ top: rows.parentElement!.scrollHeight }));
    await expect(row(page, "Topic 99")).toBeVisible({ timeout: 200 });
    await expect(row(page, "Star 9")).toBeVisible({ timeout: 200 }); // the end, also after the last rows have come
  }).toPass();

  await row(page, "Star 9").click({ button: "right" });
  await page.getByRole("button", { name: "Edit title" }).tap();
  const [title, confirm] = [
    page.getByRole("textbox", { name: "new title" }),
    page.getByRole("button", { name: "Confirm" }),
  ];
  // Blanks alone don't count as a title.
  await title.fill("  ");
  await expect(confirm).toBeDisabled();
  await title.fill("Herons");
  await confirm.tap();
  await expect(row(page, "Herons")).toBeVisible();

  // A page from `browser.newPage` has a context of its own and shares neither cookies nor storage
  // with the first one, which makes it a second device.
  const other = await browser.newPage();
  await other.goto("/");
  await new Chat(other).signIn();
  await openDrawer(other);
  // "Herons" was "Star 9", the tenth favorite, and so isn't among the five that are shown at
  // first.
  await row(other, "Show More").tap();
  await row(other, "Herons").click({ button: "right" });
  await other.getByRole("button", { name: "Delete" }).tap();
  await other.getByRole("dialog").last().getByRole("button", { name: "Delete" }).tap();
  await expect(row(other, "Herons")).toHaveCount(0);
  await other.close();

  // One that is gone there goes here, too, when somebody wants to change it.
  await row(page, "Herons").click({ button: "right" });
  await page.getByRole("button", { name: "Remove from favorites" }).tap();
  await expect(row(page, "Herons")).toHaveCount(0);
});

test("a chat goes on with another conversation of its bot, and begins anew when that is deleted", async ({
  page,
  running,
}) => {
  const { control } = running.service;
  const chat = new Chat(page);
  await page.goto("/");
  await chat.signIn();
  // "Numbers" belongs to another bot and must be missing from the list that this chat opens.
  control.addConversations(email, [past("Tea", 0), past("Coffee", 1), past("Numbers", 2, { botUid: "genius" })]);
  await openDrawer(page);
  await row(page, "Tea").tap();
  const openHistory = async () => {
    await chat.button("Tessor").tap();
    await chat.button("History").tap();
  };
  await openHistory();
  // A locator is looked up anew at each use, so this one also serves after the reload and when the
  // list is opened again.
  const conversations = page.getByRole("list", { name: "Chat History" }).last().getByRole("listitem");
  await expect(conversations.filter({ hasText: "Tea" })).toContainText("Current");
  await expect(conversations.filter({ hasText: "Numbers" })).toHaveCount(0);
  await page.reload(); // the chat below still hears what is chosen
  await conversations.getByRole("button", { name: "Coffee" }).tap();
  await expect(chat.messages.last()).toContainText("All about Coffee.");

  await openHistory();
  await conversations.filter({ hasText: "Coffee" }).getByRole("button", { name: "Menu" }).tap();
  await chat.button("Delete").tap();
  await page.getByRole("dialog").last().getByRole("button", { name: "Delete" }).tap();
  await expect(conversations.filter({ hasText: "Coffee" })).toHaveCount(0);
  // The deleted conversation was the open one, so the chat beneath the list has to be empty now.
  await chat.button("Back").tap();
  await expect(chat.messages).toHaveCount(0);
  control.answerNext({ text: "Leaves and water.", pace: 500 });
  await chat.send("What is in cocoa?");
  await chat.answered("What is in cocoa?");
  await openHistory();
  // The next question starts a conversation of its own: it stands first, under a title with "In
  // cocoa" from "What is in cocoa?", and "Coffee" stays away.
  await expect(conversations.first()).toContainText("In cocoa");
  await expect(conversations.filter({ hasText: "Coffee" })).toHaveCount(0);
});
