/*
 * Shares parts of a conversation as a link and as a picture. Both tests sign in, hold a
 * conversation with scripted answers and then open the selection with "Share", in which everything
 * is chosen at first. The link is opened in a browser context of its own, which knows nothing of
 * the account, and the picture is caught as a download. Refusals are provoked as well, and the
 * selection has to survive them.
 */
import type { Page } from "@playwright/test";
import { Chat } from "../chat/Chat";
import { expect, test } from "../fixtures";

test.slow();
// The test reads the link from the clipboard, which the browser allows only with this permission.
test.use({ permissions: ["clipboard-read", "clipboard-write"] });

const title = (page: Page) => page.getByRole("heading", { name: "Share Conversation" });
/**
 * The name has to match exactly, or "Share" would also find "Share Link" and "Share Image".
 */
const share = (page: Page, what: string) => page.getByRole("button", { name: what, exact: true }).tap();

test("chosen messages are read by their link, and nothing else of the conversation", async ({
  page,
  running,
  browser,
}) => {
  const { control } = running.service;
  const chat = new Chat(page);
  await page.goto("/");
  await chat.signIn();
  await chat.send("Show me a table");
  await chat.answered("Show me a table");
  // The service doesn't keep what was stopped, so it has to get it first.
  control.answerNext({ parts: [{ text: "This much was said, and then" }], ending: "silence" });
  await chat.send("Tell me a secret");
  await expect(chat.messages.last()).toContainText("and then");
  await chat.stop();

  await share(page, "Share");
  const rows = page.getByRole("article");
  await expect(page.getByText("4 items selected")).toBeVisible();
  // Two questions and two answers make four items. Tapping the first question takes out its answer
  // as well, which leaves two.
  await rows.filter({ hasText: "Show me a table" }).first().tap();
  await expect(page.getByText("2 items selected")).toBeVisible();
  await rows.getByText("This much was said").click({ button: "right" });
  await share(page, "Select text");
  await expect(page.getByRole("textbox", { name: "Select text" })).toHaveValue("This much was said, and then");
  await share(page, "Close");
  await expect(page.getByText("2 items selected")).toBeVisible();

  // Refused in the body by a `code` other than 0, with a `msg` that the user gets to see.
  control.failNext("/chat_share/create_share", { body: '{"code":1,"msg":"Not now"}' });
  await share(page, "Share Link");
  await expect(page.getByText("Not now")).toBeVisible();
  // The selection has to outlast a reload too, so the link below is made from what was restored.
  await page.reload();
  await expect(page.getByText("2 items selected")).toBeVisible();
  control.failNext("/chat_share/create_share", { latency: 6000 }); // longer than a tap counts
  await share(page, "Share Link");
  await expect(page.getByText("Link copied")).toBeVisible();

  const stranger = await (await browser.newContext()).newPage();
  await stranger.goto(await page.evaluate(() => navigator.clipboard.readText()));
  await expect(stranger.getByText("Tell me a secret")).toBeVisible();
  await expect(stranger.getByText("This much was said, and then")).toBeVisible();
  // Comes after the two checks that wait for the text; on a page still loading, a count of 0 would
  // prove nothing.
  await expect(stranger.getByText("Show me a table")).toHaveCount(0);
  await stranger.close();
});

test("the chosen messages become one picture, unless it gets too large", async ({ page, running }) => {
  const { control } = running.service;
  const chat = new Chat(page);
  await page.goto("/");
  await chat.signIn();
  await chat.send("Show me markdown");
  await chat.answered("Show me markdown");
  await share(page, "Share");
  await share(page, "Share Image");
  const preview = page.getByRole("dialog", { name: "Ready to Share" });
  // While its picture is taken, the card is there twice.
  await expect(preview.getByRole("img", { name: "Share Conversation" }).first()).toBeVisible();
  // Both begin together, so that the download can't start before somebody waits for it.
  const [download] = await Promise.all([page.waitForEvent("download"), share(page, "Save to Album")]);
  expect(download.suggestedFilename()).toMatch(/^tessor_.*\.png$/);
  await expect(title(page)).toHaveCount(0);

  // 300 short paragraphs make a very tall card, and the infinite pace keeps the answer from taking
  // long.
  control.answerNext({ text: "word\n\n".repeat(300), pace: Number.POSITIVE_INFINITY });
  await chat.send("Go on for long");
  await chat.answered("Go on for long");
  await share(page, "Share");
  await share(page, "Share Image");
  await expect(page.getByText("Reduce selection")).toBeVisible();
  // Unlike after a saved picture, the selection stays open, so that the user can reduce it.
  await expect(title(page)).toBeVisible();
});
