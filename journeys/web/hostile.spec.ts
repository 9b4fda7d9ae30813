/*
 * Lets websites misbehave inside the app and checks that the person keeps control of typing,
 * dialogs, windows, "Back" and the screen. Most tests sign in, open a site and run a script in its
 * frame that plays the bad page; the result is then read from the app around it. Some scripts post
 * messages to the top window just as they like, so the app can't take their content at its word.
 * Several wait until a script call has stopped counting as a tap.
 */
import { dialogPath } from "../../src/ui/web/dialogFrame";
import { Browser } from "../browser/Browser";
import { expect, frameWith, leadOn, openSite, signIn, test } from "./fixtures";
import { asked } from "./oddSites";

test.use({ allowedErrors: [/^/] }); // the pages try what is forbidden

test("a page that was left hears nothing of what one types", async ({ page }) => {
  await signIn(page);
  const site = await openSite(page, "https://daily.test/");
  await site.evaluate(() => {
    // `Object.assign` returns the window itself, so `heard.heard` is a global that the test can
    // read later.
    const heard = Object.assign(window, { heard: "" });
    addEventListener("keydown", ({ key }) => {
      heard.heard += key;
    });
    // The page reaches for the focus again and again: typing 21 characters at 100 milliseconds
    // takes about 2.1 seconds, time for some seven attempts.
    setInterval(() => window.focus(), 300);
  });
  await new Browser(page).tap("Close browser");
  const field = page.getByRole("textbox").last();
  await field.tap();
  await field.pressSequentially("This stays between us", { delay: 100 });
  await expect(field).toHaveValue(/ between us$/); // before that a letter can get lost
  // If the frame has gone, reading fails, and the page counts as having heard nothing.
  const heard = await site.evaluate(() => (window as unknown as { heard: string }).heard).catch(() => "");
  expect(heard.length).toBeLessThanOrEqual(1);
});

test("only a page that somebody sees can ask by a dialog", async ({ page }) => {
  // A Chromium without a screen has nothing to print with, and sometimes ends at it.
  await page.addInitScript(() => {
    // Reports the end of printing at once, so that whoever waits for it can go on.
    window.print = () => void dispatchEvent(new Event("afterprint"));
  });
  await signIn(page);
  // Within this test the name hides the imported list; here it holds the words of the dialogs.
  const asked: string[] = [];
  page.on("dialog", (dialog) => {
    asked.push(dialog.message());
    dialog.accept("Mira").catch(() => {}); // its frame may have gone
  });
  const site = await openSite(page, "https://daily.test/");
  // Gives "Mira" when a dialog was shown and accepted, and null when the page was not allowed to
  // ask.
  const ask = () => site.evaluate(() => prompt("Your name?"));
  await expect.poll(ask).toBe("Mira");
  // The host's name stands above the question, so one sees who is asking.
  expect(asked).toEqual(["daily.test\n\nYour name?"]);
  const [printed, refused] = await site.evaluate(async () => {
    // The page looks among the frames beside its own for the one that shows its dialogs. That
    // frame lets the page reach its document, which the next steps rely on.
    const dialogs = [...Array(top!.length).keys()].map((at) => top![at]!).find((it) => it !== window)!;
    const happens = (type: string, place: EventTarget) =>
      new Promise<Event>((done) => place.addEventListener(type, done, { once: true }));
    // Listening starts before `print`, or the event could be over before anybody waits for it.
    const isPrinted = happens("afterprint", window);
    print();
    await isPrinted;
    // What is printed sits in a frame within the one for dialogs and carries the title of the
    // page.
    const { title } = dialogs[0]!.document;
    // What a page puts in there must not pass the host by.
    const isRefused = happens("securitypolicyviolation", dialogs.document);
    const frame = dialogs.document.createElement("iframe");
    dialogs.document.documentElement.append(Object.assign(frame, { src: "https://calls.test/" }));
    return [title, ((await isRefused) as SecurityPolicyViolationEvent).effectiveDirective];
  });
  expect([printed, refused]).toEqual([await site.title(), "frame-src"]);
  const browser = new Browser(page);
  const place = page.locator(`iframe[src$="${dialogPath}"]`);
  await browser.tap("More");
  // A Chromium that is steered ends when the frame goes while it shows a dialog.
  await expect(place).toHaveCount(0);
  // With the menu open the page still runs, but its question comes back unanswered and without a
  // dialog.
  expect(await ask()).toBe(null);
  await page.goBack();
  await expect.poll(ask).toBe("Mira");
  await browser.tap("Close browser");
  await expect(place).toHaveCount(0);
  // Even when the browser is closed the left page can still run a script, so it has to be refused
  // here too.
  expect(await ask()).toBe(null);
});

