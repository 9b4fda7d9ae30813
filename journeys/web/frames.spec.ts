/*
 * Drives the app's web frames directly, on a page that has none of the app's own screens around
 * them. The tests steer `appWeb` from inside that page and look into the framed websites from
 * outside by `frameWith`. Loads that have to be finished before the next step go through
 * `appWeb.settle`. Together they cover calls to a page, frames that are kept while hidden,
 * stepping through visited pages, and clearing logins.
 */
import type { Page } from "@playwright/test";
import { openDevice } from "../start/device/openDevice";
import { signIn } from "../start/device/signIn";
import { expect, frameWith, test } from "./fixtures";

/** A page with nothing but frames, which a test steers as the app's pages do. */
async function openFrames(page: Page, appUrl: string): Promise<Page> {
  // The browser takes a page that Playwright answers for one from the internet, which may not frame this machine's.
  await page.context().grantPermissions(["local-network-access"]);
  // The script of this page puts `appWeb` on the global object, where the `evaluate` calls of the
  // tests find it.
  const device = await openDevice(page.context(), appUrl, new URL("frames/main.ts", import.meta.url));
  await signIn(device);
  return device;
}

test("a page answers the app's calls, or they fail with its words", async ({ page, running }) => {
  const device = await openFrames(page, running.url);
  const answers = await device.evaluate(async () => {
    const frame = new appWeb.WebFrame();
    // Calls of `evaluate` share no variables, so the frame is left on the global object for the
    // second half of the test.
    Object.assign(globalThis, { frame });
    const call = (method: string) => frame.callPageMethod(method, []).catch(String);
    // No page is loaded yet, so the call has to fail with words instead of waiting for one.
    const early = await call("getPageDetail");
    frame.show(document.body, "Page");
    await appWeb.settle(frame, () => frame.load("https://daily.test/tea"));
    const { title, content } = JSON.parse(await call("getPageDetail"));
    const { type } = await frame.capture(200);
    // Any plain object inherits a `constructor`. A mere look by name would find it, yet it is no
    // method that the page offers.
    return [early, title, content.includes("Warm the pot"), await call("constructor"), type];
  });
  expect(answers).toEqual([
    "Error: call js empty result",
    "Why the second cup tastes better",
    true,
    "Error: method not found",
    "image/jpeg",
  ]);

  const framed = await frameWith(device, "https://daily.test/tea");
  // From here on the page takes calls but answers none of them.
  await framed.evaluate(() =>
    Object.assign(window, { tessorJSBridge: { _nativeCallWeb: () => new Promise(() => {}) } }),
  );
  const silent = await device.evaluate(async () => {
    const { frame } = globalThis as unknown as { frame: InstanceType<typeof appWeb.WebFrame> };
    // Not awaited, as it would wait for good: the load that follows takes the page away, and that
    // has to end the call.
    const answer = frame.callPageMethod("getPageDetail", []).catch(String);
    await appWeb.settle(frame, () => frame.load("https://daily.test/owls"));
    return answer;
  });
  expect(silent).toBe("Error: call js empty result");
});

