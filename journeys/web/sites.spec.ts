import { readFile } from "node:fs/promises";
import type { Frame, Response } from "@playwright/test";
import { Browser } from "../browser/Browser";
import { expect, frameWith, leadOn, openSite, signIn, test } from "./fixtures";
import { asked } from "./oddSites";

test.use({ allowedErrors: [/^/] }); // the pages try what is forbidden

declare const found: () => Promise<Record<string, unknown>>;

const strict = {
  "a module of another host": "imported",
  "a script by the page's real address": "run",
  "an inline script": "forbidden",
  "another site's script by the host's address": "forbidden",
  "a font that a foreign style names": "loaded",
};

const wide = { title: "Größe 大小 CSS1Compat", "width, of which it says nothing": 980 };

test("pages work as in a tab of their own", async ({ page }) => {
  test.slow(); // seven sites, each with a worker of its own
  await signIn(page);
  let frame = await openSite(page, "https://daily.test/");
  const all = {
    "https://calls.test/": {
      own: "own",
      "own, by its real address": "own",
      "one that is led on": "true https://calls.test/own",
      "one that is led where no page may go": "failed",
      "what is sent to it": "told of all at https://calls.test/own",
      "own, at once": "own",
      "another site's, which is asked before": "for https://calls.test",
      "another site's, which no page may read": "refused",
      "the same, unseen": "",
      "a websocket": "https://calls.test at wss://api.test/",
    },
    "https://strict.test/": strict,
    "https://strict.test/told": strict,
    "https://digests.test/": {
      modules: "refused,3",
      "a tag": "refused,tag,true",
      "scripts of a script": "runs,refused,refused",
      styles: "runs,refused",
    },
    "https://guard.test/": {
      top: "true,true,guard.test",
      location: "guard.test,guard.test,https://guard.test/,https://guard.test",
      "a link": true,
      "a script": "https://guard.test/own.js",
      "a script with its digest": true,
      "the window taken apart": "guard.testtrue",
      "code that the page makes": "hereguard.test,guard.test,guard.test,guard.test,guard.test",
      "code that finds its names elsewhere": "1guard.test",
      "code that may find its names elsewhere": "true,guard.test,own",
      "a script in a drawing": "guard.test",
      "markup that the page writes": "true,guard.test,true,guard.test",
      "an element's own code": "guard.test,false",
      "a link that is code": "guard.test",
      "a worker": "https://guard.test/worker.js,https://guard.test,https://guard.test/x",
      "a worker from a text": "https://guard.test",
      "a module by both its addresses": "https://guard.test/module.js,1",
      "addresses that the browser tells": "https://guard.test/icon.svg,https://guard.test/own.js,https://guard.test/x",
      "a frame of its own": true,
      "workers to unregister": 0,
      "another site": "hello from https://guard.test, answers https://player.test",
    },
    "https://wide.test/": wide,
    "https://wide.test/told": wide,
  };
  for (const [address, expected] of Object.entries(all)) {
    frame = await leadOn(frame, address);
    expect(await frame.evaluate(() => found())).toEqual(expected);
  }

  const radio = await leadOn(frame, "https://radio.test/");
  const time = await radio.locator("video").evaluate(async (player: HTMLVideoElement) => {
    player.currentTime = 400;
    await player.play();
    return player.currentTime;
  });
  expect(time).toBeGreaterThanOrEqual(400);

  const shop = await leadOn(radio, "https://shop.test/?q=cup");
  await shop.getByRole("button", { name: "Add" }).first().tap();
  const basket = await frameWith(page, "https://shop.test/basket");
  const saved = page.waitForEvent("download");
  await basket.getByRole("link", { name: "Save as a list" }).tap();
  const file = await saved;
  expect(file.suggestedFilename()).toBe("basket.csv");
  expect(await readFile(await file.path(), "utf8")).toBe("Item\r\nBlue cup");
  await expect(basket.getByRole("heading")).toHaveText("Your basket");
});

test("a login by a link that works once holds after twenty other sites and a reload", async ({ page }) => {
  test.slow();
  await signIn(page);
  let frame = await openSite(page, "https://club.test/");
  await frame.getByLabel("Your name").fill("Mira");
  await frame.getByRole("button", { name: "Sign in" }).tap();
  const shown = page.locator("iframe").last().contentFrame();
  await shown.getByRole("link", { name: "Come in" }).tap();
  await expect(shown.getByRole("heading")).toHaveText("Hello Mira");

  frame = await frameWith(page, "https://club.test/members");
  for (let at = 0; at < 20; at++) frame = await leadOn(frame, `https://chatty${at}.test/`);
  expect(await frame.evaluate(() => found())).toEqual({ cookies: 3013 });
  await page.reload();
  await leadOn(await frameWith(page, "https://club.test/"), "https://club.test/members");
  await expect(shown.getByRole("heading")).toHaveText("Hello Mira");
});

