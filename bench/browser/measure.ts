/*
 * Lets one page fill a small and a large device, then runs each of its measurements on both by
 * turns and makes a row of each pair. The clocks run in the page, so the way between test and
 * browser isn't counted. Filling comes first, because the measurements use what it has stored.
 */
import type { Browser } from "@playwright/test";
import { newPhone } from "../newPhone";
import { compareByTurns, type Row } from "../Row";
import { servePage } from "../servePage";

/**
 * Each key is also the name of the function that the page runs for it, and the order of the keys
 * is the order of the rows. The first text names the large device's figure, the second the small
 * one's.
 */
const measured = {
  visit: ["A visit is stored, with 10,000 visited pages", "with 20"],
  show: ["The visited pages show, with 10,000 of them", "with 20"],
  suggest: ["A typed text has its suggestions, with 10,000 visited pages", "with 20"],
  discover: ["The discover page shows, with 1,000 favourites", "with 20"],
  changeTitle: ["A page's new title is stored, with 15 tabs", "with 1"],
} as const;

/** What a long history and many tabs cost. */
export async function measure(browser: Browser): Promise<Row[]> {
  const served = await servePage("browser");
  const phone = await newPhone(browser);
  try {
    const page = await phone.newPage();
    await page.goto(served.url);
    // The page sets this last, once its routes have started.
    await page.waitForFunction(() => "browserMeasurements" in window);
    for (const device of ["few", "many"] as const) {
      await page.evaluate((device) => window.browserMeasurements.fill(device), device);
    }
    const rows: Row[] = [];
    for (const what of Object.keys(measured) as (keyof typeof measured)[]) {
      const [name, peer] = measured[what];
      rows.push(
        await compareByTurns(
          { name, peer, runs: 15, warmUps: 3 },
          () => page.evaluate((what) => window.browserMeasurements[what]("many"), what),
          () => page.evaluate((what) => window.browserMeasurements[what]("few"), what),
        ),
      );
    }
    return rows;
  } finally {
    await phone.close();
    await served.close();
  }
}
