import type { Page } from "@playwright/test";
import { teamEmail } from "../../service/account/localAccounts";

/** Signs somebody in on the sign-in page. With several workspaces they stay in their own, unless another one is named. */
export async function chooseAccount(page: Page, email: string, workspace?: string): Promise<void> {
  await page.getByRole("button", { name: "Continue with Google" }).tap();
  const account = page.getByRole("button", { name: email });
  await account.waitFor();
  await page.waitForTimeout(250); // while the sheet still comes in, a tap counts as the second of two
  await account.tap();
  await page.waitForURL(/\/home/);
  if (email !== teamEmail) return;
  const sheet = page.getByRole("dialog", { name: "Select Team" });
  await sheet.getByRole("button", { name: workspace ?? "Close" }).tap();
  await sheet.waitFor({ state: "detached" });
}
