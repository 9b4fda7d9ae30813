import type { Browser } from "@playwright/test";
import { startApp } from "../../journeys/startApp";
import { VideoScript } from "../../service/videos/VideoScript";
import { newPhone } from "../newPhone";
import { compared, median, type Row } from "../Row";

/** What the video tab costs the page's main thread: to open it, and to scroll through some rows of samples. */
export async function measure(browser: Browser): Promise<Row[]> {
  const app = await startApp();
  const context = await newPhone(browser);
  try {
    const page = await context.newPage();
    await page.goto(app.url);
    await page.getByRole("button", { name: "Continue with Google" }).tap();
    await page.getByRole("button", { name: "Mira Holt" }).tap();
    await page.waitForURL(/\/home/);
    const inspector = await context.newCDPSession(page);
    await inspector.send("Performance.enable", { timeDomain: "threadTicks" });
    const busyTime = async () => {
      const { metrics } = await inspector.send("Performance.getMetrics");
      return metrics.find(({ name }) => name === "TaskDuration")!.value * 1000;
    };

    async function costWith(sampleCount: number): Promise<number> {
      app.service.control.of(VideoScript).sampleCount = sampleCount;
      await page.goto(`${app.url}/home`);
      const tab = page.getByRole("navigation").getByRole("button", { name: "Video" });
      await tab.waitFor();
      await page.waitForTimeout(1500); // what the home page still does is no part of it
      const before = await busyTime();
      await tab.tap();
      await page.getByRole("list", { name: "Landscapes" }).waitFor();
      await page.getByRole("list", { name: "Landscapes" }).evaluate(async (row) => {
        let list = row.parentElement!;
        while (list.scrollHeight <= list.clientHeight || getComputedStyle(list).overflowY !== "auto") {
          list = list.parentElement!;
        }
        for (let step = 0; step < 90; step++) {
          list.scrollTop += step < 45 ? 12 : -12;
          await new Promise(requestAnimationFrame);
        }
      });
      return (await busyTime()) - before;
    }
    const runs: { many: number; few: number }[] = [];
    while (runs.length < 8) runs.push({ many: await costWith(300), few: await costWith(20) });
    const measured = runs.slice(1); // the first one warms up
    return [
      compared({
        name: "Opening and scrolling the video tab, with 300 samples",
        value: median(measured.map(({ many }) => many)),
        unit: "ms",
        peer: "with 20",
        peerValue: median(measured.map(({ few }) => few)),
        atMost: 1.5,
      }),
    ];
  } finally {
    await context.close();
    await app.close();
  }
}