test("three frames run on when they are left, silent once the app sounds, and none after their account", async ({
  page,
  running,
}) => {
  const device = await openFrames(page, running.url);
  const show = (key: string, address: string) =>
    device.evaluate(
      async ([key, address]) => {
        // The same key gives the same frame again, so a second `show` brings back what was hidden.
        const frame = appWeb.keptFrames.of(key!);
        frame.show(document.body, key!);
        // A frame that already has a page isn't loaded anew. That is why the later `show("shop",
        // "")` can do without an address.
        if (!frame.page) await appWeb.settle(frame, () => frame.load(address!));
      },
      [key, address],
    );
  const hide = (key: string) => device.evaluate((key) => appWeb.keptFrames.of(key).hide(), key);

  await show("radio", "https://radio.test/");
  const radio = await frameWith(device, "https://radio.test/");
  const played = () => radio.locator("video").evaluate((player: HTMLVideoElement) => player.currentTime);
  await radio.locator("video").evaluate((player: HTMLVideoElement) => player.play());
  await hide("radio");
  await show("shop", "https://shop.test/");
  const shop = await frameWith(device, "https://shop.test/");
  await shop.getByLabel("Search").fill("half a w");
  await hide("shop");
  const before = await played();
  // The player's time goes on while another frame is shown, so the hidden radio still plays.
  await expect.poll(played).toBeGreaterThan(before);
  // The handle keeps this object in the radio's page, so that its state can be asked for again
  // later.
  const mixer = await radio.evaluateHandle(() => new AudioContext());
  const mixing = () => mixer.evaluate(({ state }) => state);
  await expect.poll(mixing).toBe("running");
  // The app claims the sound for itself. That has to stop both ways in which a page sounds: the
  // player is paused and the audio context suspended.
  await device.evaluate(() => void appWeb.takeSound(() => {}));
  await expect.poll(() => radio.locator("video").evaluate((player: HTMLVideoElement) => player.paused)).toBe(true);
  await expect.poll(mixing).toBe("suspended");
  await show("club", "https://club.test/");
  await hide("club");
  await show("shop", "");
  await expect(shop.getByLabel("Search")).toHaveValue("half a w");

  await show("daily", "https://daily.test/");
  // Radio, shop and club were kept, and the daily page is the fourth. The radio, whose last
  // showing lies furthest back, makes way for it, while the shop stays.
  expect(radio.isDetached()).toBe(true);
  expect(shop.isDetached()).toBe(false);
  // Logging out removes the frame on the screen as well as the hidden ones.
  await device.evaluate(() => appServices.accountManager.logout());
  await expect(device.locator("iframe")).toHaveCount(0);
});

test("a frame goes back through the pages of a former run, also past one that the app draws", async ({
  page,
  running,
}) => {
  const device = await openFrames(page, running.url);
  const addresses = await device.evaluate(async () => {
    // The list runs from old to new and its last entry is the current one, so the reload shows the
    // owls and replaces the title "Before".
    const visited = ["https://daily.test/", "https://daily.test/owls"].map((address) => {
      return { asked: address, address, title: "Before" };
    });
    const frame = new appWeb.WebFrame(visited);
    frame.show(document.body, "Page");
    await appWeb.settle(frame, () => frame.reload());
    const found = [frame.page!.title];
    frame.load("internal://local/answer");
    // The places are now 0 for the front page, 1 for the owls and 2 for the internal address. From
    // 2 the steps lead to 1, to 0 and, by +2, back to 2.
    for (const by of [-1, -1, 2]) {
      await appWeb.settle(frame, () => frame.go(by));
      found.push(frame.page!.address);
    }
    return found;
  });
  expect(addresses).toEqual([
    "Owls move into the town hall",
    "https://daily.test/owls",
    "https://daily.test/",
    "internal://local/answer",
  ]);
});

test("clearing takes every login and reloads what is open", async ({ page, running }) => {
  const device = await openFrames(page, running.url);
  await device.evaluate(async () => {
    const frame = new appWeb.WebFrame();
    frame.show(document.body, "Page");
    await appWeb.settle(frame, () => frame.load("https://club.test/"));
  });
  // This is looked up anew at each use, so it still works when clearing reloads the frame.
  const shown = device.locator("iframe").last().contentFrame();
  await shown.getByLabel("Your name").fill("Mira");
  await shown.getByRole("button", { name: "Sign in" }).tap();
  await shown.getByRole("link", { name: "Come in" }).tap();
  await expect(shown.getByRole("heading")).toHaveText("Hello Mira");
  await device.evaluate(() => appWeb.clearWebData());
  // The name is asked for again, so the login is gone and the open page has been reloaded without
  // a further step.
  await expect(shown.getByLabel("Your name")).toBeVisible();
});
