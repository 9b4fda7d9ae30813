/*
 * Wraps the browser's `getUserMedia` before the page's scripts run and collects the streams it
 * hands out, so it has to be called before the page is opened.
 */
import type { Page } from "@playwright/test";

/** Returns whether the browser shows that it records. */
export async function watchMicrophone(page: Page): Promise<() => Promise<boolean>> {
  await page.addInitScript(() => {
    const streams: MediaStream[] = [];
    const { getUserMedia } = MediaDevices.prototype;
    MediaDevices.prototype.getUserMedia = async function (wish) {
      // The original needs its own `this`. If it fails, the error goes on to the page and no
      // stream is noted.
      const stream = await getUserMedia.call(this, wish);
      streams.push(stream);
      return stream;
    };
    Object.assign(globalThis, { streams });
  });
  return () => page.evaluate(() => (globalThis as unknown as { streams: MediaStream[] }).streams.some((s) => s.active));
}
