/*
 * Tries the kit's pieces in a real browser, on gallery pages that show one group at a time. `open`
 * loads a group, and the tests then tap, type, or send raw touches through `Fingers`, and mostly
 * measure boxes and scroll positions instead of comparing screenshots. Animations and late loading
 * are met by polling or short waits, so removing a wait can make a measurement catch a piece on
 * its way. Tests that replace a picture's file set up the route before they open the page that
 * shows it.
 */
import { readFileSync } from "node:fs";
import { createRequire } from "node:module";
import { expect, type Page } from "@playwright/test";
import { Fingers } from "./Fingers";
import { test } from "./fixtures";

/**
 * Read as text, because it has to run inside the page and not here.
 */
const axe = readFileSync(createRequire(import.meta.url).resolve("axe-core/axe.min.js"), "utf8");
/**
 * `more` adds further parameters to the address, such as `&dir=rtl` for a page from right to left.
 */
const open = (page: Page, group: string, more = "") => page.goto(`/gallery/?show=${group}${more}`);

/** Each group of pieces, and what its buttons open. */
const views = {
  Buttons: [],
  Fields: [],
  Grids: [],
  Indicators: [],
  Lists: [],
  LongList: [],
  Overlays: ["Confirm", "Message", "Menu", "Toasts"],
  Pictures: ["Open the picture", "Crop"],
  Popovers: ["Actions", "What is this?", "Tell"],
  Settings: [],
  Shapes: [],
  Sheets: ["Sheet", "Select text"],
  Theme: [],
  Turning: [],
};
// Each group becomes a test of its own, so a failure in one does not hide the others.
for (const [group, buttons] of Object.entries(views)) {
  test(`${group}: nothing that keeps a screen reader out`, async ({ page }) => {
    await page.emulateMedia({ contrast: "more" });
    // The first round looks at the page as it is, each later one at what a button opens. Overlays,
    // for example, is checked five times. Loading the page again closes what the round before had
    // opened.
    for (const button of ["", ...buttons]) {
      await open(page, group);
      await page.locator("main").waitFor();
      if (button) await page.getByRole("button", { name: button, exact: true }).tap();
      await page.waitForTimeout(300); // all has come to its place
      // The button's name goes along as the message, so a failure tells which view it belongs to.
      expect(await findObstacles(page), button).toEqual([]);
    }
  });
}

/**
 * Returns one line for each broken rule, with the elements concerned, and an empty list if all is
 * well. Findings of lesser impact than "serious" are left out. The checker has to be put into the
 * page on each call, since loading a page removes it.
 */
async function findObstacles(page: Page): Promise<string[]> {
  await page.evaluate(axe);
  return page.evaluate(async () => {
    const { violations } = await (window as unknown as { axe: typeof import("axe-core") }).axe.run();
    return violations
      .filter(({ impact }) => impact === "serious" || impact === "critical")
      .map(({ id, nodes }) => `${id}: ${nodes.map(({ html }) => html).join(" ")}`);
  });
}

test("a settings row switches as a whole, and the arrow keys choose nothing by themselves", async ({ page }) => {
  await open(page, "Settings");
  const haptics = page.getByRole("switch", { name: "Haptic feedback" });
  // The tap goes to the label and not to the switch, which must change all the same.
  await page.getByText("Haptic feedback").tap();
  await expect(haptics).not.toBeChecked();

  const choice = (name: string) => page.getByRole("radiogroup").getByRole("radio", { name });
  await choice("English").focus();
  // Native radio buttons would choose at an arrow key. Here the focus moves alone, and the choice
  // waits for Enter.
  await page.keyboard.press("ArrowDown");
  await expect(choice("Deutsch")).toBeFocused();
  await expect(choice("English")).toBeChecked();
  await page.keyboard.press("Enter");
  await expect(choice("Deutsch")).toBeChecked();
});

test("a failed page tries again once at a time", async ({ page }) => {
  await open(page, "Settings");
  const retry = page.getByRole("button", { name: "Retry" });
  await retry.tap();
  // Comes while the first try is still running and must not count.
  await retry.tap();
  await expect(page.getByText("Tried 1 times")).toBeVisible();
  // The end of the try. The count is read once more afterwards, as a second try that had only been
  // put off would show now.
  await expect(retry).not.toHaveAttribute("aria-busy");
  await expect(page.getByText("Tried 1 times")).toBeVisible();
});

