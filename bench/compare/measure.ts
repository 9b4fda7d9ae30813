import type { Browser } from "@playwright/test";
import { freePort } from "../../host/freePort";
import { readSettings } from "../../host/settings";
import { startHost } from "../../host/startHost";
import { Chat } from "../../journeys/chat/Chat";
import { longRead } from "../../service/samples";
import { startService } from "../../service/startService";
import { busyTimesByFrame } from "../chat/busyTimesByFrame";
import type { Row } from "../Row";

const writing = ["genius", "quick-notes", "code-companion", "language-partner"];

/** Four bots write long answers side by side. */
export async function measure(browser: Browser): Promise<Row[]> {
  const port = await freePort();
  const service = await startService({ port: 0, appOrigin: `http://localhost:${port}` });
  const host = await startHost({ ...readSettings({ PORT: String(port), API_URL: service.url }), localService: true });
  const phone = { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true };
  const context = await browser.newContext({ ...phone, serviceWorkers: "block" });
  // tsx names functions by this helper, also those that run in the page.
  await context.addInitScript("globalThis.__name = (named) => named");
  try {
    const page = await context.newPage();
    const chat = new Chat(page);
    await page.goto(host.url);
    await chat.signIn();
    await chat.send("What is a good habit?");
    await chat.answered("What is a good habit?");
    const parts = (longRead.repeat(3).match(/.{1,40}/gs) ?? []).map((text) => ({ text }));
    service.control.botAnswers = {
      ...Object.fromEntries(writing.map((uid) => [uid, { parts, pace: 50 }])),
      "trip-planner": { parts: [{ text: "Done", finished: true }] },
    };
    await chat.button("Compare all").tap();
    await chat.button("Stop").waitFor();
    await page.waitForTimeout(1000);
    await browser.startTracing(page, { categories: ["disabled-by-default-devtools.timeline"] });
    await page.waitForTimeout(8000);
    const times = busyTimesByFrame(await browser.stopTracing());
    return [
      {
        name: "Main thread in 95 of 100 frames while four bots answer side by side at 50 items a second each",
        value: times.sort((a, b) => a - b)[Math.floor(times.length * 0.95)]!,
        unit: "ms",
        atMost: 16,
      },
    ];
  } finally {
    await context.close();
    await host.close();
    await service.close();
  }
}
