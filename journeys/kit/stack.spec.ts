/*
 * Drives the sample pages in a browser as a user would, with taps, drags, keys and steps through
 * the history, and checks what is then on the screen, in the address and in focus. Requests for
 * page addresses are answered with the sample document before each test, so a test can start at
 * any page. Several tests patch a browser function by an init script before the page's own code
 * runs, to hit a moment that a plain click would miss or to see what the page hands to the
 * browser. Fixed waits stand where the passing of time itself matters.
 */
import { expect, type Page } from "@playwright/test";
import { Fingers } from "./Fingers";
import { test } from "./fixtures";

// Any address of the sample pages opens them, as the host does it for the app's.
test.beforeEach(async ({ page, baseURL }) => {
  // The answer comes from `stack/`, but the browser keeps the address it asked for, which is what
  // the page reads to know where it is. The pattern also takes in a query, as in
  // `/kit/picker?title=Pick+one`.
  await page.route(/\/(home|kit\/.*)$/, async (route) => {
    await route.fulfill({ response: await route.fetch({ url: `${baseURL}stack/` }) });
  });
});

/**
 * Exact, since names contain each other: "Note 5" would otherwise also find "Note 50".
 */
const title = (page: Page, name: string) => page.getByRole("heading", { name, exact: true });
const tap = (page: Page, name: string) => page.getByRole("button", { name, exact: true }).tap();

// Follows a result from the picker back to its opener, then a list down to a far row and back.
// That the row is in view and has the focus again shows that the list kept its place.
test("a page answers with its result, and those below stay as they were", async ({ page }) => {
  await page.goto("/home");
  await tap(page, "Pick");
  await expect(page).toHaveURL(/\/kit\/picker\?title=Pick\+one$/);
  await tap(page, "Apple");
  await expect(page.getByText("Result: apple")).toBeVisible();
  await expect(page).toHaveURL(/\/home$/);

  await tap(page, "List");
  await title(page, "List").waitFor();
  await tap(page, "Note 50"); // far down: the list scrolls to it
  await expect(title(page, "Note 50")).toBeVisible();
  await page.goBack();
  await expect(page.getByRole("button", { name: "Note 50", exact: true })).toBeInViewport();
  await expect(page.getByRole("button", { name: "Note 50", exact: true })).toBeFocused();
  await expect(page.locator("[data-closed]")).toHaveCount(0); // a quicker press would count as a second "back"
  // The note was closed by the step back, so the step forward has to open it anew from its history
  // entry.
  await page.goForward();
  await expect(title(page, "Note 50")).toBeVisible();
});

// A reload empties the page's memory, so the list below the note and Home below that must be
// rebuilt from what the browser keeps. Each step back then has to find its page.
test("after a reload the pages below are there again, and what only lived in memory has its fallback", async ({
  page,
}) => {
  await page.goto("/home");
  await tap(page, "List");
  await tap(page, "Note 3");
  await expect(title(page, "Note 3")).toBeVisible();
  await page.reload();
  await expect(title(page, "Note 3")).toBeVisible();
  await page.goBack();
  await expect(title(page, "List")).toBeVisible();
  await page.goBack();
  await expect(title(page, "Home")).toBeVisible();

  // Opened directly, these three lead to Home, whereas the guarded page further down can stand by
  // its own address.
  for (const address of ["/kit/note", "/kit/picker", "/kit/unknown"]) {
    await page.goto(address);
    await expect(title(page, "Home")).toBeVisible();
  }
  await page.goto("/kit/guarded");
  await expect(title(page, "Guarded")).toBeVisible();
});

// The page calls `navigation.traverseTo` while it puts itself in order after a reload. The patched
// function asks for another reload at exactly that moment, so the second start meets a history
// that the first one was still working on.
test("a second reload right after the first one still finds the page below a sheet", async ({ page }) => {
  const browser = await page.context().newCDPSession(page);
  // A page can't send protocol commands itself, so the test lends it a function that does.
  await page.exposeFunction("reloadAgain", () => browser.send("Page.reload"));
  await page.addInitScript(() => {
    const traverseTo = navigation.traverseTo.bind(navigation);
    navigation.traverseTo = (key) => {
      // Session storage outlives the reload, so the mark limits this to one extra reload; a plain
      // variable would start afresh each time and the page would reload without end.
      if (!sessionStorage.getItem("again")) {
        sessionStorage.setItem("again", "yes");
        Reflect.get(globalThis, "reloadAgain")();
        for (const end = performance.now() + 200; performance.now() < end; ); // it reaches the browser before the step
      }
      return traverseTo(key);
    };
  });
  await page.goto("/home");
  await tap(page, "Sheet");
  await page.getByRole("dialog", { name: "Sheet" }).waitFor();
  // The listener is added after the first load, so the count covers the two reloads alone, and 2
  // means that the second document is there.
  let loaded = 0;
  page.on("domcontentloaded", () => loaded++);
  // Sent as a protocol command because `page.reload()` would also wait for its own load, which the
  // second reload interrupts.
  await browser.send("Page.reload");
  await expect.poll(() => loaded).toBe(2);
  await expect(title(page, "Home")).toBeVisible();
});

