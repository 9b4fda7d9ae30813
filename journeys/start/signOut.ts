/*
 * Goes from the profile through the account to the confirming dialog, and returns once the address
 * has /signin.
 */
import type { Page } from "@playwright/test";

/** Signs out on the home page. */
export async function signOut(page: Page): Promise<void> {
  await page.getByRole("button", { name: "Profile" }).tap();
  await page.getByRole("button", { name: "@example.com" }).tap();
  await page.getByRole("button", { name: "Log out" }).tap();
  await page.getByRole("dialog", { name: "log out" }).getByRole("button", { name: "Log out" }).tap();
  await page.waitForURL(/\/signin/);
}
