/*
 * Three Playwright tests drive the built-in browser through its visible controls. The first takes
 * tabs and visited pages from a page that is closed to a new one in the same context, then looks
 * at them from a second account. The others check that closing pauses a video and that clearing
 * removes login, tabs and history. Each signs in before it opens a site, and its steps build on
 * the state left by those before.
 */
import type { Locator, Page } from "@playwright/test";
import { teamEmail } from "../../service/account/localAccounts";
import { Chat } from "../chat/Chat";
import { chooseAccount } from "../start/chooseAccount";
import { signOut } from "../start/signOut";
import { expect, openSite, signIn, test } from "../web/fixtures";
import { Browser } from "./Browser";

test.use({ allowedErrors: [/Failed to load resource/] });

const cardOf = (page: Page, title: string) => page.getByRole("listitem").filter({ hasText: title });
/**
 * Only a button whose name starts with "Why" is found, so this serves the card of "Why the second
 * cup" and not the one of "green tea".
 */
const picture = (card: Locator) => card.getByRole("button", { name: /^Why/ }).locator("img");

test("a search leads from a chat into the browser, whose tabs are there after a restart", async ({ page, context }) => {
  test.slow(); // five sites
  const [chat, browser] = [new Chat(page), new Browser(page)];
  await browser.declineNotifications();
  await signIn(page);
  await chat.send("search for green tea");
  await chat.answered("search for green tea");
  await chat.button("Get smarter answers in AI Search").tap();
  await browser.shows("green tea", "green tea");
  await browser.site.getByRole("link", { name: "Cup & Pot" }).tap();
  await browser.shows("For a good cup", "shop.test");
  await browser.tap("Back");
  await browser.shows("green tea", "green tea");
  await browser.tap("Close browser");
  await expect(chat.messages.last()).toBeInViewport();
  await expect(page).toHaveURL(/\/chat/);

  await page.goto("/browser/tabs");
  await browser.tap("New tab");
  await browser.enter("daily.test");
  await browser.shows("Good morning", "daily.test");
  await browser.site.getByRole("link", { name: "Tea", exact: true }).tap();
  await browser.shows("Why the second cup", "daily.test");
  await page.reload();
  await browser.shows("Why the second cup", "daily.test");
  await browser.tap(/^Tabs:/);
  await expect(picture(cardOf(page, "Why the second cup"))).toBeVisible();

  // The new page shares the context's cookies and local storage, but neither the memory nor the
  // session storage of the closed one. What it shows must come from something that outlives a
  // page.
  const later = await context.newPage();
  await page.close();
  const again = new Browser(later);
  await again.declineNotifications();
  await later.goto("/browser/tabs");
  await expect(cardOf(later, "green tea")).toBeVisible();
  const card = cardOf(later, "Why the second cup");
  await expect(picture(card)).toBeVisible();
  await card.getByRole("button", { name: /^Why/ }).tap();
  await again.shows("Why the second cup", "daily.test");
  // "Good morning" was visited in the closed page, so a tab's way back has to outlive the restart
  // as well.
  await later.goBack();
  await again.shows("Good morning", "daily.test");
  await again.tap("More");
  await again.tap("History");
  await later.getByRole("tab", { name: "Website" }).tap();
  await later.getByRole("button", { name: "Cup & Pot" }).tap();
  await again.shows("For a good cup", "shop.test");
  await later.goto("/history"); // without a browser below
  await later.getByRole("tab", { name: "Website" }).tap();
  await later.getByRole("button", { name: /^Why the second cup/ }).tap();
  await again.shows("Why the second cup", "daily.test");

  await later.goto("/");
  await signOut(later);
  await chooseAccount(later, teamEmail);
  await later.goto("/browser/tabs");
  // An array compares number and order too: one entry, "Home", and no tab of the first account.
  await expect(later.getByRole("listitem")).toHaveText(["Home"]);
  await later.goto("/history");
  await expect(later.getByText("No visited pages yet.")).toBeVisible();
});

test("nothing sounds on when the browser is closed", async ({ page }) => {
  const browser = new Browser(page);
  await signIn(page);
  const player = (await openSite(page, "https://radio.test/")).locator("video");
  const isPaused = () => player.evaluate((it: HTMLVideoElement) => it.paused);
  await player.evaluate((it: HTMLVideoElement) => it.play());
  // evaluate waits for the promise of play(), so no polling is needed here. Without this check the
  // last one would also pass for a video that never played.
  expect(await isPaused()).toBe(false);
  await browser.tap("Close browser");
  await expect.poll(isPaused).toBe(true);
});

test("clearing leaves no login, no tab and no visited page", async ({ page }) => {
  test.slow();
  const browser = new Browser(page);
  // Encoded twice, as reading the query undoes one round: "https%253A%252F%252Fclub.test%252F"
  // becomes "https%3A%2F%2Fclub.test%2F", which still has to be decoded once.
  const club = () => page.goto(`/?web=${encodeURIComponent(encodeURIComponent("https://club.test/"))}`);
  await signIn(page);
  await club();
  await browser.site.getByLabel("Your name").fill("Mira");
  await browser.site.getByRole("button", { name: "Sign in" }).tap();
  await browser.site.getByRole("link", { name: "Come in" }).tap();
  await browser.shows("Hello Mira", "club.test");
  await page.goto("/home/settings_browser");
  await browser.tap("Clear Browser Data");
  await browser.tap("Delete");
  await expect(page.getByText("Browser data cleared")).toBeVisible();
  await page.goto("/browser/tabs");
  await expect(page.getByRole("listitem")).toHaveText(["Home"]);
  await page.goto("/history");
  await expect(page.getByText("No visited pages yet.")).toBeVisible();
  await club();
  await browser.shows("Come along", "club.test");
});
