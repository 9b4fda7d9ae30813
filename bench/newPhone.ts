import type { Browser, BrowserContext } from "@playwright/test";

/** A phone that has never opened the app. */
export async function newPhone(browser: Browser): Promise<BrowserContext> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true });
  // tsx names functions by this helper, also those that run in the page.
  await context.addInitScript("globalThis.__name = (named) => named");
  return context;
}
