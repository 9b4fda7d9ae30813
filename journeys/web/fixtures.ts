import type { Frame, Page } from "@playwright/test";
import { WebSocketServer } from "ws";
import { findChromium } from "../../scripts/findChromium.mjs";
import { startSites } from "../../service/sites/startSites";
import { test as base, expect } from "../fixtures";
import { chooseAccount } from "../start/chooseAccount";
import { startApp } from "../startApp";
import { oddSites } from "./oddSites";

/**
 * `test` for other people's websites. Playwright switches storage partitioning off, and frames then have no workers:
 * the last list of features wins.
 */
export const test = base.extend({
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads a fixture's needs from this pattern
  running: async ({}, use) => {
    const sites = await startSites(oddSites);
    const sockets = new WebSocketServer({ server: sites.server });
    sockets.on("connection", (socket, { headers }) => socket.send(`${headers.origin}`));
    const app = await startApp({ sites: sites.addresses });
    await use(app);
    await app.close();
    await sites.close();
  },
  launchOptions: [
    {
      executablePath: findChromium(),
      args: ["--disable-features=Translate", "--autoplay-policy=no-user-gesture-required"],
    },
    { scope: "worker" },
  ],
  serviceWorkers: "allow",
  context: async ({ context }, use) => {
    await context.addInitScript(withoutAppWorker);
    await use(context);
  },
});

/** The app's own worker would load the whole app in the background of each test. Those of the websites run in frames. */
function withoutAppWorker(): void {
  if (self === top && navigator.serviceWorker) navigator.serviceWorker.register = () => new Promise(() => {});
}

export { expect };

export async function signIn(page: Page, email = "mira@example.com"): Promise<void> {
  // Where service workers run, the app offers notifications, on a slow machine also above the site that is just opening.
  const offer = page.getByRole("dialog", { name: "Turn on notifications?" });
  await page.addLocatorHandler(offer, () => offer.getByRole("button", { name: "Not now" }).tap());
  await page.goto("/");
  await chooseAccount(page, email);
}

/** Opens a website within the app, for the user who is signed in. */
export async function openSite(page: Page, address: string): Promise<Frame> {
  await page.goto(`/?web=${encodeURIComponent(encodeURIComponent(address))}`);
  return frameWith(page, address);
}

/** Has the shown page lead on to another one. */
export async function leadOn(frame: Frame, address: string): Promise<Frame> {
  const page = frame.page();
  await frame.evaluate((address) => void location.assign(address), address);
  return frameWith(page, address, frame);
}

/** The frame that shows a page, once all of it is there. The app gives each page a frame of its own. */
export async function frameWith(page: Page, address: string, former?: Frame): Promise<Frame> {
  const { pathname, search } = new URL(address);
  const isIt = (frame: Frame) =>
    frame !== former && frame.parentFrame() === page.mainFrame() && frame.url().endsWith(pathname + search);
  const find = () => page.frames().findLast(isIt);
  await expect.poll(() => !!find(), { timeout: 60_000 }).toBe(true);
  await find()!.waitForLoadState();
  // On a busy machine it stays a moment longer, and would be taken for the page that comes next.
  if (former) await expect.poll(() => former.isDetached(), { timeout: 60_000 }).toBe(true);
  return find()!;
}