test("a panel opens beside its button, on the side that has room, and stays on the screen", async ({ page }) => {
  // Opens a panel and returns its distances from its button, along with its own box. `below` and
  // `above` are the gaps on either side: a button at 100 that is 40 high and a panel at 140 give
  // `below` 0. `start` and `end` compare the left and the right edges, and are negative where the
  // panel reaches beyond the button.
  const openPanel = async (name: string) => {
    const button = page.getByRole("button", { name, exact: true });
    const { x, y, width, height } = (await button.boundingBox())!;
    await button.tap();
    // Before this the panel may still be moving, and its box would be wrong.
    await page.waitForTimeout(300);
    const panel = (await page.getByRole("dialog").boundingBox())!;
    return {
      below: panel.y - y - height,
      above: y - panel.y - panel.height,
      start: panel.x - x,
      end: x + width - panel.x - panel.width,
      ...panel,
    };
  };
  await open(page, "Popovers");
  expect(await openPanel("Actions")).toMatchObject({ below: 0, x: 16 }); // its middle would be off the screen
  await open(page, "Popovers");
  expect(await openPanel("What is this?")).toMatchObject({ below: 0, start: -24 });
  await open(page, "Popovers", "&dir=rtl");
  // The mirror image of the case before: what stuck out by 24 on the left now does so on the
  // right.
  expect(await openPanel("What is this?")).toMatchObject({ below: 0, end: -24 });
  await open(page, "Overlays");
  const menu = await openPanel("Menu");
  // The menu's lower edge touches the button's upper one, so it has opened upwards. Its right edge
  // keeps 16 from that of the screen, at 374.
  expect(menu.above).toBe(0);
  expect(menu.x + menu.width).toBeCloseTo(390 - 16);
});

test("a carousel turns by itself, beyond its last page too, but not under a finger, and by a wheel", async ({
  page,
}) => {
  await open(page, "Turning");
  // Pages out of view are inert, so the one button without an inert ancestor belongs to the page
  // that is shown.
  const shown = () => page.getByRole("region", { name: "News" }).locator("button:not([inert] *)").textContent();
  for (const title of ["Ask a whole book", "Talk instead of typing", "Turn your words into a picture"])
    await expect.poll(shown).toBe(title);
  const fingers = await Fingers.on(page);
  // This finger stays down until the end of the test. While it does, the carousel does not turn by
  // itself, so what changes below is the wheel's work.
  await fingers.touch("touchStart", { x: 200, y: 160 });
  const held = await shown();
  await page.waitForTimeout(2500);
  expect(await shown()).toBe(held);
  await page.mouse.move(200, 160);
  for (const _ of [1, 2, 3]) await page.mouse.wheel(30, 0); // one gesture
  await expect.poll(shown).not.toBe(held);
  await page.mouse.wheel(-30, 0);
  await page.waitForTimeout(300);
  // The pause sets this turn of the wheel apart from those before, which could otherwise count as
  // one gesture with it.
  await page.mouse.wheel(-30, 0);
  await expect.poll(shown).toBe(held);
  await fingers.touch("touchEnd");
  await expect.poll(shown).not.toBe(held);
});

test("a list refreshes when a finger pulls it down far enough", async ({ page }) => {
  await open(page, "Lists");
  const fingers = await Fingers.on(page);
  // A pull of 60 pixels is too short to refresh.
  await fingers.drag({ x: 200, y: 200 }, { x: 200, y: 260 });
  await fingers.drag({ x: 200, y: 400 }, { x: 200, y: 200 }); // scrolls
  // Longer than the pull that refreshes below, but it starts with the list scrolled down, so it
  // must do no more than scroll back.
  await fingers.drag({ x: 200, y: 200 }, { x: 200, y: 600 }); // scrolls back
  await expect(page.getByText("New chat")).toBeHidden();
  await fingers.drag({ x: 200, y: 200 }, { x: 200, y: 400 });
  await expect(page.getByText("New chat")).toBeInViewport();
});