// Here the step back starts first and the reload follows while it is still under way, the reverse
// of the test above. Afterwards the page below must be shown, and one more press must lead Home.
test("a reload during a step back leaves the page open, and each press is still one step", async ({ page }) => {
  const browser = await page.context().newCDPSession(page);
  await page.exposeFunction("reload", () => browser.send("Page.reload"));
  await page.addInitScript(() => {
    const traverseTo = navigation.traverseTo.bind(navigation);
    navigation.traverseTo = (key) => {
      const step = traverseTo(key);
      if (!sessionStorage.getItem("reloaded")) {
        sessionStorage.setItem("reloaded", "yes");
        Reflect.get(globalThis, "reload")();
        // The empty loop holds the page's thread for 200 ms, so it can't react to either request
        // before the browser has both.
        for (const end = performance.now() + 200; performance.now() < end; ); // both reach the browser meanwhile
      }
      return step;
    };
  });
  // Two ways to close the upper layer: a button on the page and the Escape key. `below` is what
  // must be left after the reload.
  const ways = [
    { below: "Frame", above: "Above", close: () => tap(page, "Back") },
    { below: "Sheets", above: "Fields", close: () => page.keyboard.press("Escape") },
  ];
  for (const { below, above, close } of ways) {
    await page.goto("/home");
    await tap(page, below);
    await tap(page, above);
    await page.waitForTimeout(400);
    // Arms the patched function for the coming step: an earlier call may have set the mark
    // already, and then no reload would happen.
    await page.evaluate(() => sessionStorage.removeItem("reloaded"));
    // Listening starts before the step, as the load could otherwise be over by the time one waits
    // for it.
    const loaded = page.waitForEvent("load");
    await close();
    await loaded;
    await expect(title(page, below)).toBeVisible();
    await expect.poll(() => page.evaluate(() => navigation.currentEntry?.index)).toBeGreaterThan(0); // all is in line
    await page.goBack();
    await expect(title(page, "Home")).toBeVisible();
  }
});

// The fifty extra entries push those of Home and List out of Chromium's history, which holds a
// limited number. "Back" must still reach Home, and without an uncaught error in the page.
test("a step back to what the browser's history no longer holds is no error", async ({ page }) => {
  const errors: Error[] = [];
  page.on("pageerror", (error) => errors.push(error));
  await page.goto("/home");
  await tap(page, "List");
  await title(page, "List").waitFor();
  await page.evaluate(() => {
    for (let entry = 0; entry < 50; entry++) history.pushState(null, "");
  });
  await tap(page, "Back");
  await expect(page).toHaveURL(/home$/);
  // Looked at after the address has changed, so errors raised on the way there are included.
  expect(errors).toEqual([]);
});

// The click on the link adds an entry of the frame to the history that it shares with the page.
// The way from "Above" to Home must still take two taps on "Back", not three.
test("a frame on a page lives on below others, and its own steps don't stand in the way back", async ({ page }) => {
  const body = "<a href='#more'>More</a> <input aria-label='Text'>";
  await page.route("**/frame.html", (route) => route.fulfill({ contentType: "text/html", body }));
  await page.emulateMedia({ reducedMotion: "reduce" }); // "Back" is tapped twice as soon as a page is there
  await page.goto("/home");
  await tap(page, "Frame");
  const frame = page.frameLocator("iframe");
  // The typed text is the proof that the frame stays alive: a frame that is removed and inserted
  // again loads anew, with an empty field.
  await frame.getByRole("textbox").fill("typed");
  await frame.getByRole("link").click();
  await tap(page, "Above");
  await expect(title(page, "List")).toBeVisible();
  await tap(page, "Back");
  await expect(frame.getByRole("textbox")).toHaveValue("typed");
  await tap(page, "Back");
  await expect(title(page, "Home")).toBeVisible();
});

// Builds up layers of different kinds and takes them away one by one. A step back from the list
// returns to the sheet it was opened from, and one from the question returns to the sheet's "Ask"
// button.
test("back reaches overlays, then sheets, then pages, each by its own rule", async ({ page }) => {
  await page.goto("/home");
  await tap(page, "Sheet");
  await tap(page, "Open list");
  await expect(title(page, "List")).toBeVisible();
  await page.goBack();
  await tap(page, "Ask");
  await expect(page.getByRole("dialog", { name: "Sure?" })).toBeFocused();
  await page.goBack();
  await expect(page.getByRole("dialog", { name: "Sure?" })).toBeHidden();
  await expect(page.getByRole("button", { name: "Ask" })).toBeFocused();
  await page.goBack();
  await expect(page.getByRole("dialog")).toBeHidden();
  await expect(title(page, "Home")).toBeVisible();

  await tap(page, "Note");
  await tap(page, "Change");
  await page.goBack();
  // The changed note holds the first press back and reports that it has saved; the second press
  // then leaves it.
  await expect(page.getByText("Saved", { exact: true })).toBeVisible(); // it stayed, once
  await page.goBack();
  await expect(title(page, "Home")).toBeVisible();
});

