import type { Page } from "@playwright/test";

/** Signs somebody in on the sign-in page. */
export async function chooseAccount(page: Page, email: string): Promise<void> {
  await page.getByRole("button", { name: "Continue with Google" }).tap();
  await page.getByRole("button", { name: email }).tap();
  await page.waitForURL(/\/home/);
}
