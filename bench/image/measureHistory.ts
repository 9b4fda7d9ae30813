import { readFileSync } from "node:fs";
import type { Browser, Page } from "@playwright/test";
import { startApp } from "../../journeys/startApp";
import { newPhone } from "../newPhone";
import { compared, median, type Row } from "../Row";

const hour = 3_600_000;
const runs = 9;
const picture = { body: readFileSync("assets/media/imageStyles/auto.jpg"), contentType: "image/jpeg" };

/** What 1,000 results cost when the history opens, and when one scrolls among them. */
export async function measureHistory(browser: Browser): Promise<Row[]> {
  const phones = [await openPhone(browser, 1000), await openPhone(browser, 20)] as const;
  const [many, few] = phones;
  /** By turns, so that a busy machine slows both. The first ones warm up. */
  async function compare(name: string, cost: (page: Page) => Promise<number>): Promise<Row> {
    const times: [number, number][] = [];
    while (times.length < runs + 2) times.push([await cost(many.page), await cost(few.page)]);
    const [value, peerValue] = [0, 1].map((place) => median(times.slice(2).map((pair) => pair[place]!)));
    return compared({ name, value: value!, unit: "ms", peer: "with 20", peerValue: peerValue!, atMost: 1.5 });
  }
  try {
    const opening = await compare("The history of pictures opens with 1,000 results", openHistory);
    await many.page.getByRole("button", { name: "History" }).tap();
    await few.page.getByRole("button", { name: "History" }).tap();
    await loadAll(many.page);
    return [opening, await compare("Main thread for 60 steps through 1,000 results", scroll)];
  } finally {
    for (const phone of phones) await phone.close();
  }
}

async function openPhone(browser: Browser, count: number) {
  const app = await startApp();
  const context = await newPhone(browser);
  await context.route("**/drawn/**", (route) => route.fulfill(picture));
  const page = await context.newPage();
  await page.goto(app.url);
  await page.getByRole("button", { name: "Continue with Google" }).tap();
  await page.getByRole("button", { name: "Mira Holt" }).tap();
  await page.waitForURL(/\/home/);
  const past = Array.from({ length: count }, (_, index) => ({ at: Date.now() - (index + 1) * 4 * hour }));
  app.service.control.addRuns("mira@example.com", past);
  await page.goto(`${app.url}/ai_image`);
  return {
    page,
    async close() {
      await context.close();
      await app.close();
    },
  };
}

/** Until its pictures are there. */
async function openHistory(page: Page): Promise<number> {
  const time = await page.getByRole("button", { name: "History" }).evaluate(
    (button) =>
      new Promise<number>((resolve) => {
        const start = performance.now();
        (button as HTMLElement).click();
        const look = () => {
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

const list = (page: Page) => page.locator('section > div:not([inert]) [tabindex="0"]:has([role="list"])');

async function loadAll(page: Page): Promise<void> {
  const lastOne = list(page).locator('[role="listitem"]').last();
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
  await list(page).evaluate((view) => view.scrollTo(0, view.scrollHeight / 2));
}

/** How long the main thread works while a finger goes up and down. */
async function scroll(page: Page): Promise<number> {
  const session = await page.context().newCDPSession(page);
  await session.send("Performance.enable", { timeDomain: "threadTicks" });
  const worked = async () => {
    const { metrics } = await session.send("Performance.getMetrics");
    return metrics.find(({ name }) => name === "TaskDuration")!.value * 1000;
  };
  const before = await worked();
  await list(page).evaluate(async (view) => {
    const start = view.scrollTop;
    for (let step = 0; step < 60; step++) {
      view.scrollTop = start + 25 * (step % 20);
      await new Promise(requestAnimationFrame);
    }
    view.scrollTop = start;
  });
  const time = (await worked()) - before;
  await session.detach();
  return time;
}
