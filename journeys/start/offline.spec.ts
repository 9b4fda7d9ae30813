/*
 * Serves a temporary copy of the built app from a host that the test stops and starts again, and
 * tells by the page title which version the browser shows. The first host, a server that answers
 * nothing and the second host take turns on one port, so the browser sees the same origin
 * throughout. Each has to give up the port before the next one listens.
 */
import { cp, mkdtemp, readFile, rm, writeFile } from "node:fs/promises";
import { createServer } from "node:http";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { freePort } from "../../host/freePort";
import { serveBuiltApp } from "../../host/serveBuiltApp";
import { readSettings } from "../../host/settings";
import { startHost } from "../../host/startHost";
import { startService } from "../../service/startService";
import { expect, test } from "../fixtures";
import { chooseAccount } from "./chooseAccount";

test.use({ serviceWorkers: "allow", allowedErrors: [/Failed to load resource|navigation preload/] });

test("the app opens without its host, and brings the newest version while that answers", async ({ page }) => {
  const folder = await mkdtemp(join(tmpdir(), "app-"));
  await cp("dist", folder, { recursive: true });
  // The port is chosen first, because the service is told the app's origin before the host runs.
  const port = await freePort();
  const service = await startService({ port: 0, appOrigin: `http://localhost:${port}` });
  const settings = { ...readSettings({ PORT: String(port), API_URL: service.url }), localService: true };
  const startOwnHost = () => startHost(settings, (app) => serveBuiltApp(app, settings, folder));
  const host = await startOwnHost();
  await page.goto(host.url);
  // Other projects have been served under the same address.
  const foreign = ["a", "b", "c"];
  await page.evaluate((names) => Promise.all(names.map((name) => caches.open(name))), foreign);
  await page.evaluate(() => navigator.serviceWorker.ready);
  await chooseAccount(page, "mira@example.com");
  await page.getByRole("button", { name: "Not now" }).tap(); // to notifications
  // A worker that is ready need not control this page yet. Without control the reloads below would
  // bypass it.
  await page.evaluate(
    () =>
      new Promise((resolve) => {
        if (navigator.serviceWorker.controller) resolve(undefined);
        else navigator.serviceWorker.addEventListener("controllerchange", resolve);
      }),
  );

  // Each title is put into this first text, so a second change doesn't depend on the one before.
  const html = await readFile(join(folder, "index.html"), "utf8");
  const setTitle = (title: string) =>
    writeFile(join(folder, "index.html"), html.replace("<title>Tessor", `<title>${title}`));
  await setTitle("New Tessor");
  await page.reload();
  await expect(page).toHaveTitle("New Tessor");

  await host.close();
  // Takes connections and leaves every request open, so the page meets a hanging host and not a
  // refused connection.
  const silence = createServer(() => {}).listen(port, "127.0.0.1");
  await page.reload();
  await expect(page.getByRole("button", { name: "Profile" })).toBeVisible();
  await expect(page).toHaveTitle("New Tessor"); // the page with the host's latest settings, not the first one
  expect(await page.evaluate(() => caches.keys())).toEqual(expect.arrayContaining(foreign));
  await page.getByRole("button", { name: "Profile" }).tap();
  await expect(page.getByText("mira@example.com")).toBeVisible();

  silence.close();
  // close() waits for open requests, and these get no answer, so their connections are cut.
  silence.closeAllConnections();
  await setTitle("Newest Tessor");
  const again = await startOwnHost();
  await page.goto(again.url);
  await expect(page).toHaveTitle("Newest Tessor");
  await again.close();
  await service.close();
  await rm(folder, { recursive: true });
});