test("a list loads more at its end until there is no more", async ({ page }) => {
  await open(page, "Lists");
  // The list's parent is the element that scrolls.
  const scroller = page.getByRole("list").locator("..");
  const toEnd = () => scroller.evaluate((list) => list.scrollTo(0, list.scrollHeight));
  await toEnd();
  // The first attempt to load more fails, and a tap on the message repeats it.
  await page.getByText("Network error").tap();
  // Each load moves the end further down, so the test scrolls there again until the last chat is
  // in view.
  await expect(async () => {
    await toEnd();
    await expect(page.getByText("Chat 45", { exact: true })).toBeInViewport({ timeout: 100 });
    // The space between the end of the rows and the lower edge of the view. A footer that was
    // still there would make it negative.
    const room = await scroller.evaluate(
      (list) => list.getBoundingClientRect().bottom - list.querySelector("[role=list]")!.getBoundingClientRect().bottom,
    );
    expect(room).toBe(0); // the footer has gone
  }).toPass();
});

test("a swipe shows a row's actions without opening the row", async ({ page }) => {
  await open(page, "Lists");
  const fingers = await Fingers.on(page);
  const row = page.getByText("Chat 2", { exact: true });
  const action = page.getByRole("button", { name: "Delete Chat 2", exact: true });
  await expect(action).not.toBeInViewport();
  // The finger moves 120 to the left and 5 down, so a slightly slanted swipe counts too. It rests
  // before it lifts, as the browser would take no tap while the row runs on.
  await fingers.drag({ x: 300, y: 160 }, { x: 180, y: 165 }, { rest: true });
  await expect(action).toBeInViewport({ ratio: 1 });
  await page.touchscreen.tap(150, 160); // closes the row, no more
  await expect(action).not.toBeInViewport();
  // The list's heading is still there, so the tap has not opened the chat.
  await expect(page.getByRole("heading", { name: "Chats" })).toBeVisible();

  await fingers.drag({ x: 300, y: 160 }, { x: 220, y: 165 });
  await page.touchscreen.tap(195, 30); // beside the list, while the row still moves
  await expect(action).not.toBeInViewport();

  // With the actions shown again, a tap on one does its work, and the row goes.
  await fingers.drag({ x: 300, y: 160 }, { x: 180, y: 165 });
  await action.tap();
  await expect(row).toBeHidden();
});

test("a long list keeps in place what the user looks at", async ({ page }) => {
  await open(page, "LongList");
  const scroller = page.getByRole("list").locator("..");
  await expect(page.getByText("Note 999", { exact: true })).toBeInViewport();

  // Rows of unknown heights come in above while the list scrolls up through them.
  const jump = await scroller.evaluate(async (list) => {
    const rowAt = (y: number) => document.elementFromPoint(100, y)!.closest("[role=listitem]")!;
    let worst = 0;
    for (let step = 0; step < 150; step++) {
      const row = rowAt(400);
      const before = row.getBoundingClientRect().top;
      list.scrollTop -= 100;
      // Two frames give the list time to notice the scrolling and to lay out its new rows before
      // the row is measured.
      await new Promise(requestAnimationFrame);
      await new Promise(requestAnimationFrame);
      worst = Math.max(worst, Math.abs(row.getBoundingClientRect().top - before - 100));
    }
    return worst;
  });
  expect(jump).toBeLessThan(1);
  // Rows far from the view are taken out of the document.
  await expect(page.getByText("Note 950", { exact: true })).toHaveCount(0);

  const note = page.getByText("Note 500", { exact: true });
  await page.getByRole("button", { name: "Note 500" }).tap();
  const place = () => note.last().boundingBox();
  const before = await place();
  await page.getByRole("button", { name: "Older" }).tap();
  // Older notes have come in above, and the one in view has not moved by a pixel.
  expect(await place()).toEqual(before);
  await page.getByRole("button", { name: "End" }).tap();
  await expect(page.getByText("Note 999", { exact: true })).toBeInViewport();
  // Of about a thousand notes just a few are in the document at a time.
  expect(await page.getByRole("listitem").count()).toBeLessThan(40);
  await page.getByRole("button", { name: "Newer" }).tap();
  // The list stood at its end, so it follows the new note there.
  await expect(page.getByText("Note 1000", { exact: true })).toBeInViewport();
});

