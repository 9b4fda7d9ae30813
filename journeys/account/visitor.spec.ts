/*
 * Signs a visitor in twice inside a device page and compares the account ids, then leaves a
 * visitor's session for a named account on the running app's page. The first half calls the app's
 * own services through appServices, the second goes through the screen and ends at the stored
 * VisitorMode flag.
 */
import { ConfigScript } from "../../service/config/ConfigScript";
import { expect, test } from "../fixtures";
import { openDevice } from "../start/device/openDevice";

// The page on which the services run has no pages to go to.
test.use({ allowedErrors: [/onException|could not be loaded/] });

test("a visitor has the same account each time, and can change to one with a name", async ({
  context,
  page,
  running,
}) => {
  // Without it a visitor is shown as any other user.
  running.service.control.of(ConfigScript).remoteFlags = { inactive: true };
  const device = await openDevice(context, running.url);
  const uids = await device.evaluate(async () => {
    const { accountManager, signInFlow } = appServices;
    await signInFlow.signInAsVisitor();
    const first = accountManager.activeUserUid;
    await accountManager.logout();
    await signInFlow.signInAsVisitor();
    return [first, accountManager.activeUserUid, String(accountManager.isVisitorMode)];
  });
  // The pattern only asks that the first id isn't empty; uids[0] in second place then demands the
  // same id after signing out and in again.
  expect(uids).toEqual([expect.stringMatching(/./), uids[0], "true"]);
  await device.close();

  await page.goto("/");
  await expect(page).toHaveURL(/\/home/);
  await page.goto("/signin?source=normal");
  await page.getByRole("button", { name: "Continue with Google" }).tap();
  await page.getByRole("button", { name: "mira@example.com" }).tap();
  await page.getByRole("button", { name: "Profile" }).tap();
  await expect(page.getByText("mira@example.com")).toBeVisible();
  expect(await page.evaluate(() => localStorage.getItem("VisitorMode"))).toBe("false");
});
