/*
 * Loads the app with a large and a small gallery by turns, and for each load takes the busy time
 * of opening the image tab and then of scrolling in it. Scrolling needs the tab that opening has
 * left on the screen, so the two can't change places.
 */
import type { Browser, Page } from "@playwright/test";
import { Fingers } from "../../journeys/kit/Fingers";
import { GalleryScript } from "../../service/gallery/GalleryScript";
import { busyTime } from "../busyTime";
import { openApp } from "../openApp";
import { compared, median, type Row } from "../Row";

const runs = 7;
const swipes = 6;

/** How long the main thread is busy with the image tab, when its gallery is large and when it is small. */
export async function measure(browser: Browser): Promise<Row[]> {
  const { page, service, close } = await openApp(browser);
  try {
    async function timesWith(count: number): Promise<readonly number[]> {
      // The count is set before the page loads, so that the load meets the new gallery.
      service.control.of(GalleryScript).count = count;
      await page.goto("/home");
      await page.getByRole("button", { name: "Chat", exact: true }).waitFor();
      await page.waitForTimeout(1500); // the start has other things to do
      return [await busyTime(page, () => open(page)), await busyTime(page, () => scroll(page))];
    }
    const [large, small]: (readonly number[])[][] = [[], []];
    // Starting at -1 gives one pair more than is kept: eight are run and seven go into the
    // medians.
    for (let run = -1; run < runs; run++) {
      const pair = [await timesWith(600), await timesWith(20)] as const;
      if (run < 0) continue; // the first run warms up
      large!.push(pair[0]);
      small!.push(pair[1]);
    }
    // The index picks from the pair that timesWith returns: 0 is opening, 1 is scrolling.
    return ["opens", "scrolls"].map((does, index) =>
      compared({
        name: `The image tab with 600 examples ${does}`,
        value: median(large!.map((times) => times[index]!)),
        unit: "ms",
        peer: "with 20",
        peerValue: median(small!.map((times) => times[index]!)),
        atMost: 1.5,
      }),
    );
  } finally {
    await close();
  }
}

async function open(page: Page): Promise<void> {
  await page.getByRole("button", { name: "Image", exact: true }).tap();
  await page.getByRole("heading", { name: "Pencil" }).waitFor({ state: "attached" });
  // This wait is inside the measured span, so work that follows the heading counts too.
  await page.waitForTimeout(1000);
}

async function scroll(page: Page): Promise<void> {
  const fingers = await Fingers.on(page);
  const [low, high] = [
    { x: 200, y: 700 },
    { x: 200, y: 200 },
  ];
  // Six drags of 500 pixels go one way, then six come back.
  for (let swipe = 0; swipe < swipes; swipe++) await fingers.drag(low, high);
  for (let swipe = 0; swipe < swipes; swipe++) await fingers.drag(high, low);
}
