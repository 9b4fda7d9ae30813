/*
 * Follows one long walk through several websites and checks that the app keeps the way itself: the
 * browser's history doesn't grow, while "Back" still turns page by page. The walk mixes steps
 * within a document, links and new windows, then goes back through them, reloads the app and goes
 * on from there. The order matters, since later expectations name the pages that earlier steps
 * left behind.
 */
import type { Frame, Page } from "@playwright/test";
import { expect, frameWith, leadOn, openSite, signIn, test } from "./fixtures";

test.use({ allowedErrors: [/Failed to load resource/] });

/**
 * This length also counts the steps made inside frames, so a website that reached the browser's
 * history would show here.
 */
const entries = (page: Page) => page.evaluate(() => history.length);
const field = (page: Page) => page.getByRole("banner").last();

/** "Back" passes over what a page does without that. */
const touch = (frame: Frame) => frame.getByRole("heading").first().tap();

/** Lets the page change its own address, as many do without loading anything. */
const push = (frame: Frame, address: string) =>
  frame.evaluate((address) => {
    history.pushState({ address }, "", address);
    // The title tells from outside that the page itself heard the step back. Repeated pushes add
    // further listeners, which write the same title.
    addEventListener("popstate", ({ state }) => {
      document.title = `Back at ${state?.address}`;
    });
  }, address);

test("web pages leave the browser's history alone, and back turns them", async ({ page }) => {
  test.slow();
  await signIn(page);
  const start = await openSite(page, "https://shop.test/");
  const before = await entries(page);
  await touch(start);
  for (let at = 1; at <= 16; at++) await push(start, `/?at=${at}`);
  await start.getByRole("button", { name: "Add" }).first().click();
  const basket = await frameWith(page, "https://shop.test/basket", start);
  await expect(basket.getByRole("listitem")).toHaveCount(1);
  await touch(basket);
  // A new window becomes the next page in the app, and the basket's frame gives way to it.
  await basket.evaluate(() => window.open("https://daily.test/"));
  const news = await frameWith(page, "https://daily.test/", basket);
  await leadOn(await leadOn(news, "https://daily.test/owls"), "https://club.test/");
  await expect(field(page)).toContainText("club.test");
  expect(await entries(page)).toBe(before);

  // The second tap doesn't wait for the page of the first.
  for (let taps = 0; taps < 2; taps++) await page.getByRole("button", { name: "Back" }).tap();
  // Two steps lead from the club past the owls to the front page.
  await frameWith(page, "https://daily.test/");
  await page.goBack();
  await expect((await frameWith(page, "https://shop.test/basket")).getByRole("listitem")).toHaveCount(1);
  await page.goBack();
  const again = await frameWith(page, "https://shop.test/?at=16");
  const scroll = (y: number) =>
    again.evaluate(async (y) => {
      document.body.style.height = "3000px";
      scrollTo(0, y);
      // Two drawn frames give the page time to report where it was scrolled before the test goes
      // on.
      for (let frames = 0; frames < 2; frames++) await new Promise(requestAnimationFrame);
    }, y);
  await touch(again);
  await scroll(500);
  await push(again, "/?at=17");
  await scroll(900);
  await page.goBack();
  await expect.poll(() => again.title()).toBe("Back at /?at=16");
  // 500 was the position at step 16 and 900 the one at step 17, so going back to 16 has to restore
  // 500.
  await expect.poll(() => again.evaluate(() => scrollY)).toBe(500);

  await expect(page).toHaveURL(/browser/); // the app has taken the browser's own step back
  await page.waitForTimeout(1000); // after so many changes at once the next one is stored a moment later
  await page.reload();
  const restored = await frameWith(page, "https://shop.test/?at=16");
  await page.goBack();
  // After the reload the sixteen steps no longer belong to one living document. Going back
  // therefore loads step 15 in a frame of its own, which is told from `restored`.
  await frameWith(page, "https://shop.test/?at=15", restored);
  await page.getByRole("button", { name: "Close browser" }).tap();
  await expect(page).toHaveURL("/home");
  await expect((await openSite(page, "https://shop.test/basket")).getByRole("listitem")).toHaveCount(1);
});
