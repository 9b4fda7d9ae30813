import type { Browser } from "@playwright/test";
import { newPhone } from "../newPhone";
import { compared, median, type Row } from "../Row";
import { servePage } from "../servePage";

/** How soon the notes on the device show, however many there are. */
export async function measure(browser: Browser): Promise<Row[]> {
  const served = await servePage("notes");
  const phone = await newPhone(browser);
  try {
    const page = await phone.newPage();
    await page.goto(served.url);
    await page.waitForFunction(() => "noteMeasurements" in window);
    await page.evaluate(() => window.noteMeasurements.fill());
    const many: number[] = [];
    const few: number[] = [];
    // By turns, so that a busy machine slows both. The first ones warm up.
    for (let run = -3; run < 15; run++) {
      const times = [
        await page.evaluate(() => window.noteMeasurements.show("many")),
        await page.evaluate(() => window.noteMeasurements.show("few")),
      ] as const;
      if (run < 0) continue;
      many.push(times[0]);
      few.push(times[1]);
    }
    const name = "The notes show, with 1,000 on the device";
    const [value, peerValue] = [median(many), median(few)];
    return [compared({ name, value, unit: "ms", peer: "with 20", peerValue, atMost: 1.5 })];
  } finally {
    await phone.close();
    await served.close();
  }
}
