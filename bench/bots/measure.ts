/*
 * Fills a small and a large device in one page, refreshes one bot on both again and again, and
 * compares the medians. The row about typing comes from `measureTyping`, which opens an app of its
 * own. Page and server stay open until that row is there too.
 */
import type { Browser } from "@playwright/test";
import { compared, median, type Row } from "../Row";
import { servePage } from "../servePage";
import { measureTyping } from "./measureTyping";

/** What it costs to store one bot that the service has described anew. */
export async function measure(browser: Browser): Promise<Row[]> {
  const served = await servePage("bots");
  const page = await browser.newPage();
  try {
    await page.goto(served.url);
    await page.evaluate(() => window.botMeasurements.fill());
    const runs: { few: number; many: number }[] = [];
    // Each call gives one time per device. Of 110 pairs 100 remain, so each median is the mean of
    // the 50th and 51st time in order.
    while (runs.length < 110) runs.push(await page.evaluate(() => window.botMeasurements.refreshOne()));
    const measured = runs.slice(10); // the first ones warm up
    return [
      compared({
        name: "One refreshed bot stored, with 1,000 known bots",
        value: median(measured.map(({ many }) => many)),
        unit: "ms",
        peer: "with 20",
        peerValue: median(measured.map(({ few }) => few)),
        atMost: 1.5,
      }),
      await measureTyping(browser),
    ];
  } finally {
    await page.close();
    await served.close();
  }
}
