import type { Frame, FrameLocator, Page } from "@playwright/test";
import { expect } from "../fixtures";

/** A page of the service within the app, once one can use it: until it is read, the app covers it. */
export async function servicePage(page: Page): Promise<FrameLocator> {
  await page.locator("iframe:not([hidden])").waitFor();
  await expect(page.getByRole("img", { name: "Loading" })).toHaveCount(0);
  return page.frameLocator("iframe:not([hidden])");
}

/** The same page, to run something in it. */
export async function serviceFrame(page: Page): Promise<Frame> {
  const frame = await page.locator("iframe:not([hidden])").elementHandle();
  return (await frame!.contentFrame())!;
}
