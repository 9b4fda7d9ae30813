/*
 * Checks how often configurations are requested, and what of them a device still knows when the
 * service says nothing. Requests are counted from the service's record, while lists and choices
 * are read from the app's own services inside the page. Signing out and in, reloading, and opening
 * a new device page show which values belong to an account and outlast the page.
 */
import type { Page } from "@playwright/test";
import { localAccounts } from "../../service/account/localAccounts";
import { ConfigScript } from "../../service/config/ConfigScript";
import { expect, test } from "../fixtures";
import { chooseAccount } from "../start/chooseAccount";
import { openDevice } from "../start/device/openDevice";
import { signIn } from "../start/device/signIn";

test("a sign-in and a start ask for each configuration once", async ({ page, running }) => {
  const { control } = running.service;
  control.reset();
  const asked = () =>
    control.requests.flatMap(({ path, body }) => (path === "/app_config/get_app_configs" ? body?.config_names : []));
  await page.goto("/");
  await chooseAccount(page, "mira@example.com");
  await expect.poll(() => asked().length).toBe(13);
  expect(new Set(asked()).size).toBe(13);
  await page.reload();
  // The record isn't reset before the reload, so the second round of 13 brings it to 26. The pause
  // below gives surplus requests time to show up.
  await expect.poll(() => asked().length).toBe(26);
  await page.waitForTimeout(500);
  expect(asked()).toHaveLength(26);
});

/** What the account finds on the device before the service answers anything: models, chosen model and source. */
async function knownOffers(device: Page): Promise<unknown> {
  await device.evaluate(() => appServices.initOnAccountReady());
  await device.waitForFunction(() => {
    try {
      // Reading the manager throws until its code has loaded, and false makes waitForFunction try
      // again.
      return appServices.appConfigManager;
    } catch {
      return false; // its code is still on the way
    }
  });
  return device.evaluate(() => {
    const { tessorModelListV2, selectedModel, selectedKnowledgeSource } = appServices.appConfigManager;
    return [tessorModelListV2.value?.advance?.length, selectedModel.value?.key, selectedKnowledgeSource.value?.key];
  });
}

test("each account finds its own lists and choice again while the service is silent", async ({ context, running }) => {
  const { control } = running.service;
  const device = await openDevice(context, running.url);
  await signIn(device);
  // Called for its effect and not its result: the manager must be ready before the next step uses
  // it.
  await knownOffers(device);
  await device.evaluate(async () => {
    const { appConfigManager } = appServices;
    await appConfigManager.refreshModelConfigs();
    await appConfigManager.changeTessorModel(appConfigManager.findModel("sage"));
    await appConfigManager.changeKnowledgeSource(appConfigManager.knowledgeSourceList.value?.[0]);
  });

  control.failNext("/app_config", { silence: true }, 100);
  await device.evaluate(() => appServices.accountManager.logout());
  await signIn(device, localAccounts[1]);
  // Three times undefined shows that the second account sees nothing of the first one's lists or
  // choices.
  expect(await knownOffers(device)).toEqual([undefined, undefined, undefined]);
  await device.evaluate(() => appServices.accountManager.logout());
  await signIn(device);
  expect(await knownOffers(device)).toEqual([2, "sage", "web"]);
  await device.close();
  // A new page has none of the old one's memory, so these values can only come from what the
  // device stored.
  expect(await knownOffers(await openDevice(context, running.url))).toEqual([2, "sage", "web"]);
});

test("the flag for inactive hides the platforms, also after a restart with a silent service", async ({
  page,
  running,
}) => {
  const { control } = running.service;
  const platforms = page.getByText("One account", { exact: false });
  // The late reply leaves time to see the platforms before the flag hides them.
  control.failNext("/remote_flags", { latency: 1000 });
  control.of(ConfigScript).remoteFlags = { inactive: true };
  await page.goto("/");
  await expect(platforms).toBeVisible();
  await expect(platforms).toBeHidden();
  await page.reload();
  // Waiting for this button makes sure the start screen is there. On a page still empty the next
  // check would pass without proving anything.
  await expect(page.getByRole("button", { name: "Continue with Google" })).toBeVisible();
  await expect(platforms).toBeHidden();
});