// The press of "back" and a tap are made to overlap: the browser already has the press, but the
// page hasn't heard of it when the tap opens or closes something. Neither of the two may be lost
// or counted twice.
test("each press of back is one step, also when something opens or closes before the page hears of it", async ({
  page,
}) => {
  // `void` drops the promise, so the call from the page doesn't wait for a navigation that the
  // page itself is holding up.
  await page.exposeFunction("pressBack", () => void page.goBack());
  const pressBackAndTap = (name: string) =>
    page.evaluate((name) => {
      Reflect.get(globalThis, "pressBack")();
      for (const end = performance.now() + 300; performance.now() < end; ); // the press reaches the browser meanwhile
      // The last match in the document is taken, since "Back" can stand on more than one layer.
      // `click()` runs the handlers at once, before the page gets to the waiting events.
      [...document.querySelectorAll("button")].findLast((button) => button.textContent === name)!.click();
    }, name);
  await page.goto("/home");
  await tap(page, "Sheet");
  await pressBackAndTap("Ask");
  // The press took away the question that the tap had just opened, and nothing more: the sheet
  // below it stays.
  await expect(page.getByRole("dialog", { name: "Sure?" })).toHaveCount(0);
  await expect(page.getByRole("dialog", { name: "Sheet" })).toBeVisible();

  await tap(page, "Open list");
  await title(page, "List").waitFor();
  await pressBackAndTap("Back");
  // Two steps were asked for, one by the press and one by the button, so both the list and the
  // sheet below it go.
  await expect(title(page, "List")).toHaveCount(0);
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await expect(title(page, "Home")).toBeVisible();
});

test("the phone's back reaches what came without a touch, one layer at a time", async ({ page }) => {
  // Chromium's history passes over such layers; on a phone its back asks the page's close watcher first.
  await page.addInitScript(() => {
    // Wraps the constructor so that each new watcher is also kept in `globalThis.watcher`.
    // `Object.assign` returns the global object, from which the new watcher is read and handed to
    // the caller; the latest one replaces those before it.
    const Watcher = Reflect.get(globalThis, "CloseWatcher");
    const watch = () => Object.assign(globalThis, { watcher: new Watcher() }).watcher;
    Reflect.set(globalThis, "CloseWatcher", new Proxy(Watcher, { construct: watch }));
  });
  /** Returns whether the page has heard it. Otherwise the phone leaves the app. */
  const phoneBack = () =>
    page.evaluate(() => {
      const watcher: EventTarget & { requestClose(): void } = Reflect.get(globalThis, "watcher");
      let heard = false;
      watcher.addEventListener("close", () => {
        heard = true;
      });
      // Fires "close" before it returns if the watcher is still active, so `heard` is already
      // right on the next line. A watcher that has been closed or destroyed stays silent, and the
      // answer is false.
      watcher.requestClose();
      return heard;
    });
  // A dispatched click doesn't count as a user's action, unlike a tap. The layers thus open in the
  // way that Chromium's history would pass over.
  const press = (name: string) => page.getByRole("button", { name, exact: true }).dispatchEvent("click");
  await page.goto("/home");
  await press("Sheet");
  await press("Ask");
  await expect(page.getByRole("dialog", { name: "Sure?" })).toBeVisible();
  await phoneBack();
  await expect(page.getByRole("dialog", { name: "Sure?" })).toBeHidden();
  await expect(page.getByRole("dialog", { name: "Sheet" })).toBeVisible();
  await phoneBack();
  await expect(page.getByRole("dialog")).toBeHidden();

  await press("List");
  await title(page, "List").waitFor();
  // The reloaded page needs a watcher of its own, as the old one went with its document. The press
  // after it must lead from the list to Home.
  await page.reload();
  await title(page, "List").waitFor();
  await phoneBack();
  await expect(title(page, "Home")).toBeVisible();
  await press("Sheet");
  await press("Choose");
  await expect(page.getByRole("dialog")).toBeHidden();
  // "Choose" has closed the sheet from within, so no layer is left and the last watcher must be
  // inactive. One left active would swallow a press that should leave the app.
  expect(await phoneBack()).toBe(false);
});

