/*
 * Follows bots from the list to their chats, once for a bot that is kept and called elsewhere,
 * once for one that its owner deletes. The number of bots, the answers and the silence are set on
 * the service before the step that meets them. Later steps open chats that earlier ones created,
 * so their order decides which conversation is the latest.
 */
import { BotScript } from "../../service/bots/BotScript";
import { Chat } from "../chat/Chat";
import { expect, test } from "../fixtures";

test("a bot is found among many, kept, called into another chat, and there while the service is silent", async ({
  page,
  running,
}) => {
  const { control } = running.service;
  const chat = new Chat(page);
  control.of(BotScript).offered = 500;
  await page.goto("/");
  await chat.signIn();
  await page.goto("/bot_explore");
  const bots = page.getByRole("list", { name: "Assistants" });
  await expect(bots.getByRole("button", { name: "Number 1 of 500" })).toBeVisible();
  // Only a part of the 500 rows may be in the document at a time.
  expect(await bots.getByRole("button").count()).toBeLessThan(60);

  await page.getByRole("button", { name: "Search" }).tap();
  // "per 321" begins inside "Helper 321", so the search has to match within names; :focus demands
  // that the field is ready for typing without a tap.
  await page.locator("input[type=search]:focus").fill("per 321");
  const found = page.getByRole("button", { name: "Helper 321" });
  await found.waitFor();
  await page.reload(); // what was typed is still there
  await found.tap();
  await expect(page.getByText("I am number 321.")).toBeVisible();
  control.answerNext({ text: "A lot.", pace: Infinity });
  await chat.send("What can you do?");
  await chat.answered("What can you do?");
  await page.getByRole("banner").getByRole("button", { name: "Helper 321" }).tap();
  await chat.button("Favorite Bot").tap();
  await expect(page.getByText("Collected")).toBeVisible();

  await page.goto("/");
  await chat.input.fill("Ask @");
  const picker = page.getByRole("dialog");
  await picker.getByRole("button", { name: "Helper 321" }).tap();
  await expect(chat.input).toBeFocused();
  // Choosing a bot uses up the "@" that opened the picker: "Ask @" becomes "Ask ".
  await expect(chat.input).toHaveValue("Ask ");
  control.answerNext({ text: "Here I am.", pace: Infinity });
  await chat.send("Ask you");
  await chat.answered("Ask you");
  await expect(chat.messages.last()).toContainText("Helper 321");

  await page.goto("/");
  await page.getByRole("button", { name: "Chat history" }).waitFor();
  control.failNext("/", { silence: true }, 1000);
  // The latest chat is the one into which the bot was only called; 1 goes one further back, to the
  // bot's own.
  await chat.openLatestConversation(1);
  await expect(page.getByRole("banner").getByRole("button", { name: "Helper 321" })).toBeVisible();
  await chat.send("Still there?");
  await expect(chat.messages.filter({ hasText: "Still there?" })).toBeVisible({ timeout: 10_000 });
});

test("a deleted bot is gone from the lists, and its chat takes no question", async ({ page, running }) => {
  const { control } = running.service;
  const chat = new Chat(page);
  await page.goto("/");
  await chat.signIn();
  await page.goto("/my_bot_list");
  await page.getByRole("tab", { name: "My Bots" }).tap();
  await page.getByRole("button", { name: "Family Calendar" }).tap();
  control.answerNext({ text: "On Friday.", pace: Infinity });
  await chat.send("When?");
  await chat.answered("When?");
  await chat.input.fill("And who comes?");
  await page.goBack();

  // The row moves aside to show the button.
  await page.getByRole("listitem").filter({ hasText: "Family Calendar" }).getByRole("button", { name: "Delete" }).tap();
  await page.getByRole("dialog").getByRole("button", { name: "Delete" }).tap();
  await expect(page.getByText("Family Calendar")).toHaveCount(0);
  await page.goto("/");
  await chat.openLatestConversation();
  const field = page.getByPlaceholder("This bot has been deleted");
  // The draft typed before the deletion is still there. While it is, Send answers with a notice;
  // once the field is emptied, it becomes inert.
  await expect(field).toHaveValue("And who comes?");
  await chat.button("Send").tap();
  await expect(page.getByText("This bot has been deleted")).toBeVisible();
  await field.fill("");
  await expect(page.locator("[inert]").getByPlaceholder("This bot has been deleted")).toBeVisible();
  // The first notice has to be gone, or the check after "Answer again" would find it instead of a
  // new one. Placeholders don't count for getByText.
  await expect(page.getByText("This bot has been deleted")).toHaveCount(0);
  await chat.button("Answer again").tap();
  await expect(page.getByText("This bot has been deleted")).toBeVisible();
});
