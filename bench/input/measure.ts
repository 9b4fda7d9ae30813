import { mkdtemp, rm, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import type { Browser } from "@playwright/test";
import { freePort } from "../../host/freePort";
import { readSettings } from "../../host/settings";
import { startHost } from "../../host/startHost";
import { turnedPhoto } from "../../journeys/input/turnedPhoto";
import { startService } from "../../service/startService";
import { busyTimesByFrame } from "../chat/busyTimesByFrame";
import type { Row } from "../Row";

const phone = { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true };
const photos = 10;

export async function measure(browser: Browser): Promise<Row[]> {
  const port = await freePort();
  const service = await startService({ port: 0, appOrigin: `http://localhost:${port}` });
  const host = await startHost({ ...readSettings({ PORT: String(port), API_URL: service.url }), localService: true });
  const context = await browser.newContext(phone);
  const folder = await mkdtemp(join(tmpdir(), "photos-"));
  // tsx names functions by this helper, also those that run in the page.
  await context.addInitScript("globalThis.__name = (named) => named");
  try {
    const photo = await turnedPhoto(context);
    const page = await context.newPage();
    await page.goto(host.url);
    await page.getByRole("button", { name: "Continue with Google" }).tap();
    await page.getByRole("button", { name: "Mira Holt" }).tap();
    await page.getByRole("button", { name: "Add photos and files" }).tap();
    const choosing = page.waitForEvent("filechooser");
    await page.getByRole("button", { name: "Choose photos" }).tap();
    const chooser = await choosing;
    const paths = Array.from({ length: photos }, (_, index) => join(folder, `${index}.jpg`));
    await Promise.all(paths.map((path) => writeFile(path, photo)));

    await browser.startTracing(page, { categories: ["disabled-by-default-devtools.timeline"] });
    await chooser.setFiles(paths);
    await page.getByRole("progressbar").first().waitFor();
    // It looks once a frame, so that there is one to measure all the time.
    await page.waitForFunction(() => !document.querySelector("[role=progressbar]"), undefined, { timeout: 300_000 });
    const times = busyTimesByFrame(await browser.stopTracing());
    return [
      {
        name: "Main thread in 95 of 100 frames while ten photos of 12 megapixels are attached and go up",
        value: times.sort((a, b) => a - b)[Math.floor(times.length * 0.95)]!,
        unit: "ms",
        atMost: 16,
      },
    ];
  } finally {
    await context.close();
    await host.close();
    await service.close();
    await rm(folder, { recursive: true });
  }
}
