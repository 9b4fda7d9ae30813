/*
 * Signs in twice on a host that has a Google client id: first with Google's script out of reach,
 * where the service's web page steps in, then with a fake script that hands out a token. Both
 * tries run in one page, so the first failure must not keep the app from asking for the script
 * again.
 */
import { freePort } from "../../host/freePort";
import { readSettings } from "../../host/settings";
import { startHost } from "../../host/startHost";
import { startService } from "../../service/startService";
import { expect, test } from "../fixtures";

// The aborted script shows up in the console as ERR_FAILED.
test.use({ allowedErrors: [/^Blocked autofocusing|ERR_FAILED/] });

test("with a client id the browser's Google client signs in, and the web page where it can't be had", async ({
  page,
  context,
}) => {
  // Service and host each need the other's address, so the host's port is chosen before either
  // starts.
  const port = await freePort();
  const service = await startService({ port: 0, appOrigin: `http://localhost:${port}` });
  const host = await startHost(
    readSettings({ PORT: String(port), API_URL: service.url, GOOGLE_CLIENT_ID: "our-client" }),
  );
  const client = "https://accounts.google.com/gsi/client";
  await context.route(client, (route) => route.abort());
  await page.goto(host.url);
  await page.getByRole("button", { name: "Continue with Google" }).tap();
  await page.frameLocator("iframe:not([hidden])").getByRole("heading", { name: "Choose an account" }).waitFor();
  await page.getByRole("button", { name: "Back" }).tap();

  let asking: string | null = null;
  // Playwright asks the route that was added last first, so this one takes over from the abort
  // above.
  await context.route(client, async (route) => {
    asking = await route.request().headerValue("referer");
    await route.fulfill({
      contentType: "text/javascript",
      body: `window.google = { accounts: { oauth2: { initTokenClient: ({ client_id, callback }) => ({
        requestAccessToken: () => callback({ access_token: client_id === "our-client" ? "token-mira" : "" }),
      }) } } };`,
    });
  });
  // The app's page is of another origin, and without this header the browser would keep the answer
  // from it.
  await context.route("https://www.googleapis.com/oauth2/v3/userinfo", (route) =>
    route.fulfill({ json: { sub: "local-mira" }, headers: { "access-control-allow-origin": "*" } }),
  );
  await page.getByRole("button", { name: "Continue with Google" }).tap();
  await expect(page).toHaveURL(/\/home/);
  await page.getByRole("button", { name: "Profile" }).tap();
  await expect(page.getByText("mira@example.com")).toBeVisible();
  expect(asking, "Google hears which site asks").toBe(`${host.url}/`);
  await host.close();
  await service.close();
});
