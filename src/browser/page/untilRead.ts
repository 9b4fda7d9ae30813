import { inTime } from "../../platform/inTime";
import type { BrowserViewModel } from "./BrowserViewModel";

/** In ms. */
const patience = 15_000;

/**
 * Waits until the page has been read to its end, or takes too long: quick people want something of it before. Answers
 * false when another page has come in its place.
 */
export async function untilRead(browser: BrowserViewModel): Promise<boolean> {
  const { frame } = browser;
  const question = frame?.question;
  let stop = () => {};
  const read = new Promise<void>((resolve) => {
    const look = () => browser.progress >= 80 && resolve();
    stop = browser.subscribe(look);
    look();
  });
  await inTime(read, patience);
  stop();
  return browser.frame === frame && frame?.question === question;
}
