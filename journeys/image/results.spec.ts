/*
 * Follows finished runs through the history of pictures: opening them, enlarging and saving them,
 * trying again and deleting. Some tests generate a picture first, others put past runs into the
 * account with `addRuns`, which has to happen before the history is opened. Requests for the large
 * pictures are held or spoiled in the browser by `page.route`, while refusals of the service come
 * from `control`. Elements that are out of sight stay in the page as `inert`, so the locators
 * often leave those out.
 */
import type { Page } from "@playwright/test";
import { RunScript } from "../../service/images/RunScript";
import { Chat } from "../chat/Chat";
import { expect, test } from "../fixtures";

const hour = 3_600_000;

/** In the list that is in front. */
const tiles = (page: Page, name: string) =>
  page.locator("section > div:not([inert])").getByRole("button", { name, exact: true });

test("pictures are turned, saved without a network, and found again with how they were made", async ({
  page,
  context,
  running,
}) => {
  const { control } = running.service;
  await page.goto("/");
  await new Chat(page).signIn();
  await page.goto("/ai_image");
  await page.getByRole("textbox").fill("two red boats");
  await page.getByRole("button", { name: "Count: 1" }).tap();
  await page.getByRole("radio", { name: "2" }).tap();
  // Two seconds are enough to see the run as "Generating..." in the history before its pictures
  // replace that tile.
  control.of(RunScript).next.push({ seconds: 2 });
  await page.getByRole("button", { name: "Generate" }).tap();
  await page.getByRole("button", { name: "History" }).tap();
  await expect(tiles(page, "Generating..., two red boats")).toBeVisible();
  // Opens the second of the two pictures, so that the step to the left further down has somewhere
  // to go.
  await tiles(page, "Image, two red boats").nth(1).tap();

  await expect(page.getByRole("textbox")).toHaveValue("two red boats");
  await expect(page.getByRole("button", { name: "Count: 2" })).toBeVisible();
  const result = page.getByRole("region", { name: "Result" });
  // Puts the focus into the text on purpose; otherwise the last check of this test would hold
  // without the app doing anything.
  await page.getByRole("textbox").focus();
  await result.locator("div:not([inert]) > div > button").tap();
  const viewer = page.getByRole("dialog", { name: "Result" });
  // The picture must be loaded before the network goes, since the download has to come from what
  // is already here.
  await expect(viewer.locator("div:not([inert]) img[data-loaded]").first()).toBeVisible();
  await context.setOffline(true);
  const saving = page.waitForEvent("download");
  await viewer.getByRole("button", { name: "Save" }).tap();
  expect((await saving).suggestedFilename()).toMatch(/\.jpg$/);
  // Turns from the second picture to the first. After closing, the first child of the result must
  // be the one that isn't inert.
  await viewer.getByRole("region").press("ArrowLeft");
  await viewer.getByRole("button", { name: "Back" }).tap();
  await context.setOffline(false);
  await expect(result.locator("> div").first()).not.toHaveAttribute("inert"); // the one that was seen last
  await expect(page.getByRole("textbox")).not.toBeFocused(); // or the keyboard would cover it
});

test("a run that fails under the user's eyes leads to the reason, and to another try", async ({ page, running }) => {
  await page.goto("/");
  await new Chat(page).signIn();
  await page.goto("/ai_image");
  await page.getByRole("textbox").fill("a cat");
  // Only this run is scripted to fail. The retry finds no script in the queue and is expected to
  // succeed.
  running.service.control.of(RunScript).next.push({ seconds: 3, resultCode: 30502 });
  await page.getByRole("button", { name: "Generate" }).tap();
  await page.getByRole("button", { name: "History" }).tap();
  await tiles(page, "Generation failed, a cat").tap();
  await page.getByRole("button", { name: "Retry" }).tap();
  await expect(page.getByRole("region", { name: "Result" }).locator("img[data-loaded]")).toBeVisible();
});

test("a picture is saved while the one before it is still on its way", async ({ page, running }) => {
  await page.goto("/");
  await new Chat(page).signIn();
  // One run of two pictures: the first will never load, the second will.
  running.service.control.addRuns("mira@example.com", [{ at: Date.now() - hour, words: "a cat", count: 2 }]);
  // A handler that neither continues nor fulfills a request leaves it open, so the first picture
  // stays on its way for the rest of the test.
  await page.route("**/large/1.jpg", () => {}); // never comes
  await page.goto("/ai_image_history");
  await tiles(page, "Image, a cat").first().tap();
  await page.getByRole("region", { name: "Result" }).locator("div:not([inert]) > div > button").tap();
  const viewer = page.getByRole("dialog", { name: "Result" });
  // This save can't finish, and it must not hold up the one that follows.
  await viewer.getByRole("button", { name: "Save" }).tap();
  await viewer.getByRole("region").press("ArrowRight");
  await expect(viewer.getByRole("region").locator("> div").nth(1)).not.toHaveAttribute("inert");
  // The first picture never arrives, so the download that is awaited here can only be the second
  // one.
  const saving = page.waitForEvent("download");
  await viewer.getByRole("button", { name: "Save" }).tap();
  await saving;
});

