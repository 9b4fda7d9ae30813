import { expect, type Page } from "@playwright/test";
import { Fingers } from "./Fingers";
import { test } from "./fixtures";

// Any address of the sample pages opens them, as the host does it for the app's.
test.beforeEach(async ({ page, baseURL }) => {
  await page.route(/\/(home|kit\/.*)$/, async (route) => {
    await route.fulfill({ response: await route.fetch({ url: `${baseURL}stack/` }) });
  });
});

const title = (page: Page, name: string) => page.getByRole("heading", { name, exact: true });
const tap = (page: Page, name: string) => page.getByRole("button", { name, exact: true }).tap();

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
  await page.goForward();
  await expect(title(page, "Note 50")).toBeVisible();
});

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

  for (const address of ["/kit/note", "/kit/picker", "/kit/unknown"]) {
    await page.goto(address);
    await expect(title(page, "Home")).toBeVisible();
  }
  await page.goto("/kit/guarded");
  await expect(title(page, "Guarded")).toBeVisible();
});

test("a frame on a page lives on below others, and its own steps don't stand in the way back", async ({ page }) => {
  const body = "<a href='#more'>More</a> <input aria-label='Text'>";
  await page.route("**/frame.html", (route) => route.fulfill({ contentType: "text/html", body }));
  await page.goto("/home");
  await tap(page, "Frame");
  const frame = page.frameLocator("iframe");
  await frame.getByRole("textbox").fill("typed");
  await frame.getByRole("link").click();
  await tap(page, "Above");
  await expect(title(page, "List")).toBeVisible();
  await tap(page, "Back");
  await expect(frame.getByRole("textbox")).toHaveValue("typed");
  await tap(page, "Back");
  await expect(title(page, "Home")).toBeVisible();
});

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
  await expect(page.getByText("Saved", { exact: true })).toBeVisible(); // it stayed, once
  await page.goBack();
  await expect(title(page, "Home")).toBeVisible();
});

test("pages move by transform and opacity alone, from the end of the line, and not at all with reduced motion", async ({
  page,
}) => {
  /** Opens the list and answers what moves, and where the page stands shortly after. */
  const open = () =>
    page.evaluate(async () => {
      [...document.querySelectorAll("button")].find((button) => button.textContent === "List")?.click();
      for (let frame = 0; frame < 4; frame++) await new Promise(requestAnimationFrame);
      const moving = document.getAnimations() as CSSTransition[];
      const layer = [...document.querySelectorAll("h1")].at(-1)!.closest("[data-motion]")!;
      return {
        moving: [...new Set(moving.map((each) => each.transitionProperty))],
        x: layer.getBoundingClientRect().x,
      };
    });
  await page.goto("/home");
  const leftToRight = await open();
  expect(leftToRight.moving).toEqual(["transform"]);
  expect(leftToRight.x).toBeGreaterThan(0);

  await page.goto("/home");
  await page.evaluate(() => {
    document.documentElement.dir = "rtl";
  });
  expect((await open()).x).toBeLessThan(0);

  await page.emulateMedia({ reducedMotion: "reduce" });
  await page.goto("/home");
  expect((await open()).x).toBe(0);
});

test("a finger drags a sheet away, but not while its content scrolls", async ({ page }) => {
  await page.goto("/home");
  const fingers = await Fingers.on(page);
  const sheet = page.getByRole("dialog", { name: "Sheet" });
  await tap(page, "Sheet");
  await expect(page.getByText("Line 1", { exact: true })).toBeInViewport();

  await fingers.drag({ x: 200, y: 600 }, { x: 200, y: 300 }); // scrolls the lines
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
  await page.waitForTimeout(150);
  await fingers.touch("touchEnd"); // let go slowly after a tenth of its height
  await expect.poll(async () => (await sheet.boundingBox())?.y).toBe(0);

  await fingers.drag({ x: 200, y: 100 }, { x: 200, y: 500 });
  await expect(sheet).toBeHidden();
  await expect(page.getByText("Result: undefined")).toBeVisible();
});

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
  await expect(menu).toBeInViewport({ ratio: 1 });
  await tap(page, "Adjust");
  await expect(page.getByRole("button", { name: "Shorter" })).toBeInViewport({ ratio: 1 });
  await tap(page, "Shorter");
  await expect(menu).toHaveCount(0);

  const fingers = await Fingers.on(page);
  const answer = (await page.getByText("Hold this answer").boundingBox())!;
  await fingers.hold({ x: answer.x + 20, y: answer.y + 20 });
  await expect(page.getByText("Hold this answer")).toHaveCount(2);
  await tap(page, "Edit");
  await expect(title(page, "List")).toBeVisible();
  await expect(menu).toHaveCount(0);
});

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
  await fingers.drag(point, { x: point.x, y: point.y - 80 });
  await expect(page.locator("[data-pressed]")).toHaveCount(0);
  await fingers.drag({ x: point.x, y: point.y - 80 }, point);

  const middle = async (name: string) => {
    const box = (await page.getByRole("button", { name, exact: true }).boundingBox())!;
    return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
  };
  const [alone, left, right] = [await middle("alone"), await middle("left"), await middle("right")];
  await page.touchscreen.tap(alone.x - 20, alone.y + 18);
  await page.touchscreen.tap(alone.x - 30, alone.y); // too far
  await page.touchscreen.tap(left.x + 7, left.y); // nearer to its neighbour's area than to its own edge
  await page.touchscreen.tap(right.x, right.y - 18);
  await expect(taps).toHaveText("Taps: h alone left right");
});

test("a long press is no tap, and belongs to the innermost element that waits for it", async ({ page }) => {
  await page.goto("/kit/touch");
  const fingers = await Fingers.on(page);
  const button = page.getByRole("button", { name: "hold" });
  const { x, y } = (await button.boundingBox())!;
  await fingers.hold({ x: x + 50, y: y + 20 });
  await button.dispatchEvent("click", { detail: 1 }); // as some phones do
  await expect(page.getByText("Taps:")).toHaveText("Taps: held");
});

test("a browser that can't keep pages apart gets a plain sentence", async ({ page }) => {
  await page.addInitScript(() => Reflect.deleteProperty(window, "navigation"));
  await page.goto("/home");
  await expect(page.getByText("Please update your browser")).toBeVisible();
});

test("colours follow the theme, and a part of a page can stay light", async ({ page }) => {
  const color = (name: string) =>
    page.getByText(name, { exact: true }).evaluate((text) => getComputedStyle(text).color);
  await page.emulateMedia({ colorScheme: "dark" });
  await page.goto("/home");
  expect(await color("Home")).toBe("rgb(246, 247, 249)");
  expect(await color("Always light")).toBe("rgb(32, 38, 46)");
  await page.emulateMedia({ colorScheme: "light" });
  expect(await color("Home")).toBe("rgb(32, 38, 46)");
});