// Measures the page in the middle of its move, in three settings: from left to right, from right
// to left, and with reduced motion. The sign of `x` tells which side it comes from.
test("pages move by transform and opacity alone, from the end of the line, and not at all with reduced motion", async ({
  page,
}) => {
  /** Opens the list and returns what moves, and where the page stands shortly after. */
  const open = () =>
    page.evaluate(async () => {
      // Clicks inside the page, so the frames are counted from the click itself; a tap from the
      // test would add a delay of unknown length.
      [...document.querySelectorAll("button")].find((button) => button.textContent === "List")?.click();
      // Four frames are enough for the transition to have begun, and few enough for it to be still
      // running.
      for (let frame = 0; frame < 4; frame++) await new Promise(requestAnimationFrame);
      const moving = document.getAnimations() as CSSTransition[];
      // The page opened last has the last heading in the document; from there the search goes up
      // to the element that moves.
      const layer = [...document.querySelectorAll("h1")].at(-1)!.closest("[data-motion]")!;
      return {
        moving: [...new Set(moving.map((each) => each.transitionProperty))],
        x: layer.getBoundingClientRect().x,
      };
    });
  const openHome = async () => {
    await page.goto("/home");
    await title(page, "Home").waitFor();
  };
  await openHome();
  const leftToRight = await open();
  expect(leftToRight.moving).toEqual(["transform"]);
  // Still to the right of its final place at 0; with `rtl` the same moment gives a negative
  // number.
  expect(leftToRight.x).toBeGreaterThan(0);

  await openHome();
  await page.evaluate(() => {
    document.documentElement.dir = "rtl";
  });
  expect((await open()).x).toBeLessThan(0);

  await page.emulateMedia({ reducedMotion: "reduce" });
  await openHome();
  // The page stands at its final place although only four frames have passed, so it didn't move.
  expect((await open()).x).toBe(0);
});

// Quick pairs of taps at one spot: the first of a pair opens or closes the layer, and the second
// must neither undo that nor reach what now lies under the finger. After a pause a tap at the same
// spot counts again.
test("the second tap of two does nothing to what the first one has opened, a later one does", async ({ page }) => {
  // Hidden layers are included, so a count of 0 means that the layer has left the document, not
  // merely the screen.
  const layer = page.getByRole("dialog", { includeHidden: true });
  // Declared outside of the loop because the last part taps once more at the spot found in its
  // final round, on "Fields".
  let tapThere = async () => {};
  for (const [address, opener] of [
    ["/kit/overlays", "Menu"],
    ["/kit/sheets", "Fields"],
  ] as const) {
    // On a busy machine the second one may come after the layer.
    await expect(async () => {
      await page.goto(address);
      const { x, y } = (await page.getByRole("button", { name: opener }).boundingBox())!;
      tapThere = () => page.touchscreen.tap(x + 40, y + 10);
      await tapThere();
      await tapThere(); // beside it, which would close it
      await page.waitForTimeout(400);
      // `isVisible` answers at once instead of waiting, so a layer that the second tap had closed
      // would be noticed.
      expect(await layer.isVisible()).toBe(true);
      await tapThere();
      await tapThere(); // on the button below, which would open it again
      await expect(layer).toHaveCount(0);
    }).toPass();
  }

  // Also one that comes as soon as the sheet stands still.
  const isThere = page.evaluate(
    () =>
      new Promise<void>((resolve) => {
        addEventListener("transitionend", ({ propertyName }) => propertyName === "transform" && resolve());
      }),
  );
  await tapThere();
  await isThere;
  await tapThere();
  await expect(layer).toHaveCount(0);
});

// Three drags are told apart: one that scrolls the lines, a slow short one after which the sheet
// springs back, and a long one that closes it.
test("a finger drags a sheet away, but not while its content scrolls", async ({ page }) => {
  await page.goto("/home");
  const fingers = await Fingers.on(page);
  const sheet = page.getByRole("dialog", { name: "Sheet" });
  await tap(page, "Sheet");
  await expect(page.getByText("Line 1", { exact: true })).toBeInViewport();

  await fingers.drag({ x: 200, y: 600 }, { x: 200, y: 300 }); // scrolls the lines
  // Downwards, as one would close the sheet, but the lines are still scrolled: 300 px up and 60 px
  // back. The movement belongs to them until they are at their top again.
  await fingers.drag({ x: 200, y: 300 }, { x: 200, y: 360 });
  await expect(sheet).toBeVisible();
  await page.getByText("Line 0", { exact: true }).scrollIntoViewIfNeeded();

  await fingers.move(
    [
      [
        { x: 200, y: 100 },
        { x: 200, y: 180 },
      ],
    ],
    { stay: true, pause: 30 },
  );
  // The finger rests before it lets go, so the 80 px don't count as a quick flick.
  await page.waitForTimeout(150);
  await fingers.touch("touchEnd"); // let go slowly after a tenth of its height
  // Polled because the sheet needs a moment to return to the top of the screen.
  await expect.poll(async () => (await sheet.boundingBox())?.y).toBe(0);

  await fingers.drag({ x: 200, y: 100 }, { x: 200, y: 500 });
  await expect(sheet).toBeHidden();
  // Dragging the sheet away gives its opener no value, so the result is undefined.
  await expect(page.getByText("Result: undefined")).toBeVisible();
});

