/*
 * Opens addresses directly and checks where they lead, first without an account and then with one.
 * The last test takes its addresses from the app's own table of routes, so a new route is covered
 * without a change here. Signing in comes first wherever a page needs an account, since every
 * other address would end at the sign-in page.
 */
import { createServer } from "vite";
import { iconSprite } from "../../scripts/iconSprite";
import { expect, test } from "../fixtures";
import { chooseAccount } from "./chooseAccount";

test.use({ allowedErrors: [/^Blocked autofocusing|\/404\?/] }); // a web page without a path is the page of what isn't there

test("without an account only the sign-in page and the legal pages can be reached", async ({ page }) => {
  const leadsTo = {
    "/": "/signin?source=normal",
    "/home": "/signin?source=normal",
    "/webview?path=/feedback": "/signin?source=normal",
    "/signin": "/signin?source=normal",
    "/signin?source=auth-error": "/signin?source=auth-error",
    "/webview?path=/privacy": "/webview?path=/privacy",
    "/no/such/page": "/signin?source=normal",
  };
  // The address is passed along as the message, so that a failure tells which one of them it was.
  for (const [address, expected] of Object.entries(leadsTo)) {
    await page.goto(address);
    await expect(page, address).toHaveURL(expected);
  }
});

test("a typed address opens its page, also after a reload, and one that means nothing leads home", async ({ page }) => {
  await page.goto("/");
  await chooseAccount(page, "mira@example.com");
  // Index 0 means that the home page has taken the place of the sign-in page in the history, so
  // "back" can't return there.
  expect(await page.evaluate(() => navigation.currentEntry!.index), "nothing lies before the home page").toBe(0);

  await page.goto("/webview?path=/terms");
  await page.reload();
  await expect(page).toHaveURL("/webview?path=/terms");
  await expect(page.frameLocator("iframe:not([hidden])").getByRole("heading", { name: "Terms of Use" })).toBeVisible();
  // The page was opened by its address, yet its button still leads home.
  await page.getByRole("button", { name: "Back" }).tap();
  await expect(page).toHaveURL("/home");

  for (const address of ["/no/such/page", "/chat"]) {
    await page.goto(address);
    await expect(page, address).toHaveURL("/home");
    await expect(page.getByRole("button", { name: "Profile" })).toBeVisible();
  }
});

test("each address of the app opens something by itself", async ({ page }) => {
  test.slow();
  // Node can't read the styles that come with the routes.
  const vite = await createServer({
    configFile: false,
    plugins: [iconSprite()],
    optimizeDeps: { noDiscovery: true },
    server: { middlewareMode: true, watch: null },
  });
  const { routes } = await vite.ssrLoadModule("/src/app/routes.ts");
  // Only the keys of the loaded table are used below, so the server isn't needed any longer.
  await vite.close();
  await page.goto("/");
  await chooseAccount(page, "mira@example.com");
  for (const address of Object.keys(routes)) {
    await page.goto(address);
    await expect(page.getByRole("button").first(), address).toBeVisible();
    // Checked after a button is visible, as the message can't be missed on a page that hasn't
    // drawn anything yet.
    await expect(page.getByText("Load failed"), address).toHaveCount(0);
  }
});
