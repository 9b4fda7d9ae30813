import type { Browser, BrowserContext, Page } from "@playwright/test";
import { Fingers } from "../../journeys/kit/Fingers";
import { compared, median, type Row } from "../Row";
import { servePage } from "../servePage";
import type {} from "./page/main";

const phone = { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true, deviceScaleFactor: 2 };
const runs = 9;
const swipes = 5;

/** How long the kit's sheets and lists keep the main thread busy, compared with the same in bare DOM. */
export async function measure(browser: Browser): Promise<Row[]> {
  const served = await servePage("kit");
  const context = await browser.newContext(phone);
  const open = async (hash: string) => {
    const page = await context.newPage();
    await page.goto(served.url + hash);
    await page.getByText("Note 1", { exact: true }).waitFor();
    return page;
  };
  try {
    const [kit, bare] = [await open(""), await open("#bare")];
    return [
      await compare("A sheet opens and closes", context, (kind) => ({
        page: kit,
        work: () => kit.evaluate((kind) => window.openAndCloseSheet(kind), kind),
      })),
      await compare("A list of 1,000 rows scrolls", context, (kind) => {
        const page = kind === "kit" ? kit : bare;
        return { page, work: () => scroll(page) };
      }),
    ];
  } finally {
    await context.close();
    await served.close();
  }
}

async function scroll(page: Page): Promise<void> {
  const fingers = await Fingers.on(page);
  const [low, high] = [
    { x: 200, y: 700 },
    { x: 200, y: 100 },
  ];
  for (let swipe = 0; swipe < swipes; swipe++) await fingers.drag(low, high);
  for (let swipe = 0; swipe < swipes; swipe++) await fingers.drag(high, low);
}

type Kind = "kit" | "bare";

async function compare(
  name: string,
  context: BrowserContext,
  prepare: (kind: Kind) => { page: Page; work: () => Promise<void> },
): Promise<Row> {
  const times: Record<Kind, number[]> = { kit: [], bare: [] };
  for (let run = -1; run < runs; run++) {
    for (const kind of ["kit", "bare"] as const) {
      const { page, work } = prepare(kind);
      const time = await busyTime(context, page, work);
      if (run >= 0) times[kind].push(time); // the first run warms up
    }
  }
  return compared({
    name,
    value: median(times.kit),
    unit: "ms",
    peer: "bare DOM",
    peerValue: median(times.bare),
    atMost: 1.5,
  });
}

/** How long the page's main thread computes during some work, in ms. Other programs on the machine don't count. */
export async function busyTime(context: BrowserContext, page: Page, work: () => Promise<void>): Promise<number> {
  await page.bringToFront();
  const session = await context.newCDPSession(page);
  await session.send("Performance.enable", { timeDomain: "threadTicks" });
  const taskTime = async () => {
    const { metrics } = await session.send("Performance.getMetrics");
    return metrics.find(({ name }) => name === "TaskDuration")!.value * 1000;
  };
  const before = await taskTime();
  await work();
  const time = (await taskTime()) - before;
  await session.detach();
  return time;
}
