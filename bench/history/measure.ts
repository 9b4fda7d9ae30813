/*
 * Compares a long history with a short one in two ways. For the drawer, two phones are filled and
 * opened through the real app, and the time runs from the click to the first visible conversation.
 * For stored answers, a page of its own holds both histories, and the busy time of its main thread
 * is taken.
 */
import type { Browser, BrowserContext, Page } from "@playwright/test";
import { openDevice } from "../../journeys/start/device/openDevice";
import { signIn } from "../../journeys/start/device/signIn";
import { startApp } from "../../journeys/startApp";
import { localAccounts } from "../../service/account/localAccounts";
import type { RunningService } from "../../service/startService";
import { busyTime } from "../busyTime";
import { newPhone } from "../newPhone";
import { compareByTurns, type Row } from "../Row";
import { servePage } from "../servePage";

const turns = { peer: "with 20", runs: 15, warmUps: 3 };
const hour = 3_600_000;

interface Phone {
  readonly page: Page;
  close(): Promise<void>;
}

/** What a long history costs: when the drawer opens, and in a chat while it is closed. */
export async function measure(browser: Browser): Promise<Row[]> {
  const phones: Phone[] = [];
  try {
    // Each phone is kept as soon as it is open, so if the second one fails, the first is still
    // closed at the end.
    for (const count of [20, 1000]) phones.push(await openPhone(browser, count));
    const [few, thousand] = phones.map(({ page }) => page) as [Page, Page];
    const opening = await compareByTurns(
      { name: "The drawer opens with 1,000 conversations", ...turns },
      () => openDrawer(thousand),
      () => openDrawer(few),
    );
    return [opening, await compareAnswers(browser)];
  } finally {
    for (const each of phones) await each.close();
  }
}

/** The app with so many conversations, which the service and the device both know. */
async function openPhone(browser: Browser, count: number): Promise<Phone> {
  // Each phone has an app and a service of its own, so the 20 and the 1,000 conversations can't
  // mix.
  const app = await startApp();
  const context = await newPhone(browser);
  // The device is filled and its page closed before the measured page first loads, so that page
  // starts with the history in place.
  await fillDevice(context, app.url, app.service, count);
  const page = await context.newPage();
  await page.goto(app.url);
  return {
    page,
    async close() {
      await context.close();
      await app.close();
    },
  };
}

async function fillDevice(context: BrowserContext, url: string, { control }: RunningService, count: number) {
  const device = await openDevice(context, url);
  await signIn(device);
  const past = Array.from({ length: count }, (_, index) => ({
    id: `conv:${index}`,
    title: `Conversation ${index}`,
    at: Date.now() - (index + 1) * hour,
    isFavorite: index < 3,
    answer: "Some words of an answer that goes on for a line or two.",
  }));
  control.addConversations(localAccounts[0].email, past);
  // The function runs in the page and can't see variables of this one, so the list is handed over
  // as an argument.
  await device.evaluate(async (past) => {
    const items = past.map(({ id, title, at, isFavorite, answer }) => ({
      conversationId: id,
      chatBotUid: "tessor",
      title,
      isFavorite,
      lastMessage: answer,
      createdAt: at,
      updatedAt: at,
    }));
    await appServices.conversationRepository.insertOrUpdateConversationList({ items, askedAt: Date.now() });
  }, past);
  await device.close();
}

/** Until its conversations can be seen. */
async function openDrawer(page: Page): Promise<number> {
  const time = await page.getByRole("button", { name: "Chat History" }).evaluate(
    (button) =>
      new Promise<number>((resolve) => {
        // The clock is the page's own and starts right before the click, so the time that
        // Playwright's commands take is not in the result.
        const start = performance.now();
        (button as HTMLElement).click();
        // Looks at once and then once a frame, so the answer is exact to about a frame.
        const look = () => {
          if (document.querySelector('[role="dialog"] [role="listitem"]')) resolve(performance.now() - start);
          else requestAnimationFrame(look);
        };
        look();
      }),
  );
  await page.waitForTimeout(600); // it has come in, and what the service has told is there
  // The drawer has to be closed again, as the next turn begins by opening it.
  await page.keyboard.press("Escape");
  await page.waitForTimeout(400);
  return time;
}

/** How long the main thread works when answers are stored under an open chat. */
async function compareAnswers(browser: Browser): Promise<Row> {
  const served = await servePage("history");
  const page = await browser.newPage();
  const storeAnswers = (device: "few" | "many") =>
    busyTime(page, () => page.evaluate((device) => window.historyMeasurements.storeAnswers(device), device));
  try {
    await page.goto(served.url);
    // Both histories are filled before the first turn, so filling is in none of the times.
    await page.evaluate(() => window.historyMeasurements.fill());
    return await compareByTurns(
      { name: "Main thread for 30 stored answers with 5,000 conversations", ...turns },
      () => storeAnswers("many"),
      () => storeAnswers("few"),
    );
  } finally {
    await page.close();
    await served.close();
  }
}
