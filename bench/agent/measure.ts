import type { Browser } from "@playwright/test";
import { newPhone } from "../newPhone";
import { compared, median, type Row } from "../Row";
import { servePage } from "../servePage";

/** What many steps and sources cost while the agent answers. */
export async function measure(browser: Browser): Promise<Row[]> {
  const served = await servePage("agent", {
    // Alone in its process a page may read the clock in steps of 5 µs, else of 100.
    "Cross-Origin-Opener-Policy": "same-origin",
    "Cross-Origin-Embedder-Policy": "require-corp",
  });
  const phone = await newPhone(browser);
  try {
    const page = await phone.newPage();
    await page.goto(served.url);
    await page.waitForFunction(() => "growAnswer" in window && document.querySelectorAll("article").length === 2);
    const times = { short: [] as number[], long: [] as number[] };
    // By turns, so that a busy machine slows both. The first ones warm up.
    for (let turn = -20; turn < 100; turn++) {
      for (const run of ["long", "short"] as const) {
        const time = await page.evaluate((run) => window.growAnswer(run), run);
        if (turn >= 0) times[run].push(time);
      }
    }
    const [value, peerValue] = [median(times.long), median(times.short)];
    const name = "A piece of the agent's answer shows, with 300 steps and 200 sources";
    return [compared({ name, value, unit: "ms", peer: "with 3 and 2", peerValue, atMost: 1.5 })];
  } finally {
    await phone.close();
    await served.close();
  }
}