test("a long list opens at its end where nothing moves", async ({ page }) => {
  await page.emulateMedia({ reducedMotion: "reduce" });
  await open(page, "LongList");
  const last = page.getByText("Note 999", { exact: true });
  await expect(last).toBeInViewport();
  const list = page.getByRole("list").locator("..");
  // What is left to scroll, 0 at the very end. Scroll positions can be fractions, so less than one
  // pixel is enough.
  expect(await list.evaluate((list) => list.scrollHeight - list.clientHeight - list.scrollTop)).toBeLessThan(1);
});

test("a reader finds the same text at the top after turning the phone", async ({ page }) => {
  const upright = page.viewportSize()!;
  // The same screen on its side. The test starts lying, turns upright and back again.
  const lying = { width: upright.height, height: upright.width };
  await page.setViewportSize(lying);
  await open(page, "LongList");
  await page.addStyleTag({ content: "[role=listitem] { font-size: 44px }" }); // rows higher than the view
  const scroller = page.getByRole("list").locator("..");
  /** The note at the top of the view, and how many hundredths of it are above. */
  const place = () =>
    scroller.evaluate((list) => {
      const { left, top } = list.getBoundingClientRect();
      const row = document.elementFromPoint(left + 50, top + 2)!.closest("[role=listitem]")!;
      const { y, height } = row.getBoundingClientRect();
      // A share and not pixels, since the row's height changes with the width of the view. A row
      // 400 high that begins 100 above the view gives 25 both before and after, if the same text
      // stays on top.
      return [row.getAttribute("aria-posinset"), Math.round(((top - y) / height) * 100)];
    });
  await page.getByRole("button", { name: "End" }).tap();
  // The second distance adds to the first, so the test looks at a place near the end and at one
  // further up.
  for (const way of [200, 1500]) {
    await scroller.evaluate((list, way) => list.scrollBy(0, -way), way);
    const before = await place();
    for (const size of [upright, lying]) {
      await page.setViewportSize(size);
      // Waits until the new width has arrived. Otherwise the old layout could still be measured
      // and would pass at once.
      await expect.poll(() => scroller.evaluate((list) => list.clientWidth)).toBe(size.width);
      await expect.poll(place).toEqual(before);
    }
  }
});

test("a grid keeps the same pictures at its top while others come in and its columns change", async ({ page }) => {
  await open(page, "Grids");
  const pictures = page.getByRole("list", { name: "Pictures", exact: true });
  const grid = pictures.locator("..");
  const pictureAtTop = () =>
    grid.evaluate((grid) => {
      const { left, top } = grid.getBoundingClientRect();
      return document.elementFromPoint(left + 60, top + 20)!.closest("[role=listitem]")?.textContent;
    });
  await grid.evaluate((grid) => grid.scrollTo(0, 40_000));
  // While no picture lies at that point there is no text to return, so this waits until the tiles
  // are there.
  await expect.poll(pictureAtTop).toBeDefined();
  // Each change happens twice, so the columns change once more from where the first change left
  // them.
  for (const change of ["Newer", "Columns", "Newer", "Columns"]) {
    const first = await pictureAtTop();
    await page.getByRole("button", { name: change }).tap();
    // How much of the picture that was first is now above the view, as a share of its height: 0 if
    // it begins at the edge, 0.5 if half of it is hidden, negative if it begins below. It is
    // looked up by its text, and the test fails if it is no longer in the document.
    const hidden = await grid.evaluate((grid, first) => {
      const tile = [...grid.querySelectorAll("[role=listitem]")].find(({ textContent }) => textContent === first)!;
      const { top, height } = tile.getBoundingClientRect();
      return (grid.getBoundingClientRect().top - top) / height;
    }, first);
    // Between these bounds some of the picture is still in view, and it begins at most a fifth of
    // its height below the edge.
    expect(hidden, change).toBeGreaterThan(-0.2);
    expect(hidden, change).toBeLessThan(1);
  }
  expect(await pictures.getByRole("listitem").count()).toBeLessThan(80);
});

