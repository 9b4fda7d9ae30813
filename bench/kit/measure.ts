/*
 * Opens the same built page twice in one phone-like context, once plain and once with `#bare`, and
 * compares the busy time of sheets and of scrolling by turns. The two lists are compared across
 * the two pages, but both kinds of sheet open on the plain page, over the same list. As the pages
 * share a context, the one to be measured is brought to the front first.
 */
import type { Browser, Page } from "@playwright/test";
import { Fingers } from "../../journeys/kit/Fingers";
import { busyTime } from "../busyTime";
import { compareByTurns, type Row } from "../Row";
import { servePage } from "../servePage";
import type {} from "./page/main";

const phone = { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true, deviceScaleFactor: 2 };
const turns = { peer: "bare DOM", runs: 9 };
const swipes = 5;

/** How long the kit's sheets and lists keep the main thread busy, compared with the same in bare DOM. */
export async function measure(browser: Browser): Promise<Row[]> {
  const served = await servePage("kit");
  const context = await browser.newContext(phone);
  const open = async (hash: string) => {
    const page = await context.newPage();
    await page.goto(served.url + hash);
    // Rows count from 0, so this is the second one. Without `exact` the text would also match
    // "Note 10" or "Note 100".
    await page.getByText("Note 1", { exact: true }).waitFor();
    return page;
  };
  try {
    const [kit, bare] = [await open(""), await open("#bare")];
    const openSheet = async (kind: "kit" | "bare") => {
      await kit.bringToFront();
      // The inner function runs in the page and can't see variables from here, so the kind goes
      // along as an argument.
      return busyTime(kit, () => kit.evaluate((kind) => window.openAndCloseSheet(kind), kind));
    };
    return [
      await compareByTurns(
        { name: "A sheet opens and closes", ...turns },
        () => openSheet("kit"),
        () => openSheet("bare"),
      ),
      await compareByTurns(
        // The bare list has all its rows before it scrolls. On a fast machine that counts for more.
        { name: "A list of 1,000 rows scrolls", ...turns, atMost: 2 },
        () => scrollTime(kit),
        () => scrollTime(bare),
      ),
    ];
  } finally {
    await context.close();
    await served.close();
  }
}

async function scrollTime(page: Page): Promise<number> {
  await page.bringToFront();
  const fingers = await Fingers.on(page);
  const [low, high] = [
    { x: 200, y: 700 },
    { x: 200, y: 100 },
  ];
  return busyTime(page, async () => {
    // A drag from y 700 to y 100 scrolls down by about 600 px. The same number of drags back lets
    // the next run begin near the top again.
    for (let swipe = 0; swipe < swipes; swipe++) await fingers.drag(low, high);
    for (let swipe = 0; swipe < swipes; swipe++) await fingers.drag(high, low);
  });
}
