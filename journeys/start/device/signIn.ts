import type { Page } from "@playwright/test";
import { localAccounts } from "../../../service/account/localAccounts";

/** Signs somebody in without the app's pages, on a page that `openDevice` answered. */
export async function signIn(device: Page, account: (typeof localAccounts)[number] = localAccounts[0]): Promise<void> {
  await device.evaluate(async (parameters) => {
    const { accountManager, apiClient } = appServices;
    await apiClient.executeRequest("POST", "/user/android_google_oauth2_cb", { parameters, convert: Boolean });
    if (!(await accountManager.updateUserInfo())) throw new Error("The sign-in failed.");
  }, account);
}