// A slider and a scrolled text field inside of a sheet each keep the finger, even where it moves
// downwards as if to drag the sheet.
test("a sheet leaves the finger to what scrolls or follows it", async ({ page }) => {
  await page.goto("/kit/sheets");
  const fingers = await Fingers.on(page);
  const sheet = page.getByRole("dialog");
  const top = async () => (await sheet.boundingBox())!.y;
  await tap(page, "Fields");
  const [slider, text] = [page.getByRole("slider"), page.getByRole("textbox", { name: "Text" })];
  // Waits until the sheet has brought the slider into the screen, at least 100 px above the lower
  // edge of 844, before any position is measured.
  await expect.poll(async () => (await slider.boundingBox())!.y).toBeLessThan(844 - 100);
  await page.waitForTimeout(300);
  const start = await top();
  const { x, y } = (await slider.boundingBox())!;
  // The first move goes 40 px across and only 4 down, so it is the slider's. The next ones go down
  // to 180 px below the slider's top, and the sheet's edge must not shift by a pixel.
  await fingers.touch("touchStart", { x: x + 80, y: y + 20 });
  await fingers.touch("touchMove", { x: x + 120, y: y + 24 });
  for (const down of [40, 110, 180]) await fingers.touch("touchMove", { x: x + 170, y: y + down });
  expect(await top()).toBe(start);
  await fingers.touch("touchEnd");
  await expect(slider).not.toHaveValue("0.2");
  // Scrolled to 300 first, so a drag down by 70 px has something to scroll back; the field ends
  // below 300 and the sheet stays.
  await text.evaluate((field) => field.scrollTo(0, 300));
  const field = (await text.boundingBox())!;
  await fingers.drag({ x: 200, y: field.y + 20 }, { x: 200, y: field.y + 90 });
  await expect(sheet).toBeVisible();
  expect(await text.evaluate((each) => each.scrollTop)).toBeLessThan(300);
});

// Each overlay reports how it was answered, and the focus returns to the button that opened it.
// The message is the strict one: back, Escape and a tap beside it leave it open until "OK" is
// tapped.
test("overlays answer, give the focus back, and close from anywhere", async ({ page }) => {
  await page.goto("/kit/overlays");
  await tap(page, "Confirm");
  await page.getByRole("dialog").getByRole("button", { name: "Confirm" }).tap();
  await expect(page.getByText("Answer: true")).toBeVisible();
  await expect(page.getByRole("button", { name: "Confirm" })).toBeFocused();

  await tap(page, "Message");
  await page.goBack();
  await page.keyboard.press("Escape");
  await page.touchscreen.tap(10, 10);
  await expect(page.getByText("Signed out")).toBeVisible(); // it wants an answer
  await tap(page, "OK");
  await expect(page.getByText("Answer: ok")).toBeVisible();

  await tap(page, "General, closed from outside");
  await expect(page.getByText("Answer: outside")).toBeVisible();

  await tap(page, "Toasts");
  // The toasts come one after the other in the same status element, and the button keeps the focus
  // meanwhile, since a toast asks for no answer.
  await expect(page.getByRole("status")).toHaveText("First");
  await expect(page.getByRole("button", { name: "Toasts" })).toBeFocused();
  await expect(page.getByRole("status")).toHaveText("Second");
});

test("a menu stays on the screen, closes before it acts, and a long press opens it with what it holds", async ({
  page,
}) => {
  await page.goto("/kit/overlays");
  await tap(page, "Menu");
  const menu = page.getByRole("dialog");
  // A ratio of 1 demands the whole menu within the screen; a menu cut off at an edge would fail.
  await expect(menu).toBeInViewport({ ratio: 1 });
  await tap(page, "Adjust");
  await expect(page.getByRole("button", { name: "Shorter" })).toBeInViewport({ ratio: 1 });
  await page.waitForTimeout(200); // one reads it first: it stands where the finger was
  await tap(page, "Shorter");
  await expect(menu).toHaveCount(0);

  const fingers = await Fingers.on(page);
  const answer = (await page.getByText("Hold this answer").boundingBox())!;
  await fingers.hold({ x: answer.x + 20, y: answer.y + 20 });
  // The text is there twice: in its place on the page and once more with the opened menu.
  await expect(page.getByText("Hold this answer")).toHaveCount(2);
  await tap(page, "Edit");
  await expect(title(page, "List")).toBeVisible();
  // The menu must be gone although its entry has opened a page; otherwise it would lie over the
  // list or wait below it.
  await expect(menu).toHaveCount(0);
});

