/*
 * One test sets an ordinary visit against visits made during a temporary chat. The page opened
 * before must stay among the tabs and in the history, while the search and the article opened
 * during the chat must be missing from both.
 */
import { Chat } from "../chat/Chat";
import { expect, signIn, test } from "../web/fixtures";
import { Browser } from "./Browser";

test.use({ allowedErrors: [/Failed to load resource/] });

test("a temporary chat leaves nothing in the browser, also in a tab that was open before", async ({ page }) => {
  test.slow(); // three sites
  const [chat, browser] = [new Chat(page), new Browser(page)];
  await browser.declineNotifications();
  await signIn(page);
  await page.goto("/browser/tabs");
  await browser.tap("New tab");
  await browser.enter("daily.test");
  await browser.shows("Good morning", "daily.test");
  await browser.tap("Close browser");
  await chat.send("search for green tea");
  await chat.answered("search for green tea");
  await page.getByRole("button", { name: /^Tools/ }).tap();
  await page.getByRole("switch", { name: "Temporary Chat" }).tap();
  // The same question follows. Were the old messages still there, answered() could take the former
  // answer for the new one.
  await expect(chat.messages).toHaveCount(0);

  await chat.send("search for green tea");
  await chat.answered("search for green tea");
  await chat.button("Get smarter answers in AI Search").tap();
  await browser.shows("green tea", "green tea");
  await browser.tap(/^Tabs:/);
  await browser.tap(/^The Daily/);
  await browser.shows("Good morning", "daily.test");
  await browser.site.getByRole("link", { name: "Tea", exact: true }).tap();
  await browser.shows("Why the second cup", "daily.test");
  await browser.tap("Close browser");
  await page.getByRole("button", { name: "Chat history" }).tap();
  await page.getByRole("button", { name: "Exit Temporary Chat" }).tap();

  await page.goto("/browser/tabs");
  // The app may have begun with an empty tab before this page was there.
  await expect(page.getByRole("listitem").filter({ hasNotText: /^Home$/ })).toHaveText(["The Daily Kettle"]);
  await browser.tap(/^The Daily/);
  // The tab was last on the article, but is back at the page it showed before the temporary chat.
  await browser.shows("Good morning", "daily.test");
  await page.goto("/history");
  // Something has to be listed first, as a count of 0 would also hold while the history is still
  // loading.
  await expect(page.getByRole("list", { name: "Search" }).getByRole("listitem").first()).toBeVisible();
  await expect(page.getByText("green tea")).toHaveCount(0);
  await page.getByRole("tab", { name: "Website" }).tap();
  await expect(page.getByRole("button", { name: /^The Daily/ })).toBeVisible();
  await expect(page.getByText("Why the second cup")).toHaveCount(0);
});