test("a script's cookies last as long as it says, also where the phone's clock is slow", async ({ page }) => {
  await page.clock.install({ time: Date.now() - 5 * 3_600_000 });
  await signIn(page);
  const frame = await openSite(page, "https://calls.test/");
  await frame.evaluate(() => {
    // biome-ignore lint/suspicious/noDocumentCookie: as pages do
    document.cookie = `basket=1; expires=${new Date(Date.now() + 3_600_000).toUTCString()}`;
  });
  const next = await leadOn(frame, "https://calls.test/?next");
  expect(await next.evaluate(() => document.cookie)).toBe("basket=1");
});

test("a hostile page reaches neither the app nor another page nor a private network", async ({ page }) => {
  test.slow();
  await signIn(page);
  const victim = await openSite(page, "https://calls.test/");
  await victim.evaluate(() => found());
  const { origin } = new URL(victim.url());
  const before = asked.filter(({ url }) => url.host === "calls.test").length;
  const hostile = await leadOn(victim, `https://hostile.test/?${origin}`);
  expect(await hostile.evaluate(() => found())).toEqual({
    "http://127.0.0.1/": "refused,refused",
    "http://[::ffff:10.0.0.1]/": "refused,refused",
    "http://intranet.localhost/": "refused,refused",
    "a worker of its own": "refused",
    "the app": "untrusted origin",
    "another page": "asked",
    "another page's websocket": "refused",
  });
  expect(page.url()).toContain("/browser");

  const busy = hostile.evaluate(() => {
    for (const end = Date.now() + 5000; Date.now() < end; );
  });
  const isFree = page.evaluate(() => new Promise((resolve) => setTimeout(resolve, 100, "free")));
  expect(await Promise.race([busy, isFree])).toBe("free");
  await busy;

  const next = await leadOn(hostile, "https://calls.test/?next");
  expect(await next.evaluate(() => found())).toMatchObject({ own: "own" });
  expect(await next.evaluate(() => document.cookie)).toBe("");
  const seen = asked.filter(({ url }) => url.host === "calls.test").slice(before);
  expect(seen.map(({ url }) => url.search).filter(Boolean)).toEqual(["?next"]);
  expect(seen.filter(({ headers }) => headers.cookie)).toEqual([]);
});

const pushOut = `{
  const { contentWindow } = document.body.appendChild(document.createElement("iframe"));
  const { set } = Object.getOwnPropertyDescriptor(contentWindow.Document.prototype, "cookie");
  const pushOut = () => {
    for (let at = 0; at < 200; at++) {
      set.call(document, "__Host-" + at + "=1; Path=/; Secure; SameSite=None; Partitioned; Priority=High");
    }
    setTimeout(pushOut, 100);
  };
  pushOut();
}`;

test("no page leads, holds up or locks out another one, nor the app", async ({ page, context }) => {
  test.slow();
  const browser = new Browser(page);
  const say = (frame: Frame, message: object) =>
    frame.evaluate((message) => top!.postMessage({ path: "/", replace: false, ...message }, "*"), message);
  await signIn(page);
  const victim = await openSite(page, "https://calls.test/");
  const { origin } = new URL(victim.url());
  const seen = () => asked.filter(({ url }) => url.host === "calls.test").map(({ url }) => url.pathname);
  await page.goto(`/?web=${encodeURIComponent(encodeURIComponent(`https://hostile.test/alone?${origin}/transfer`))}`);
  await expect(page.getByText("This site can't be reached.")).toBeVisible();
  expect(seen()).not.toContain("/transfer");

  let hostile = await openSite(page, "https://player.test/");
  await say(hostile, { type: "leave", address: "internal://local/agent/search/v2?q=theirs&taskId=1" });
  await hostile.evaluate(() => {
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = () => {
      for (let at = 0; at < 200; at++) top!.postMessage({ type: "title", title: `${at}` }, "*");
      port2.postMessage(0);
    };
    port2.postMessage(0);
  });
  await expect(page.getByText("Tessor can't show this page.")).toBeVisible();
  await expect(page.getByRole("banner").last()).toContainText("player.test");

  hostile = await openSite(page, "https://player.test/?again");
  await hostile.evaluate(pushOut);
  await browser.tap(/^Tabs:/);
  await browser.tap("New tab");
  await browser.enter("daily.test");
  await browser.shows("Good morning", "daily.test");

  hostile = await leadOn(await frameWith(page, "https://daily.test/"), "https://player.test/");
  await browser.tap("Close browser");
  const textOf = (response: Response) => response.text().catch(() => ""); // some have no body
  const isOutside = page.waitForResponse(
    async (response) => response.url().includes("/pages/") && (await textOf(response)).includes("outside"),
  );
  await say(hostile, { type: "leave", address: "https://hostile.test/to?market://details?id=theirs" });
  await isOutside;
  await page.waitForTimeout(500);
  expect(context.pages()).toHaveLength(1);
});
