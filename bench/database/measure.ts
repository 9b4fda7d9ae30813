import type { Browser } from "@playwright/test";
import { compared, median, type Row } from "../Row";
import { servePage } from "../servePage";

const unit = "ms";

/** Messages written and read through the app's store, against what a web developer would take in its place. */
export async function measure(browser: Browser): Promise<Row[]> {
  const served = await servePage("database");
  const page = await browser.newPage();
  // tsx names functions by this helper, also the one that the build copies into the page for `import()`.
  await page.addInitScript("globalThis.__name = (named) => named");
  const repeat = async <Times>(times: number, measureOnce: () => Promise<Times>) => {
    const runs: Times[] = [];
    while (runs.length < times) runs.push(await measureOnce());
    return (way: (times: Times) => number) => median(runs.map(way));
  };
  const write = () => page.evaluate(() => window.measurements.write(1000));
  try {
    await page.goto(served.url);
    await repeat(3, write); // warms up
    const written = await repeat(15, write);
    await repeat(17, () => page.evaluate(() => window.measurements.fill(5000)));
    const read = await repeat(200, () => page.evaluate(() => window.measurements.readNewest(50)));
    const row = { name: "1,000 messages written", value: written(({ store }) => store), unit };
    return [
      compared({
        name: "newest 50 of 100,000 messages",
        value: read(({ store }) => store),
        unit,
        peer: "IndexedDB",
        peerValue: read(({ indexedDb }) => indexedDb),
        atMost: 1,
      }),
      compared({ ...row, peer: "IndexedDB", peerValue: written(({ indexedDb }) => indexedDb), atMost: 4 }),
      compared({ ...row, peer: "the engine alone", peerValue: written(({ engine }) => engine), atMost: 1.5 }),
    ];
  } finally {
    await page.close();
    await served.close();
  }
}