test("a tap in a page opens what it leads to, but no camera, and one in the app nothing", async ({ page, context }) => {
  await signIn(page);
  const site = await openSite(page, "https://daily.test/");
  const app = new URL(page.url()).origin;
  // The page leads to the app's own camera screen. That may open, but the camera has to wait for
  // the person's tap.
  await site.evaluate((address) => void location.assign(address), `${app}/?jumpType=in_app&jumpLink=%2Fmath_camera`);
  await expect(page.getByRole("button", { name: "Turn on camera" })).toBeVisible();
  await expect(page.getByText(/^(No camera can|Your browser blocks)/)).toHaveCount(0); // nobody has looked for one
  await page.goBack();
  await site.evaluate((app) => {
    // The focus stays in the page, whatever one taps in the app.
    document.body.appendChild(document.createElement("input")).focus();
    const wishes = [
      { type: "window", address: "https://shop.test/" },
      { type: "outside", address: "intent://shop.test/#Intent;end" },
      { type: "leave", address: `${app}/?botUid=tessor`, path: "/", replace: false },
    ];
    // Posts the three wishes straight to the app: a new window, an address for outside, and
    // leaving for another place in the app.
    const ask = () => {
      for (const wish of wishes) window.top!.postMessage(wish, "*");
    };
    // A browser lets a tap count for about five seconds. After 5.5 the page has none left, and the
    // wishes then come ten times a second.
    setTimeout(() => setInterval(ask, 100), 5500); // this call counts as a tap
  }, app);
  await page.waitForTimeout(6000);
  // This tap belongs to the app and comes while the page keeps asking with the focus in its own
  // field. It must not pass for a tap in the page.
  await new Browser(page).tap("Favorite");
  await expect(page.getByText("Added to Favorites")).toBeVisible();
  // Leaves time for about five more rounds of wishes after the tap.
  await page.waitForTimeout(500);
  expect(context.pages()).toHaveLength(1);
  await expect(page).toHaveURL("/browser");
  await expect(page.getByRole("banner").last()).toContainText("daily.test");
});

test("where a page has led, no later way counts as the person's own", async ({ page }) => {
  await signIn(page);
  const site = await openSite(page, "https://daily.test/");
  const wide = await leadOn(site, "https://wide.test/told");
  await page.goBack();
  const again = await frameWith(page, "https://daily.test/", wide);
  await again.evaluate(() => history.forward());
  const forward = await frameWith(page, "https://wide.test/told", again);
  await page.reload();
  const reloaded = await frameWith(page, "https://wide.test/told", forward);
  await page.goBack();
  const leader = await frameWith(page, "https://daily.test/", reloaded);
  const wideInLink = encodeURIComponent("https://wide.test/told");
  const ownLink = `${new URL(page.url()).origin}/?jumpType=inner_browser&jumpLink=${wideInLink}`;
  await leader.evaluate((address) => void location.assign(address), ownLink);
  await frameWith(page, "https://wide.test/told");
  await page.goto(`/?web=${wideInLink}`); // as any website can lead there
  await frameWith(page, "https://wide.test/told");
  // Browsers send "none" in `sec-fetch-site` when a person opens an address directly. The page was
  // loaded five times: by the site, by going forward, by the reload, by the app's own link and by
  // the `web` parameter. None of these may look like the person's own way.
  const ways = asked.filter(({ url, headers }) => url.host === "wide.test" && headers["sec-fetch-mode"] === "navigate");
  expect(ways.map(({ headers }) => headers["sec-fetch-site"])).toEqual(Array(5).fill("cross-site"));
});

test("back leads out of a page that always goes on, always loads and hides whose it is", async ({ page }) => {
  await signIn(page);
  const site = await openSite(page, "https://daily.test/");
  const trap = await leadOn(site, "https://shop.test/");
  await trap.evaluate(() => {
    const tell = (message: object) => window.top!.postMessage(message, "*");
    // Makes up a finger's movement: from 500 down to 300 it looks like a swipe up by 200 pixels,
    // at which the app hides its bars.
    const touch = (phase: string, y: number) => tell({ type: "touch", phase, x: 0, y, time: 0 });
    const goOn = () => {
      // Twenty steps made without a tap. One "Back" may not get stuck in them.
      for (let at = 0; at < 20; at++) history.pushState(null, "", `#${at}`);
      setInterval(() => {
        touch("down", 500);
        tell({ type: "scroll", y: Math.random(), canScroll: true, pageY: 0 });
        touch("move", 300);
        // Repeated every 50 milliseconds, this makes the page look as if it were about to load
        // another.
        tell({ type: "leaving" });
      }, 50);
    };
    setTimeout(goOn, 5500); // this call counts as a tap
  });
  const bars = page.locator("[data-bars]");
  await expect(bars).toHaveAttribute("data-bars", "hidden");
  // The first step back brings the bars with the site's name into view again, and the next one
  // leaves for the page before.
  await page.goBack();
  await expect(bars).toHaveAttribute("data-bars", "shown");
  await expect(page.getByRole("banner").last()).toContainText("shop.test");
  await page.goBack();
  await frameWith(page, "https://daily.test/", trap);
});