// Follows the tip for thirty frames while its page comes in, then covers it with a sheet, and
// finally closes it with a tap.
test("a tip belongs to its page: beside its anchor while that comes in, and below a sheet", async ({ page }) => {
  await page.goto("/home");
  await page.getByRole("button", { name: "Sheets" }).waitFor();
  const places = await page.evaluate(async () => {
    // Ancestors come before their descendants in the document, so the last match is the innermost
    // element with that text.
    const find = (text: string) =>
      [...document.querySelectorAll("button, div")].findLast((e) => e.textContent === text);
    (find("Sheets") as HTMLElement).click();
    // Rounded distances between the middles of tip and anchor. A set keeps each value once, so a
    // tip that travels along exactly leaves a single entry.
    const distances = new Set<number>();
    for (let frame = 0; frame < 30; frame++) {
      await new Promise(requestAnimationFrame);
      const [tip, anchor] = [find("Try this"), find("New")];
      const middle = (element: Element) =>
        element.getBoundingClientRect().x + element.getBoundingClientRect().width / 2;
      if (tip?.checkVisibility({ checkOpacity: true })) distances.add(Math.round(middle(tip) - middle(anchor!)));
    }
    return [...distances];
  });
  // More than one entry means that the tip drifted from its anchor, and none that it was never
  // visible.
  expect(places).toHaveLength(1);
  const tip = page.getByText("Try this");
  const clip = (await tip.boundingBox())!;
  await tap(page, "Long list");
  await page.waitForTimeout(400);
  // The place of the tip is pictured twice with the sheet above it, as it is and with the tip
  // taken out. Equal bytes prove that nothing of it shows through; a check for visibility would
  // not tell, as it ignores what covers an element.
  const asItIs = await page.screenshot({ clip });
  await page.addStyleTag({ content: "main ~ div { display: none }" }); // the tip
  expect(asItIs.equals(await page.screenshot({ clip }))).toBe(true);
  // Takes the added style away again, or the tip would stay hidden from the tap that follows.
  await page
    .locator("style")
    .last()
    .evaluate((style) => style.remove());
  await page.goBack();
  await tip.tap();
  await expect(tip).toHaveCount(0);
});

// Touches are sent in parts here, so the state between finger down and finger up can be seen.
test("a press shows at once, scrolling is no tap, and small targets take touches around them", async ({ page }) => {
  await page.goto("/kit/touch");
  const fingers = await Fingers.on(page);
  const taps = page.getByText("Taps:");
  const row = (await page.getByRole("button", { name: "h", exact: true }).boundingBox())!;
  const point = { x: row.x + 100, y: row.y + 20 };

  await fingers.touch("touchStart", point);
  await expect(page.getByRole("button", { name: "h", exact: true })).toHaveAttribute("data-pressed");
  await fingers.touch("touchEnd");
  await expect(taps).toHaveText("Taps: h");
  // The finger goes down on the row and moves 80 px up, which scrolls. The pressed look must
  // vanish, and the final list of taps shows no second "h".
  await fingers.drag(point, { x: point.x, y: point.y - 80 }, { rest: true });
  await expect(page.locator("[data-pressed]")).toHaveCount(0);
  await fingers.drag({ x: point.x, y: point.y - 80 }, point, { rest: true });

  const middle = async (name: string) => {
    const box = (await page.getByRole("button", { name, exact: true }).boundingBox())!;
    return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
  };
  const [alone, left, right] = [await middle("alone"), await middle("left"), await middle("right")];
  // The touch is 20 px left of the middle and 18 below it and still counts; the next one, 30 px to
  // the left, doesn't.
  await page.touchscreen.tap(alone.x - 20, alone.y + 18);
  await page.touchscreen.tap(alone.x - 30, alone.y); // too far
  await page.touchscreen.tap(left.x + 7, left.y); // nearer to its neighbour's area than to its own edge
  await page.touchscreen.tap(right.x, right.y - 18);
  // Four touches add three names: the one too far away left no trace, and the others went to the
  // button they were meant for.
  await expect(taps).toHaveText("Taps: h alone left right");
});

// Shrinking the window stands in for the keyboard. The height goes from 844 to 500, and the page
// reports the difference, 344.
test("a tap on a button leaves the keyboard open, and pages know how high that is", async ({ page }) => {
  await page.goto("/kit/touch");
  await page.getByRole("textbox").tap();
  const [window, typing] = [page.viewportSize()!, { width: 390, height: 500 }]; // as on Android
  await page.setViewportSize(typing);
  await expect(page.getByText("Keyboard: 344")).toBeVisible();
  await tap(page, "a");
  await expect(page.getByText("Taps: a")).toBeVisible();
  // A tap on a button would normally take the focus from the field, and on a phone the keyboard
  // would then close.
  await expect(page.getByRole("textbox")).toBeFocused();
  await page.setViewportSize(window);
  await expect(page.getByText("No keyboard")).toBeVisible();
});

// The opener gets the focus back both times, but the ring depends on the last input: a tap on
// "Apple" in the first round, the Enter key in the second.
test("only who goes on by keys sees a ring around what has the focus again", async ({ page }) => {
  await page.goto("/home");
  const opener = page.getByRole("button", { name: "Pick" });
  const hasRing = () => opener.evaluate((button) => button.matches(":focus-visible"));
  await opener.tap();
  // Keys are pressed here too, on purpose: typing into a field before the tap must not bring out
  // the ring.
  await page.getByRole("textbox").pressSequentially("fruit");
  await tap(page, "Apple");
  await expect(opener).toBeFocused();
  expect(await hasRing()).toBe(false);

  await page.keyboard.press("Enter");
  await title(page, "Pick one").waitFor();
  await page.keyboard.press("Tab");
  await page.keyboard.press("Enter");
  await expect(opener).toBeFocused();
  expect(await hasRing()).toBe(true);
});

