/*
 * Opens three phones with 1,000, 200 and 20 results. The first and the last are compared while the
 * history opens; then the first two load their whole lists and are compared while scrolling.
 * Opening is measured first because it closes the history after each turn, while scrolling needs
 * it to stay open.
 */
import { readFileSync } from "node:fs";
import type { Browser, Page } from "@playwright/test";
import { busyTime } from "../busyTime";
import { openApp } from "../openApp";
import { compareByTurns, type Row } from "../Row";

const hour = 3_600_000;
const turns = { runs: 9, warmUps: 2 };
const picture = { body: readFileSync("assets/media/imageStyles/auto.jpg"), contentType: "image/jpeg" };

/** What 1,000 results cost when the history opens, and when one scrolls among them. */
export async function measureHistory(browser: Browser): Promise<Row[]> {
  const phones = [await openPhone(browser, 1000), await openPhone(browser, 200), await openPhone(browser, 20)];
  const [many, some, few] = phones.map(({ page }) => page) as [Page, Page, Page];
  try {
    const opening = await compareByTurns(
      { name: "The history of pictures opens with 1,000 results", peer: "with 20", ...turns },
      () => openHistory(many),
      () => openHistory(few),
    );
    for (const page of [many, some]) {
      await page.getByRole("button", { name: "History" }).tap();
      await loadAll(page);
    }
    const scrolling = await compareByTurns(
      { name: "Main thread for 60 steps through 1,000 results", peer: "through 200", ...turns }, // 20 hardly scroll
      () => scroll(many),
      () => scroll(some),
    );
    return [opening, scrolling];
  } finally {
    for (const phone of phones) await phone.close();
  }
}

async function openPhone(browser: Browser, count: number) {
  const app = await openApp(browser);
  // One local file answers the requests for drawn pictures, so no picture takes longer because of
  // its content or its source.
  await app.page.route("**/drawn/**", (route) => route.fulfill(picture));
  // Results lie four hours apart, so 1,000 of them reach back some 167 days.
  const past = Array.from({ length: count }, (_, index) => ({ at: Date.now() - (index + 1) * 4 * hour }));
  app.service.control.addRuns("mira@example.com", past);
  await app.page.goto("/ai_image");
  return app;
}

/** Until its pictures are there. */
async function openHistory(page: Page): Promise<number> {
  const time = await page.getByRole("button", { name: "History" }).evaluate(
    (button) =>
      new Promise<number>((resolve) => {
        const start = performance.now();
        (button as HTMLElement).click();
        const look = () => {
          // Without such a picture the check gives undefined, so it looks again in the next frame,
          // as it does while the picture still loads.
          if (document.querySelector<HTMLImageElement>('img[src*="/small/"]')?.complete) {
            resolve(performance.now() - start);
          } else requestAnimationFrame(look);
        };
        look();
      }),
  );
  await page.waitForTimeout(700); // it has come in
  await page.getByRole("button", { name: "Back" }).last().tap();
  await page.waitForTimeout(700);
  return time;
}

/**
 * Takes the focusable element around the list and passes over what lies in an inert part. The
 * locator is looked up anew at each use.
 */
const list = (page: Page) => page.locator('section > div:not([inert]) [tabindex="0"]:has([role="list"])');

async function loadAll(page: Page): Promise<void> {
  const lastOne = list(page).locator('[role="listitem"]').last();
  // Scrolls to the end until a pass changes neither the place of the last item nor the size of the
  // set. The empty start equals no result, so there are at least two passes.
  for (let before = ""; ; ) {
    await list(page).evaluate((view) => view.scrollTo(0, view.scrollHeight));
    await page.waitForTimeout(300);
    const now = JSON.stringify([
      await lastOne.getAttribute("aria-posinset"),
      await lastOne.getAttribute("aria-setsize"),
    ]);
    if (now === before) break;
    before = now;
  }
  // From the middle there is room to scroll, and results lie on both sides.
  await list(page).evaluate((view) => view.scrollTo(0, view.scrollHeight / 2));
}

/** How long the main thread works while a finger goes up and down. */
const scroll = (page: Page) =>
  busyTime(page, () =>
    list(page).evaluate(async (view) => {
      const start = view.scrollTop;
      for (let step = 0; step < 60; step++) {
        // Steps 0 to 19 move from 0 to 475 pixels and step 20 jumps back to 0, so 60 steps make
        // three rounds.
        view.scrollTop = start + 25 * (step % 20);
        await new Promise(requestAnimationFrame);
      }
      // The next turn starts from the same place.
      view.scrollTop = start;
    }),
  );
