import { readFileSync } from "node:fs";
import { createRequire } from "node:module";
import { expect, type Page } from "@playwright/test";
import { Fingers } from "./Fingers";
import { test } from "./fixtures";

const axe = readFileSync(createRequire(import.meta.url).resolve("axe-core/axe.min.js"), "utf8");
const open = (page: Page, group: string, more = "") => page.goto(`/gallery/?show=${group}${more}`);

/** Each group of pieces, and what its buttons open. */
const views = {
  Buttons: [],
  Fields: [],
  Indicators: [],
  Lists: [],
  LongList: [],
  Overlays: ["Confirm", "Message", "Menu", "Toasts"],
  Pictures: ["Open the picture"],
  Popovers: ["Actions", "What is this?", "Tell"],
  Shapes: [],
  Sheets: ["Sheet", "Select text"],
  Theme: [],
};
for (const [group, buttons] of Object.entries(views)) {
  test(`${group}: nothing that keeps a screen reader out`, async ({ page }) => {
    for (const button of ["", ...buttons]) {
      await open(page, group);
      await page.locator("main").waitFor();
      if (button) await page.getByRole("button", { name: button, exact: true }).tap();
      await page.waitForTimeout(300); // all has come to its place
      expect(await findObstacles(page), button).toEqual([]);
    }
  });
}

async function findObstacles(page: Page): Promise<string[]> {
  await page.evaluate(axe);
  return page.evaluate(async () => {
    const { violations } = await (window as unknown as { axe: typeof import("axe-core") }).axe.run({
      rules: { "color-contrast": { enabled: false } },
    });
    return violations
      .filter(({ impact }) => impact === "serious" || impact === "critical")
      .map(({ id, nodes }) => `${id}: ${nodes.map(({ html }) => html).join(" ")}`);
  });
}

test("a list refreshes when a finger pulls it down far enough", async ({ page }) => {
  await open(page, "Lists");
  const fingers = await Fingers.on(page);
  await fingers.drag({ x: 200, y: 200 }, { x: 200, y: 260 });
  await fingers.drag({ x: 200, y: 400 }, { x: 200, y: 200 }); // scrolls
  await fingers.drag({ x: 200, y: 200 }, { x: 200, y: 600 }); // scrolls back
  await expect(page.getByText("New chat")).toBeHidden();
  await fingers.drag({ x: 200, y: 200 }, { x: 200, y: 400 });
  await expect(page.getByText("New chat")).toBeInViewport();
});

test("a list loads more at its end until there is no more", async ({ page }) => {
  await open(page, "Lists");
  const scroller = page.getByRole("list").locator("..");
  const toEnd = () => scroller.evaluate((list) => list.scrollTo(0, list.scrollHeight));
  await toEnd();
  await page.getByText("Network error").tap();
  await expect(async () => {
    await toEnd();
    await expect(page.getByText("Chat 45", { exact: true })).toBeInViewport({ timeout: 100 });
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
  await fingers.drag({ x: 300, y: 160 }, { x: 180, y: 165 });
  await expect(action).toBeInViewport({ ratio: 1 });
  await page.touchscreen.tap(150, 160); // closes the row, no more
  await expect(action).not.toBeInViewport();
  await expect(page.getByRole("heading", { name: "Chats" })).toBeVisible();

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
      await new Promise(requestAnimationFrame);
      await new Promise(requestAnimationFrame);
      worst = Math.max(worst, Math.abs(row.getBoundingClientRect().top - before - 100));
    }
    return worst;
  });
  expect(jump).toBeLessThan(1);

  const note = page.getByText("Note 500", { exact: true });
  await page.getByRole("button", { name: "Note 500" }).tap();
  const place = () => note.last().boundingBox();
  const before = await place();
  await page.getByRole("button", { name: "Older" }).tap();
  expect(await place()).toEqual(before);
  await page.getByRole("button", { name: "End" }).tap();
  await expect(page.getByText("Note 999", { exact: true })).toBeInViewport();
  expect(await page.getByRole("listitem").count()).toBeLessThan(40);
  await page.getByRole("button", { name: "Newer" }).tap();
  await expect(page.getByText("Note 1000", { exact: true })).toBeInViewport();
});