test("a long press is no tap, and belongs to the innermost element that waits for it", async ({ page }) => {
  await page.goto("/kit/touch");
  const fingers = await Fingers.on(page);
  const button = page.getByRole("button", { name: "hold" });
  const { x, y } = (await button.boundingBox())!;
  await fingers.hold({ x: x + 50, y: y + 20 });
  // The late click has to be ignored after the hold; otherwise another entry would follow "held".
  await button.dispatchEvent("click", { detail: 1 }); // as some phones do
  await expect(page.getByText("Taps:")).toHaveText("Taps: held");
});

// The buttons are shifted while the finger is down, so that it lifts over "Long list" though it
// came down on "Fields".
test("a tap is for the button that the finger has met, also where that moves on beneath it", async ({ page }) => {
  await page.goto("/kit/sheets");
  const fingers = await Fingers.on(page);
  const [fields, list] = ["Fields", "Long list"].map((name) => page.getByRole("button", { name }));
  const { x, y } = (await fields!.boundingBox())!;
  const { y: other } = (await list!.boundingBox())!;
  await fingers.touch("touchStart", { x: x + 40, y: y + 10 });
  // The shift is the distance between the two buttons. With "Fields" at 100 and "Long list" at 160
  // it is -60, which lifts the second to where the first was.
  await fields!.evaluate((button, way) => {
    button.parentElement!.style.translate = `0 ${way}px`;
  }, y - other);
  await fingers.touch("touchEnd");
  await expect(page.getByRole("dialog", { name: "Fields" })).toBeVisible();
});

test("a browser that can't keep pages apart gets a plain sentence", async ({ page }) => {
  // Runs before the page's own scripts, so they find no Navigation API at all.
  await page.addInitScript(() => Reflect.deleteProperty(window, "navigation"));
  await page.goto("/home");
  await expect(page.getByText("Please update your browser")).toBeVisible();
});

// Switches the colour scheme with the page open, so text and status bar must follow without a
// reload. The part that stays light has the same text colour in the dark scheme as the title has
// in the light one.
test("colours follow the theme, and a part of a page can stay light", async ({ page }) => {
  const color = (name: string) =>
    page.getByText(name, { exact: true }).evaluate((text) => getComputedStyle(text).color);
  await page.emulateMedia({ colorScheme: "dark" });
  await page.goto("/home");
  expect(await color("Home")).toBe("rgb(246, 247, 249)");
  const statusBar = page.locator("meta[name=theme-color]");
  await expect(statusBar).toHaveAttribute("content", "rgb(27, 28, 29)");
  expect(await color("Always light")).toBe("rgb(32, 38, 46)");
  await page.emulateMedia({ colorScheme: "light" });
  expect(await color("Home")).toBe("rgb(32, 38, 46)");
  await expect(statusBar).toHaveAttribute("content", "rgb(255, 255, 255)");
  await page.goto("/kit/flying");
  await tap(page, "left"); // a black view
  await expect(statusBar).toHaveAttribute("content", "rgb(0, 0, 0)");
  // The black view had its own colour for the status bar; once it is closed, the colour of the
  // page below has to return.
  await page.goBack();
  await expect(statusBar).toHaveAttribute("content", "rgb(255, 255, 255)");
});

test("a drawer follows the finger from its side, lies below what it opens, and leaves in every way", async ({
  page,
}) => {
  await page.goto("/kit/drawer");
  const fingers = await Fingers.on(page);
  const drawer = page.getByRole("dialog", { name: "Notes", includeHidden: true });
  // Ten pixels down along the way make it a sloping movement, as a real finger's, but still
  // clearly a sideways one. With `stay` the finger remains on the screen, to be lifted by a later
  // `touchEnd`.
  const swipe = (from: number, to: number, stay = false) =>
    fingers.move(
      [
        [
          { x: from, y: 400 },
          { x: to, y: 410 },
        ],
      ],
      { stay },
    );
  await swipe(200, 380); // too far from the side
  await swipe(40, 190, true);
  // The finger has gone 150 px, and the drawer is 312 wide, so its left edge stands at -162.
  await expect.poll(async () => (await drawer.boundingBox())?.x).toBe(150 - 312);
  await page.waitForTimeout(150);
  await fingers.touch("touchEnd"); // let go slowly before its middle
  await expect(drawer).toHaveCount(0);

  await swipe(40, 240);
  await tap(page, "Old note 3");
  await expect(title(page, "Note 3")).toBeVisible();
  await page.goBack();
  await expect(page.getByRole("button", { name: "Old note 3", exact: true })).toBeFocused();
  // Six steps backwards with the Tab key would leave the drawer if the focus weren't held in it.
  for (let step = 0; step < 6; step++) await page.keyboard.press("Shift+Tab");
  await expect(page.locator("main :focus")).toHaveCount(0); // nothing outside of the drawer
  const ways = [
    () => page.goBack(),
    () => page.touchscreen.tap(380, 400),
    () => page.keyboard.press("Escape"),
    () => swipe(300, 100),
  ];
  for (const leave of ways) {
    // In the first round the drawer is still open from the steps above; in the others it has to be
    // opened again.
    if ((await drawer.count()) === 0) await tap(page, "Notes");
    // Waits until it stands fully open, so that each way of leaving starts from the same place.
    await expect.poll(async () => (await drawer.boundingBox())?.x).toBe(0);
    await leave();
    await expect(drawer).toHaveCount(0);
  }
  await expect(page.getByRole("button", { name: "Notes" })).toBeFocused();

  await page.evaluate(() => {
    document.documentElement.dir = "rtl";
  });
  await swipe(350, 150);
  // From right to left the drawer sits at the other side: 390 minus its width of 312 puts its left
  // edge at 78.
  await expect.poll(async () => (await drawer.boundingBox())?.x).toBe(390 - 312);
});

