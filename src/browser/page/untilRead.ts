import { inTime } from "../../platform/inTime";
import type { BrowserViewModel } from "./BrowserViewModel";

/** In ms. */
const patience = 15_000;

/** Resolves when the page has been read to its end, or takes too long: who is quick wants something of it before. */
export async function untilRead(browser: BrowserViewModel): Promise<void> {
  const read = new Promise<void>((resolve) => {
    const look = () => {
      if (browser.progress < 80) return;
      stop();
      resolve();
    };
    const stop = browser.subscribe(look);
    look();
  });
  await inTime(read, patience);
}
