import type { Browser, BrowserContext, BrowserContextOptions, Page } from "@playwright/test";
import { chooseAccount } from "../journeys/start/chooseAccount";
import { startApp } from "../journeys/startApp";
import type { RunningService } from "../service/startService";
import { newPhone } from "./newPhone";

interface OpenApp {
  readonly page: Page;
  readonly context: BrowserContext;
  readonly service: RunningService;
  close(): Promise<void>;
}

/** The app with a local service of its own, on a new phone whose owner has just signed in. */
export async function openApp(browser: Browser, options?: BrowserContextOptions): Promise<OpenApp> {
  const app = await startApp();
  const context = await newPhone(browser, { baseURL: app.url, ...options });
  const page = await context.newPage();
  await page.goto("/");
  await chooseAccount(page, "mira@example.com");
  return {
    page,
    context,
    service: app.service,
    async close() {
      await context.close();
      await app.close();
    },
  };
}