test("a picture that has arrived broken comes whole with the next try", async ({ page, running }) => {
  await page.goto("/");
  await new Chat(page).signIn();
  running.service.control.addRuns("mira@example.com", [{ at: Date.now() - hour, words: "a cat" }]);
  // Claims to be a JPEG but isn't one, so loading succeeds and decoding fails. With `times: 1` the
  // next request goes through to the real picture.
  await page.route("**/large/1.jpg", (route) => route.fulfill({ contentType: "image/jpeg", body: "?" }), { times: 1 });
  await page.goto("/ai_image_history");
  await tiles(page, "Image, a cat").tap();
  await page.getByRole("button", { name: "Retry" }).tap();
  await expect(page.getByRole("region", { name: "Result" }).locator("img[data-loaded]")).toBeVisible();
});

test("a result is deleted everywhere at once, or comes back", async ({ page, running }) => {
  const { control } = running.service;
  await page.goto("/");
  await new Chat(page).signIn();
  const [now, words] = [Date.now(), ["a cat", "a dog", "a film"]];
  // The three runs are 0, 30 and 60 hours old, and the failed one lies between the last two at 40.
  // Each of the three has two pictures, which the counts below rely on.
  control.addRuns("mira@example.com", [
    ...words.map((each, index) => ({ at: now - index * 30 * hour, words: each, count: 2 })),
    { at: now - 40 * hour, words: "no", resultCode: 30100, reason: "This can't be drawn" },
  ]);
  await page.goto("/ai_image_history");
  await expect(tiles(page, "Generation failed, no")).toBeVisible();
  // Goes the whole way from the tile's menu to the confirmed question. It takes the first tile of
  // the name, although the run behind it has two. It returns after the tap without waiting for the
  // service, so the caller can look at the list in between.
  const remove = async (name: string) => {
    await tiles(page, name).first().click({ button: "right" });
    await page.getByRole("dialog", { name: "Menu" }).getByRole("button", { name: "Delete" }).tap();
    const question = page.getByRole("dialog", { name: "Are you sure to delete?" });
    await expect(question.getByRole("img", { name: "Image" })).toHaveCount(2); // the other one goes, too
    await question.getByRole("button", { name: "Delete" }).tap();
  };
  // The refusal comes after a second. Until then the tiles must already be gone, and afterwards
  // both must be back, so the order of the next three checks matters.
  control.failNext("/image_tools/delete_item", { body: { code: 500, msg: "Not now" }, latency: 1000 });
  await remove("Image, a cat");
  await expect(tiles(page, "Image, a cat")).toHaveCount(0);
  await expect(page.getByText("Not now")).toBeVisible();
  await expect(tiles(page, "Image, a cat")).toHaveCount(2);

  await remove("Image, a dog");
  await expect(tiles(page, "Image, a dog")).toHaveCount(0);
  // The other tab has a list of its own, and `tiles` looks only at the one in front. The deletion
  // must hold there, too, while the run that came back is complete.
  await page.getByRole("tab", { name: "Image" }).tap();
  await expect(tiles(page, "Image, a cat")).toHaveCount(2);
  await expect(tiles(page, "Image, a dog")).toHaveCount(0);
});

test("a video of a kind that this version doesn't know can be watched, also after a reload", async ({
  page,
  running,
}) => {
  await page.goto("/");
  await new Chat(page).signIn();
  // The run has a type that the app has no page for and nothing about how it was made, so the film
  // has to be shown without either.
  const run = { at: Date.now() - hour, words: "a cat", taskType: "lip_sync", isFilm: true, createInfo: {} };
  running.service.control.addRuns("mira@example.com", [run]);
  await page.goto("/ai_image_history");
  await tiles(page, "Video").tap();
  await expect(page.getByRole("button", { name: "Play" })).toBeVisible();
  // After the reload nothing is left in memory from the history, so the page must find the film
  // again by itself.
  await page.reload();
  await expect(page.getByRole("button", { name: "Play" })).toBeVisible();
});