test("a strip opens at what is chosen and scrolls without a jump, also from right to left", async ({ page }) => {
  await open(page, "Grids", "&dir=rtl");
  const styles = page.getByRole("list", { name: "Styles", exact: true });
  await expect(styles.getByText("Style 500")).toBeInViewport({ ratio: 1 });
  // The same measurement as in the long list, but sideways: each step scrolls by 90, and the item
  // in the middle has to move 90 to the left.
  const jump = await styles.locator("..").evaluate(async (strip) => {
    let worst = 0;
    for (let step = 0; step < 50; step++) {
      const item = document.elementFromPoint(200, 100)!.closest("[role=listitem]")!;
      const before = item.getBoundingClientRect().left;
      strip.scrollLeft += 90;
      await new Promise(requestAnimationFrame);
      await new Promise(requestAnimationFrame);
      worst = Math.max(worst, Math.abs(before - item.getBoundingClientRect().left - 90));
    }
    return worst;
  });
  expect(jump).toBeLessThan(1);
});

test("a list in a sheet shows its rows, be they a thousand or three", async ({ page }) => {
  await open(page, "Grids");
  const rows = page.getByRole("dialog").getByRole("listitem");
  await page.getByRole("button", { name: "All styles" }).tap();
  await expect(rows.getByText("Style 500")).toBeInViewport();
  // The sheet does not put all its rows into the document either.
  expect(await rows.count()).toBeLessThan(80);
  await rows.getByText("Style 502").tap();
  await page.getByRole("button", { name: "A few" }).tap();
  await expect(rows).toHaveCount(3);
  // The distance of the last row from the lower edge of the window. At 0 a sheet with three rows
  // leaves no gap beneath them.
  const lowest = () => rows.last().evaluate((row) => innerHeight - row.getBoundingClientRect().bottom);
  await expect.poll(lowest).toBe(0);
});

/**
 * Runs inside the page and so may use nothing from this module. It counts the files in the
 * origin's private storage and passes over empty ones, such as those whose content has not been
 * written yet.
 */
async function countKeptFiles(): Promise<number> {
  const caches = await (await navigator.storage.getDirectory()).getDirectoryHandle("caches");
  let count = 0;
  for await (const file of (await caches.getDirectoryHandle("gallery")).values()) {
    if (file.kind === "file" && (await file.getFile()).size > 0) count++;
  }
  return count;
}

for (const [shape, width, height] of [
  ["wide", 4000, 500],
  ["tall", 500, 4000],
] as const) {
  test(`a ${shape} picture is sharp where it covers its box, and whole in the viewer`, async ({ page }) => {
    // Any page will do for making the photo. The one with the pictures opens after the route is
    // set, as it would otherwise load the real file.
    await open(page, "Fields");
    const photo = await makeJpeg(page, width, height);
    await page.route("**/lighthouse*", (route) => route.fulfill({ body: photo, contentType: "image/jpeg" }));
    await open(page, "Pictures");
    const covering = page.locator("main img[style*=cover]");
    await expect(covering).toHaveCount(2);
    for (const picture of await covering.all()) {
      const pixels = await picture.evaluate((img: HTMLImageElement) => {
        // A covering picture is scaled by the larger of the two ratios. One of 4000 x 500 in a box
        // of 300 x 200 has a scale of 0.4, so each pixel of the layout shows 2.5 of the picture,
        // or 1.25 for each pixel of a screen with a ratio of 2.
        const scale = Math.max(img.clientWidth / img.naturalWidth, img.clientHeight / img.naturalHeight);
        return 1 / scale / devicePixelRatio;
      });
      expect(pixels).toBeGreaterThan(0.69); // of the picture for each of the screen
    }
    await page.getByRole("button", { name: "Open the picture" }).tap();
    const box = await page.getByRole("dialog").locator("img").boundingBox();
    // The viewer shows the whole picture, so neither side may exceed the screen.
    expect(box!.width).toBeLessThanOrEqual(390);
    expect(box!.height).toBeLessThanOrEqual(844);
  });
}

/**
 * Draws a black picture of the given size in the page. It comes back as base64, because results of
 * `evaluate` have to be serializable, and the part before the comma is cut off.
 */
async function makeJpeg(page: Page, width: number, height: number): Promise<Buffer> {
  const encoded = await page.evaluate(
    ([width, height]) => {
      const canvas = Object.assign(document.createElement("canvas"), { width, height });
      canvas.getContext("2d")!.fillRect(0, 0, width!, height!);
      return canvas.toDataURL("image/jpeg").split(",")[1]!;
    },
    [width, height],
  );
  return Buffer.from(encoded, "base64");
}

