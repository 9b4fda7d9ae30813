import { until } from "../../foundation/until";
import type { BrowserViewModel } from "./BrowserViewModel";

/** In ms. */
const patience = 15_000;

/**
 * Waits until the page has been read to its end, or takes too long: quick people want something of it before. Returns
 * false when another page has come in its place.
 */
export async function untilRead(browser: BrowserViewModel): Promise<boolean> {
  const { frame, lifetime } = browser;
  const question = frame?.question;
  await until(browser, () => browser.progress >= 80, AbortSignal.any([lifetime, AbortSignal.timeout(patience)]));
  return browser.frame === frame && frame?.question === question;
}