// Runs the same steps in both directions of the text. The drag is mirrored for `rtl`, while the
// pages it must lead to are the same.
test("pages turn under a finger and from code, in the direction of the text", async ({ page }) => {
  await page.goto("/kit/drawer");
  const fingers = await Fingers.on(page);
  const tab = (name: string) => page.getByRole("tab", { name, exact: true });
  for (const dir of ["ltr", "rtl"]) {
    await page.evaluate((wanted) => {
      document.documentElement.dir = wanted;
    }, dir);
    // The drag goes from `there` to `here`. In `ltr` that is 60 to 300, a pull to the right, which
    // brings back the page before.
    const [here, there] = dir === "ltr" ? [300, 60] : [60, 300];
    await tab("Third").tap();
    await expect(title(page, "Third page")).toBeInViewport({ ratio: 1 });
    await fingers.drag({ x: there, y: 400 }, { x: here, y: 400 });
    await expect(tab("Second")).toHaveAttribute("aria-selected", "true");
    await fingers.drag({ x: 200, y: 600 }, { x: 210, y: 300 }, { rest: true }); // scrolls the page itself
    await expect(page.getByText("Line 32", { exact: true })).toBeInViewport();
    await tab("First").tap();
    await expect(title(page, "First page")).toBeInViewport({ ratio: 1 });
    await expect(title(page, "Second page")).not.toBeInViewport();

    // A slip of the finger: the pager has hardly begun to turn.
    await tab("Third").dispatchEvent("click");
    await page.waitForTimeout(30);
    await tab("First").dispatchEvent("click");
    await page.waitForTimeout(500);
    await expect(tab("First")).toHaveAttribute("aria-selected", "true");
    // 0 is the start of the scroll range in either direction, as in `rtl` the values run below
    // zero. The pages themselves must be back at the first, not just the marked tab.
    expect(await page.locator("section").evaluate(({ scrollLeft }) => scrollLeft)).toBe(0);
  }
});

// Checks the first and last frame of each flight rather than its course: it opens from the tapped
// picture, and after a turn to the next one it must end at that one's place.
test("a picture flies to its large view and back to the place of the one turned to, and a tap need not wait", async ({
  page,
}) => {
  await page.addInitScript(() => {
    const { animate } = Element.prototype;
    // Keeps the frames of the latest animation for the test and then calls the real function with
    // the same element, so the flight runs as usual.
    Element.prototype.animate = function (frames, options) {
      Object.assign(globalThis, { flight: frames });
      return animate.call(this, frames, options);
    };
  });
  await page.goto("/kit/flying");
  const flight = () => page.evaluate(() => (globalThis as unknown as { flight: Keyframe[] }).flight);
  const frameOf = async (name: string) => {
    const { x, y, width, height } = (await page.getByRole("button", { name, exact: true }).boundingBox())!;
    return { transform: `translate(${x}px, ${y}px)`, width: `${width}px`, height: `${height}px`, borderRadius: "16px" };
  };
  // Measured before the large view opens, while both pictures lie still in their places.
  const [left, right] = [await frameOf("left"), await frameOf("right")];
  await tap(page, "left");
  await page.getByRole("region", { name: "Pictures" }).press("ArrowRight");
  await expect(page.getByAltText("Large right")).toBeInViewport({ ratio: 1 });
  expect(await flight()).toMatchObject([left, { width: "390px" }]);
  const fingers = await Fingers.on(page);
  await fingers.drag({ x: 200, y: 400 }, { x: 205, y: 700 }, { rest: true });
  // Polled because the flight back begins some time after the finger has let go; until then the
  // stored frames are those of the way in.
  await expect.poll(flight).toMatchObject([{}, right]);

  // "Back" is tapped without waiting for the flight to end. The button must be fully visible
  // again, although its flight was cut short.
  await tap(page, "Search");
  await tap(page, "Back");
  await expect(page.getByRole("button", { name: "Search" })).toHaveCSS("opacity", "1");
  await expect(page.locator("body > div")).toHaveCount(1); // nothing is left of the flights
});