test("a picture is fetched once, and kept at the size at which it is shown", async ({ page }) => {
  await open(page, "Fields");
  const body = await makeJpeg(page, 2000, 1000);
  let requests = 0;
  await page.route("**/missing.png", (route) => {
    requests++;
    return route.fulfill({ body, contentType: "image/jpeg" });
  });
  const picture = page.getByRole("img", { name: "Missing" }).locator("img");
  // Each visit loads the page anew, so the second can draw on nothing but what was kept in
  // storage.
  for (const _visit of ["first", "second"]) {
    await open(page, "Pictures");
    // The file is 2000 wide, but the picture in use has 192 pixels, as many as its place on the
    // screen needs.
    await expect.poll(() => picture.evaluate((img: HTMLImageElement) => img.naturalWidth)).toBe(96 * 2);
    // The first visit must not end before the files are written, or the second would have to fetch
    // the picture again.
    await expect.poll(() => page.evaluate(countKeptFiles)).toBe(3); // this one, the lighthouse and the star
  }
  expect(requests).toBe(1);
});

test("a picture is cut out as the user chose, or not at all", async ({ page }) => {
  await open(page, "Pictures");
  const crop = page.getByRole("button", { name: "Crop" });
  const avatar = page.getByRole("img", { name: "Your avatar" });
  await crop.tap();
  await page.getByRole("button", { name: "Cancel" }).tap();
  await expect(page.getByRole("dialog")).toBeHidden();
  // Cancelling leaves no avatar behind.
  await expect(avatar).toBeHidden();

  await crop.tap();
  await page.getByRole("button", { name: "16:9" }).tap();
  await page.getByRole("slider", { name: "Zoom" }).fill("2");
  await page.getByRole("button", { name: "Done" }).tap();
  const sizes = () =>
    avatar.evaluate(({ naturalWidth, naturalHeight }: HTMLImageElement) => [naturalWidth, naturalHeight]);
  // At 16:9 the full width of 1200 allows a height of 675. Zoom 2 halves both to 600 x 337.5, and
  // the height is rounded to 338.
  await expect.poll(sizes).toEqual([600, 338]); // of 1200 x 900
});

test("fingers zoom a picture, and drag it away", async ({ page }) => {
  await open(page, "Pictures");
  const fingers = await Fingers.on(page);
  const viewer = page.getByRole("dialog", { name: "A lighthouse" });
  const width = async () => (await viewer.locator("img").boundingBox())!.width;
  await page.getByRole("button", { name: "Open the picture" }).tap();
  // Touches wait until the viewer has fully appeared.
  await expect(viewer).toHaveCSS("opacity", "1");
  await expect.poll(width).toBe(390);

  // The fingers start 50 apart and end 190 apart, 3.8 times as far.
  const apart = [
    [
      { x: 170, y: 400 },
      { x: 100, y: 400 },
    ],
    [
      { x: 220, y: 400 },
      { x: 290, y: 400 },
    ],
  ] as const;
  await fingers.move(apart, { stay: true });
  // Under the fingers the picture may grow beyond its limit. Once they lift, it goes back to 1.6
  // times its width, which is 624.
  expect(await width()).toBeGreaterThan(390 * 2);
  await fingers.touch("touchEnd");
  await expect.poll(width).toBeCloseTo(390 * 1.6, 0);
  await page.touchscreen.tap(200, 400);
  // Two quick taps bring the picture back to its first size.
  await page.touchscreen.tap(200, 400);
  await expect.poll(width).toBe(390);

  await fingers.move(
    [
      [
        { x: 200, y: 300 },
        { x: 200, y: 390 },
      ],
    ],
    { stay: true, pause: 30 },
  );
  // Dragged down by 90, the picture shrinks to less than 332 of its 390. Let go there it returns,
  // whereas the drag of 220 below closes the viewer.
  expect(await width()).toBeLessThan(390 * 0.85);
  await page.waitForTimeout(150); // the finger rests, so it flings nothing
  await fingers.touch("touchEnd");
  await expect.poll(width).toBe(390);
  await fingers.drag({ x: 200, y: 300 }, { x: 200, y: 520 });
  await expect(viewer).toBeHidden();
});

