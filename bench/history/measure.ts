import type { Browser, BrowserContext, Page } from "@playwright/test";
import { openDevice } from "../../journeys/start/device/openDevice";
import { signIn } from "../../journeys/start/device/signIn";
import { startApp } from "../../journeys/startApp";
import { localAccounts } from "../../service/account/localAccounts";
import type { RunningService } from "../../service/startService";
import { newPhone } from "../newPhone";
import { compared, median, type Row } from "../Row";
import { servePage } from "../servePage";

const runs = 15;
const hour = 3_600_000;

interface Phone {
  readonly page: Page;
  close(): Promise<void>;
}

/** What a long history costs: when the drawer opens, and in a chat while it is closed. */
export async function measure(browser: Browser): Promise<Row[]> {
  const phones: Phone[] = [];
  try {
    for (const count of [20, 1000]) phones.push(await openPhone(browser, count));
    const [few, thousand] = phones.map(({ page }) => page) as [Page, Page];
    return [await compareOpening(thousand, few), await compareAnswers(browser)];
  } finally {
    for (const each of phones) await each.close();
  }
}

/** The app with so many conversations, which the service and the device both know. */
async function openPhone(browser: Browser, count: number): Promise<Phone> {
  const app = await startApp();
  const context = await newPhone(browser);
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

/** By turns, so that a busy machine slows both. The first ones warm up. */
async function repeat(
  measureLong: () => Promise<number>,
  measureShort: () => Promise<number>,
): Promise<[number, number]> {
  const times: [number, number][] = [];
  for (let run = -3; run < runs; run++) times.push([await measureLong(), await measureShort()]);
  const measured = times.slice(3);
  return [median(measured.map(([long]) => long)), median(measured.map(([, short]) => short))];
}

async function compareOpening(thousand: Page, few: Page): Promise<Row> {
  const [value, peerValue] = await repeat(
    () => openDrawer(thousand),
    () => openDrawer(few),
  );
  const name = "The drawer opens with 1,000 conversations";
  return compared({ name, value, unit: "ms", peer: "with 20", peerValue, atMost: 1.5 });
}

/** Until its conversations can be seen. */
async function openDrawer(page: Page): Promise<number> {
  const time = await page.getByRole("button", { name: "Chat History" }).evaluate(
    (button) =>
      new Promise<number>((resolve) => {
        const start = performance.now();
        (button as HTMLElement).click();
        const look = () => {
          if (document.querySelector('[role="dialog"] [role="listitem"]')) resolve(performance.now() - start);
          else requestAnimationFrame(look);
        };
        look();
      }),
  );
  await page.waitForTimeout(600); // it has come in, and what the service has told is there
  await page.keyboard.press("Escape");
  await page.waitForTimeout(400);
  return time;
}

/** How long the main thread works when answers are stored under an open chat. */
async function compareAnswers(browser: Browser): Promise<Row> {
  const served = await servePage("history");
  const page = await browser.newPage();
  const session = await page.context().newCDPSession(page);
  await session.send("Performance.setTimeDomain", { timeDomain: "threadTicks" });
  await session.send("Performance.enable");
  const worked = async () => {
    const { metrics } = await session.send("Performance.getMetrics");
    return metrics.find(({ name }) => name === "TaskDuration")!.value * 1000;
  };
  const storeAnswers = async (device: "few" | "many") => {
    const before = await worked();
    await page.evaluate((device) => window.historyMeasurements.storeAnswers(device), device);
    return (await worked()) - before;
  };
  try {
    await page.goto(served.url);
    await page.evaluate(() => window.historyMeasurements.fill());
    const [value, peerValue] = await repeat(
      () => storeAnswers("many"),
      () => storeAnswers("few"),
    );
    const name = "Main thread for 30 stored answers with 5,000 conversations";
    return compared({ name, value, unit: "ms", peer: "with 20", peerValue, atMost: 1.5 });
  } finally {
    await page.close();
    await served.close();
  }
}
