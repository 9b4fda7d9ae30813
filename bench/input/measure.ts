/*
 * Writes ten copies of one photo to a temporary folder and measures frames from the moment they
 * are chosen until no progress bar is left. The file chooser is opened beforehand, so neither the
 * taps nor writing the files is measured.
 */
import { mkdtemp, rm, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import type { Browser } from "@playwright/test";
import { turnedPhoto } from "../../journeys/input/turnedPhoto";
import { measureFrames } from "../measureFrames";
import { openApp } from "../openApp";
import type { Row } from "../Row";

const photos = 10;

export async function measure(browser: Browser): Promise<Row[]> {
  const { page, context, close } = await openApp(browser);
  const folder = await mkdtemp(join(tmpdir(), "photos-"));
  try {
    const photo = await turnedPhoto(context);
    await page.getByRole("button", { name: "Add photos and files" }).tap();
    // Listening starts before the tap, or the event could pass unnoticed.
    const choosing = page.waitForEvent("filechooser");
    await page.getByRole("button", { name: "Choose photos" }).tap();
    const chooser = await choosing;
    const paths = Array.from({ length: photos }, (_, index) => join(folder, `${index}.jpg`));
    await Promise.all(paths.map((path) => writeFile(path, photo)));

    const during = "ten photos of 12 megapixels are attached and go up";
    const row = await measureFrames(browser, page, during, async () => {
      await chooser.setFiles(paths);
      // A bar must have been there first; otherwise the next wait could end before the upload has
      // begun.
      await page.getByRole("progressbar").first().waitFor();
      // It looks once a frame, so that there is one to measure all the time.
      await page.waitForFunction(() => !document.querySelector("[role=progressbar]"), undefined, { timeout: 300_000 });
    });
    return [row];
  } finally {
    // The app is closed before the folder that its files came from is removed.
    await close();
    await rm(folder, { recursive: true });
  }
}