test("a lifted piece is dragged down to close its menu", async ({ page }) => {
  await open(page, "Sheets");
  const fingers = await Fingers.on(page);
  const menu = page.getByRole("button", { name: "Copy" });
  const piece = page.getByText("The lamp turns").first();
  // A piece can be lifted without touch as well, and Escape must give the focus back to it.
  await piece.press("Enter"); // by keyboard
  await expect(menu).toBeVisible();
  await page.keyboard.press("Escape");
  await expect(piece).toBeFocused();
  await page.waitForTimeout(300);
  await fingers.hold({ x: 200, y: 250 });
  await expect(menu).toBeVisible();
  await page.waitForTimeout(300); // the piece has come to its place
  await fingers.move(
    [
      [
        { x: 200, y: 200 },
        { x: 200, y: 250 },
      ],
    ],
    { stay: true },
  );
  // The finger rests before it lifts, so the short drag of 50 is judged by its length and not as a
  // fling. The menu stays, and the drag of 200 then closes it.
  await page.waitForTimeout(150);
  await fingers.touch("touchEnd");
  await expect(menu).toBeEnabled();
  await fingers.drag({ x: 200, y: 200 }, { x: 200, y: 400 });
  await expect(menu).toBeHidden();
  await expect(piece).toBeVisible();
});

test("a lifted piece is seen whole, however long it is", async ({ page }) => {
  await open(page, "Sheets");
  const piece = page.getByText("The lamp turns");
  // Makes the text twenty times as long and marks its end. The end must then be wholly in view,
  // although the piece has become so long.
  await piece.evaluate((element) => {
    element.innerHTML = `${element.textContent!.repeat(20)}<b>The end</b>`;
  });
  await piece.press("Enter");
  await expect(page.getByText("The end").last()).toBeInViewport({ ratio: 1 });
});

test("a text to select is wholly selected once its sheet has opened", async ({ page }) => {
  await open(page, "Sheets");
  await page.getByRole("button", { name: "Select text" }).tap();
  // The selection is made after the sheet has opened, hence the polling.
  await expect.poll(() => page.evaluate(() => String(getSelection()).length)).toBeGreaterThan(400);
});

test("new text comes in character by character", async ({ page }) => {
  await open(page, "Indicators");
  const output = page.locator("output");
  const length = async () => (await output.textContent())!.length;
  const before = await length();
  await page.getByRole("button", { name: "More" }).tap();
  // Read right after the tap: the text is going to double, but less than half of the addition may
  // be there yet. Later the length must be exactly twice the first.
  const during = await length();
  expect(during).toBeLessThan(before * 1.5);
  await expect.poll(length).toBe(before * 2);
});

test("an Enter that takes over a suggestion of the keyboard submits nothing", async ({ page }) => {
  await open(page, "Fields");
  const field = page.getByPlaceholder("Name").first();
  await field.fill("Ada");
  // Browsers mark a key that the input method handles with `isComposing` or with key code 229.
  // Either mark alone must be enough to hold back the submission.
  await field.dispatchEvent("keydown", { key: "Enter", isComposing: true });
  await field.dispatchEvent("keydown", { key: "Enter", keyCode: 229 });
  await expect(page.locator("output")).toBeEmpty();
  // A plain Enter does submit, so the empty output above was not due to a form that never reacts.
  await field.press("Enter");
  await expect(page.locator("output")).toHaveText("Ada");
});

test("an animation plays where no text may run as a script", async ({ page }) => {
  // Passes on the real responses and adds a policy that forbids turning text into code, as `eval`
  // does. It is set before the page opens, since the policy comes with the document.
  await page.route("/gallery/**", async (route) => {
    const response = await route.fetch();
    const headers = { ...response.headers(), "content-security-policy": "script-src 'self'" };
    await route.fulfill({ response, headers });
  });
  await open(page, "Pictures");
  const circle = page.getByRole("region", { name: "Animation" }).locator("path").first();
  const width = async () => (await circle.boundingBox())!.width;
  const before = await width();
  // The shape's width changes without any input, so the animation is running.
  await expect.poll(width).not.toBe(before);
});
