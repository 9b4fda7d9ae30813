import type { Browser } from "@playwright/test";
import { newPhone } from "../newPhone";
import { compared, median, type Row } from "../Row";
import { servePage } from "../servePage";

const measured = {
  visit: { name: "A visit is stored, with 10,000 visited pages", peer: "with 20" },
  show: { name: "The visited pages show, with 10,000 of them", peer: "with 20" },
  suggest: { name: "A typed text has its suggestions, with 10,000 visited pages", peer: "with 20" },
  discover: { name: "The discover page shows, with 1,000 favourites", peer: "with 20" },
  changeTitle: { name: "A page's new title is stored, with 15 tabs", peer: "with 1" },
} as const;

/** What a long history and many tabs cost. */
export async function measure(browser: Browser): Promise<Row[]> {
  const served = await servePage("browser");
  const phone = await newPhone(browser);
  try {
    const page = await phone.newPage();
    await page.goto(served.url);
    await page.waitForFunction(() => "browserMeasurements" in window);
    for (const device of ["few", "many"] as const) {
      await page.evaluate((device) => window.browserMeasurements.fill(device), device);
    }
    const rows: Row[] = [];
    for (const [what, { name, peer }] of Object.entries(measured) as [
      keyof typeof measured,
      { name: string; peer: string },
    ][]) {
      const times = { few: [] as number[], many: [] as number[] };
      // By turns, so that a busy machine slows both. The first ones warm up.
      for (let run = -3; run < 15; run++) {
        for (const device of ["many", "few"] as const) {
          const time = await page.evaluate(([what, device]) => window.browserMeasurements[what](device), [
            what,
            device,
          ] as const);
          if (run >= 0) times[device].push(time);
        }
      }
      const [value, peerValue] = [median(times.many), median(times.few)];
      rows.push(compared({ name, value, unit: "ms", peer, peerValue, atMost: 1.5 }));
    }
    return rows;
  } finally {
    await phone.close();
    await served.close();
  }
}