test("a reader finds the same text at the top after turning the phone", async ({ page }) => {
  const upright = page.viewportSize()!;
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
      return [row.getAttribute("aria-posinset"), Math.round(((top - y) / height) * 100)];
    });
  await page.getByRole("button", { name: "End" }).tap();
  for (const way of [200, 1500]) {
    await scroller.evaluate((list, way) => list.scrollBy(0, -way), way);
    const before = await place();
    for (const size of [upright, lying]) {
      await page.setViewportSize(size);
      await expect.poll(() => scroller.evaluate((list) => list.clientWidth)).toBe(size.width);
      await expect.poll(place).toEqual(before);
    }
  }
});

async function countKeptFiles(): Promise<number> {
  const caches = await (await navigator.storage.getDirectory()).getDirectoryHandle("caches");
  let count = 0;
  for await (const file of (await caches.getDirectoryHandle("gallery")).values()) {
    if (file.kind === "file" && (await file.getFile()).size > 0) count++;
  }
  return count;
}

test("a picture is fetched once, and kept at the size at which it is shown", async ({ page }) => {
  await open(page, "Fields");
  const large = await page.evaluate(async () => {
    const canvas = Object.assign(document.createElement("canvas"), { width: 2000, height: 1000 });
    canvas.getContext("2d")!.fillRect(0, 0, 2000, 1000);
    return canvas.toDataURL("image/jpeg").split(",")[1]!;
  });
  let requests = 0;
  await page.route("**/missing.png", (route) => {
    requests++;
    return route.fulfill({ body: Buffer.from(large, "base64"), contentType: "image/jpeg" });
  });
  const picture = page.getByRole("img", { name: "Missing" }).locator("img");
  for (const _visit of ["first", "second"]) {
    await open(page, "Pictures");
    await expect.poll(() => picture.evaluate((img: HTMLImageElement) => img.naturalWidth)).toBe(96 * 2);
    await expect.poll(() => page.evaluate(countKeptFiles)).toBe(3); // this one, the lighthouse and the star
  }
  expect(requests).toBe(1);
});

test("fingers zoom a picture, and drag it away", async ({ page }) => {
  await open(page, "Pictures");
  const fingers = await Fingers.on(page);
  const viewer = page.getByRole("dialog", { name: "A lighthouse" });
  const width = async () => (await viewer.locator("img").boundingBox())!.width;
  await page.getByRole("button", { name: "Open the picture" }).tap();
  await expect(viewer).toHaveCSS("opacity", "1");
  await expect.poll(width).toBe(390);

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
  expect(await width()).toBeGreaterThan(390 * 2);
  await fingers.touch("touchEnd");
  await expect.poll(width).toBeCloseTo(390 * 1.6, 0);
  await page.touchscreen.tap(200, 400);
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
  await page.waitForTimeout(150);
  await fingers.touch("touchEnd");
  await expect(menu).toBeEnabled();
  await fingers.drag({ x: 200, y: 200 }, { x: 200, y: 350 });
  await expect(menu).toBeHidden();
  await expect(page.getByText("The lamp turns").first()).toBeVisible(); // the piece itself
});

test("a text to select is wholly selected once its sheet has opened", async ({ page }) => {
  await open(page, "Sheets");
  await page.getByRole("button", { name: "Select text" }).tap();
  await expect.poll(() => page.evaluate(() => String(getSelection()).length)).toBeGreaterThan(400);
});

test("new text comes in character by character", async ({ page }) => {
  await open(page, "Indicators");
  const output = page.locator("output");
  const length = async () => (await output.textContent())!.length;
  const before = await length();
  await page.getByRole("button", { name: "More" }).tap();
  const during = await length();
  expect(during).toBeLessThan(before * 1.5);
  await expect.poll(length).toBe(before * 2);
});

test("an Enter that takes over a suggestion of the keyboard submits nothing", async ({ page }) => {
  await open(page, "Fields");
  const field = page.getByPlaceholder("Name").first();
  await field.fill("Ada");
  await field.dispatchEvent("keydown", { key: "Enter", isComposing: true });
  await expect(page.locator("output")).toBeEmpty();
  await field.press("Enter");
  await expect(page.locator("output")).toHaveText("Ada");
});

test("an animation plays where no text may run as a script", async ({ page }) => {
  await page.route("/gallery/**", async (route) => {
    const response = await route.fetch();
    const headers = { ...response.headers(), "content-security-policy": "script-src 'self'" };
    await route.fulfill({ response, headers });
  });
  await open(page, "Pictures");
  const circle = page.getByRole("region", { name: "Animation" }).locator("path").first();
  const width = async () => (await circle.boundingBox())!.width;
  const before = await width();
  await expect.poll(width).not.toBe(before);
});
