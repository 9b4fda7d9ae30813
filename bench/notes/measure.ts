/*
 * Fills two stores of notes in a served page, one with 20 and one with 1,000, and then times by
 * turns how soon the list shows from each. The filling happens once, before the first run, and is
 * in none of the times.
 */
import type { Browser } from "@playwright/test";
import { newPhone } from "../newPhone";
import { compareByTurns, type Row } from "../Row";
import { servePage } from "../servePage";

/** How soon the notes on the device show, however many there are. */
export async function measure(browser: Browser): Promise<Row[]> {
  const served = await servePage("notes");
  const phone = await newPhone(browser);
  try {
    const page = await phone.newPage();
    await page.goto(served.url);
    // The page sets this as its last act, after its page stack has started, so from here on both
    // `fill` and `show` can be called.
    await page.waitForFunction(() => "noteMeasurements" in window);
    await page.evaluate(() => window.noteMeasurements.fill());
    return [
      await compareByTurns(
        { name: "The notes show, with 1,000 on the device", peer: "with 20", runs: 15, warmUps: 3 },
        () => page.evaluate(() => window.noteMeasurements.show("many")),
        () => page.evaluate(() => window.noteMeasurements.show("few")),
      ),
    ];
  } finally {
    await phone.close();
    await served.close();
  }
}
