/*
 * Looks at what the app shows when a page can't be loaded, loads slowly or is left while it loads.
 * The first test goes through a refused address, a site's own error page and a lost connection;
 * the second goes back during a slow load. Both compare the app's bars and messages with what the
 * framed site itself still shows.
 */
import type { Page } from "@playwright/test";
import { expect, frameWith, leadOn, openSite, signIn, test } from "./fixtures";

test.use({ allowedErrors: [/Failed to load resource/] });

const progress = (page: Page) => page.getByRole("progressbar", { name: "Loading" });
const field = (page: Page) => page.getByRole("banner").last();

test("a page that can't be had says why, opens outside, and comes when it can", async ({ page, context }) => {
  await signIn(page);
  // `openSite` would not do here, as it waits for a frame with the page, and this one is refused.
  await page.goto(`/?web=${encodeURIComponent(encodeURIComponent("https://10.0.0.1/"))}`);
  await expect(page.getByText("private network")).toBeVisible();
  // Set for the whole context, so that it also answers the new window, which is no longer `page`.
  await context.route("https://10.0.0.1/", (route) => route.fulfill({ body: "" }));
  const outside = page.waitForEvent("popup");
  await page.getByRole("button", { name: "Open in browser" }).tap();
  await expect(await outside).toHaveURL("https://10.0.0.1/");
  await (await outside).close();

  const news = await openSite(page, "https://daily.test/");
  const missing = await leadOn(news, "https://daily.test/nowhere");
  await expect(missing.getByText("This page has moved out")).toBeVisible(); // the site's own words
  await context.setOffline(true);
  await missing.getByRole("link", { name: "front page" }).click();
  await expect(page.getByText("check your connection")).toBeVisible();
  await context.setOffline(false);
  await page.getByRole("button", { name: "Retry" }).tap();
  // The front page was shown before at the same address; passing `news` keeps that older frame
  // from being taken for the new one.
  await frameWith(page, "https://daily.test/", news);
});

test("back ends what loads, and what was on the screen stays as it was", async ({ page }) => {
  await signIn(page);
  const shop = await openSite(page, "https://shop.test/");
  await shop.getByLabel("Search").fill("half a w");
  // `leadOn` would wait until the slow page is there, but the test has to act while it loads.
  await shop.evaluate(() => location.assign("https://slow.test/"));
  await expect(progress(page)).toBeVisible();
  await page.goBack();
  await expect(progress(page)).toHaveCount(0);
  await expect(field(page)).toContainText("shop.test");
  // The typed words live in the document alone, so they show that it was not loaded again.
  await expect(shop.getByLabel("Search")).toHaveValue("half a w");
  await leadOn(shop, "https://slow.test/");
  await expect(field(page)).toContainText("slow.test");
});
