import type { Browser, BrowserContext, BrowserContextOptions } from "@playwright/test";

/** A phone that has never opened the app. Without a service worker nothing offers notifications over the page. */
export async function newPhone(browser: Browser, options?: BrowserContextOptions): Promise<BrowserContext> {
  const phone = { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true };
  const context = await browser.newContext({ ...phone, serviceWorkers: "block", ...options });
  // tsx names functions by this helper, also those that run in the page.
  await context.addInitScript("globalThis.__name = (named) => named");
  return context;
}
