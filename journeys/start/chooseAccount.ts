import type { Page } from "@playwright/test";
import { teamEmail } from "../../service/account/localAccounts";

/** Signs somebody in on the sign-in page. Who has several workspaces stays in their own. */
export async function chooseAccount(page: Page, email: string): Promise<void> {
  await page.getByRole("button", { name: "Continue with Google" }).tap();
  await page.getByRole("button", { name: email }).tap();
  await page.waitForURL(/\/home/);
  if (email !== teamEmail) return;
  const sheet = page.getByRole("dialog", { name: "Select Team" });
  await sheet.getByRole("button", { name: "Close" }).tap();
  await sheet.waitFor({ state: "detached" });
}
