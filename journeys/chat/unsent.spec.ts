/*
 * Leaves one draft in a chat and another at home, hides and closes the page, and looks for both in
 * a new one.
 */
import { expect, test } from "../fixtures";
import { hideApp } from "../voice/hideApp";
import { Chat } from "./Chat";

test("what isn't sent is there again after the phone has ended the app, each in its place", async ({
  page,
  context,
}) => {
  const chat = new Chat(page);
  await page.goto("/");
  await chat.signIn();
  await chat.send("Hello");
  await chat.answered("Hello");
  await chat.input.fill("Written in the chat");
  await chat.button("Back").tap();
  await chat.input.fill("Written at home");
  await hideApp(page, true);
  await page.close();

  // The new page shares the context and so its storage, but nothing that the closed page held in
  // memory.
  const later = await context.newPage();
  const again = new Chat(later);
  await later.goto("/");
  await expect(again.input).toHaveValue("Written at home");
  await again.openLatestConversation();
  await expect(again.input).toHaveValue("Written in the chat");
});
