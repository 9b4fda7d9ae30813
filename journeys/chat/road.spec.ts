/*
 * Takes one user through the life of a chat in a single page: sign-in, questions, a stopped
 * answer, versions, an edited question, leaving in the middle of an answer, and a new sign-in.
 * Each step builds on the messages left by the steps before it, so their order and number decide
 * which index means which message. The scripted service is told its answer before a question goes
 * out, and the result is then read from the page.
 */
import { expect, test } from "../fixtures";
import { signOut } from "../start/signOut";
import { Chat } from "./Chat";

test.slow();

test("from a fresh installation through a conversation, and to it again after a new sign-in", async ({
  page,
  running,
}) => {
  const { control } = running.service;
  const chat = new Chat(page);
  const { messages } = chat;
  const ask = async (question: string) => {
    // The answer is set before the question is sent, since the request could otherwise reach the
    // service first.
    control.answerNext({ pace: 500 });
    await chat.send(question);
    await chat.answered(question);
  };
  await page.goto("/");
  await chat.signIn();

  // The first question begins a chat.
  await ask("Show me a table, a formula and some code");
  await expect(messages.first()).toContainText("Show me a table");
  await expect(messages.last().getByRole("table")).toBeVisible();
  await expect(messages.last().locator("math").first()).toBeAttached();
  await expect(messages.last()).toContainText("function groupBy");

  // A stopped answer stays as it is, and another one can be had.
  control.answerNext({ text: "Tea needs water. ".repeat(500), pace: 50 });
  await chat.send("Tell me about tea");
  // The second "Tea" proves that at least 20 of the 8500 characters have arrived, so Stop meets an
  // answer that is still growing.
  await expect(messages.last()).toContainText("Tea needs water. Tea");
  await chat.stop();
  control.answerNext({ text: "Tea needs time.", pace: 500 });
  await chat.button("Answer again").tap();
  await expect(messages.last()).toContainText("Tea needs time.");
  await messages.last().getByRole("button", { name: "Previous version" }).tap();
  await expect(messages.last()).toContainText("Tea needs water. Tea");

  // An edited question begins a branch of its own.
  await messages.nth(2).getByText("Tell me about tea").click({ button: "right" });
  await chat.button("Edit").tap();
  await expect(chat.input).toHaveValue("Tell me about tea");
  await expect(chat.input).toBeFocused();
  await ask("Tell me about coffee");
  // The branch stands in place of the question about tea and its answer, at indexes 2 and 3, so
  // the count stays at 4 instead of rising to 6.
  await expect(messages).toHaveCount(4);
  await messages.nth(2).getByRole("button", { name: "Previous version" }).tap();
  await expect(messages.nth(2)).toContainText("Tell me about tea");
  await messages.nth(2).getByRole("button", { name: "Next version" }).tap();
  await expect(messages.nth(2)).toContainText("Tell me about coffee");

  // After leaving a chat whose answer is being written, what had arrived is there again, as after a reload.
  const reopen = async () => {
    await chat.button("Back").tap();
    await chat.openLatestConversation();
  };
  // Honey has to stay the last entry, because the check after the new sign-in looks for its answer
  // at the end of the chat.
  for (const [extra, leave] of Object.entries({ Milk: reopen, Honey: () => page.reload() })) {
    control.answerNext({ text: `${extra} comes last. `.repeat(500), pace: 50 });
    await chat.send(`And with ${extra}?`);
    await expect(messages.last()).toContainText(`${extra} comes last. ${extra}`);
    await leave();
    await expect(messages.last()).toContainText(`${extra} comes last. ${extra}`);
    await expect(chat.button("Answer again")).toBeVisible();
  }
  await chat.input.fill("And with");
  await page.reload();
  await expect(chat.input).toHaveValue("And with");

  await page.goto("/");
  await signOut(page);
  await chat.signIn();
  await chat.openLatestConversation();
  await expect(messages.last()).toContainText("Honey comes last. Honey");
});