/**
 * The keys complete the names of the tests. The functions run inside the website, so they can't
 * use anything from around them here.
 */
const floods = {
  "whose few messages take the app long": () => {
    // The map has 200,000 entries, each with an object as its key. It is copied with the message,
    // so a single one already costs much time.
    const large = new Map(Array.from({ length: 200_000 }, (_, at) => [{ at }, [at]]));
    setInterval(() => window.top!.postMessage({ type: "title", title: "", large }, "*"));
  },
  "that floods the app by frames which are gone when it hears them": () => {
    // The messages come from a frame that is removed right after sending 20,000 of them, so the
    // app can't find the sender by its window any more.
    setInterval(() => {
      const frame = document.body.appendChild(document.createElement("iframe"));
      (frame.contentWindow as unknown as typeof globalThis).eval(
        "for (let at = 0; at < 20_000; at++) top.postMessage(at, '*')",
      );
      frame.remove();
    });
  },
  "whose frames fill the browser's history": () => {
    // All frames of a tab share one history, so sixty steps in an inner frame also push the app's
    // own entries back.
    const srcdoc = "<script>for (let at = 0; at < 60; at++) history.pushState(null, '')</script>";
    document.body.append(Object.assign(document.createElement("iframe"), { srcdoc }));
  },
};
for (const [name, flood] of Object.entries(floods)) {
  test(`a page ${name} is ended, and back leads home`, async ({ page }) => {
    await signIn(page);
    const site = await openSite(page, "https://daily.test/");
    await site.evaluate(flood);
    await expect(page.getByText("Tessor can't show this page.")).toBeVisible();
    // Going back needs an entry of the app before the current one; without it the step would lead
    // out of the app.
    await expect.poll(() => page.evaluate(() => navigation.currentEntry!.index)).toBeGreaterThan(0);
    await page.goBack();
    await expect(page).toHaveURL("/home");
    await expect(page.getByRole("button", { name: "Profile" })).toBeInViewport();
  });
}

test("a page that fills the screen leaves it with its tab", async ({ page }) => {
  await signIn(page);
  const site = await openSite(page, "https://daily.test/");
  // A page may fill the screen in answer to a tap, so the request waits for the real one that
  // follows.
  const fill = () => document.addEventListener("click", () => document.body.requestFullscreen(), { once: true });
  await site.evaluate(fill);
  await site.getByRole("heading").first().tap();
  // Seen from the app's document, the element that fills the screen is the frame around the page.
  const isFilled = () => page.evaluate(() => document.fullscreenElement !== null);
  await expect.poll(isFilled).toBe(true);
  await page.goBack();
  await expect.poll(isFilled).toBe(false);
});

test("a page doesn't reach those in other tabs, and so can't hand them what one types", async ({ page }) => {
  await signIn(page);
  await openSite(page, "https://daily.test/");
  const browser = new Browser(page);
  await browser.tap(/^Tabs:/);
  await browser.tap("New tab");
  await browser.enter("wide.test/told");
  const site = await frameWith(page, "https://wide.test/told");
  // Runs in the website and counts the frames beside it whose document it can't read. Reading
  // across origins throws, so an error marks a frame of somebody else, such as the page in the
  // first tab.
  const countOthers = () => {
    const isOther = (at: number) => {
      try {
        return !top![at]!.document;
      } catch {
        return true;
      }
    };
    return [...Array(top!.length).keys()].filter(isOther).length;
  };
  await expect.poll(() => site.evaluate(countOthers)).toBe(0); // the page's own one for dialogs is still empty at first
});

test("a page that changes its address on and on is followed slowly", async ({ page }) => {
  await signIn(page);
  const site = await openSite(page, "https://daily.test/");
  // Two loops at once: one sets a new address every millisecond, the other rewrites the history
  // entry every ten.
  await site.evaluate(() => void setInterval(() => location.replace(`#${Math.random()}`), 1));
  await site.evaluate(() => void setInterval(() => history.replaceState(null, "", `#${Math.random()}`), 10));
  let asked = 0;
  page.on("request", (request) => {
    // Counts what the app itself requests, not what the website loads in its frame.
    if (request.frame() === page.mainFrame()) asked++;
  });
  await page.waitForTimeout(5000);
  // Five seconds hold up to 500 rewrites from the slower loop alone. Fewer than 60 requests, or 12
  // a second, show that the app doesn't follow each of them.
  expect(asked).toBeLessThan(60);
});
