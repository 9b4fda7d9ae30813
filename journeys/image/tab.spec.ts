/*
 * Walks through the app's picture features as a user with a phone would: the news on the Image
 * tab, an example from the gallery, a start with image generation, and a photo sent to a bot. The
 * tests work the page through roles and names, while `running.service.control` sets what the
 * service offers, makes calls fail and keeps the requests it received. Failures, configurations
 * and the fake camera have to be in place before the page load that meets them. Later steps build
 * on the page that earlier ones left, so their order matters.
 */
import { ConfigScript } from "../../service/config/ConfigScript";
import { newFeaturesFor } from "../../service/gallery/galleryConfig";
import { Chat } from "../chat/Chat";
import { expect, test } from "../fixtures";
import { FakeCamera } from "../input/FakeCamera";
import { chooseAccount } from "../start/chooseAccount";

const gallery = "/image_tools/get_image_gallery";
const bots = "/recognize_image/explore_bots";
/**
 * An answer that arrives but carries an error code. Both tests that use it then find a "Retry"
 * button.
 */
const refusal = { body: { code: 1, msg: "Not now", data: {} } };

test("what is new is told once, and an example becomes the user's own", async ({ page, running }) => {
  const { control } = running.service;
  // Set before `goto`, so that the app finds the new feature when it first loads.
  control.of(ConfigScript).configurations = newFeaturesFor(running.url);
  control.failNext(gallery, refusal);
  await page.goto("/");
  await new Chat(page).signIn();
  const tab = page.getByRole("navigation").getByRole("button", { name: "Image" });
  await expect(tab).toHaveText("NEW");
  await tab.tap();
  const notice = page.getByRole("dialog", { name: "Pictures while you type" });
  await notice.getByRole("button", { name: "Continue" }).tap();
  await expect(page).toHaveURL(/\/real_time_generate_image/);
  await page.getByRole("button", { name: "Back" }).tap();
  await expect(tab).toHaveText("");

  await page.getByRole("button", { name: "Retry" }).tap();
  await page.getByRole("heading", { name: "Comic" }).scrollIntoViewIfNeeded();
  const row = page.getByRole("list", { name: "Comic" });
  const example = row.getByRole("button", { name: "a church in the mountains" });
  await row.scrollIntoViewIfNeeded();
  // The last button is looked up anew in each round, so a row that has grown meanwhile is followed
  // to its new end. The short timeout keeps a round in which the example is still out of view from
  // waiting long.
  await expect(async () => {
    await row.getByRole("button").last().scrollIntoViewIfNeeded();
    await expect(example).toBeInViewport({ timeout: 100 });
  }).toPass();
  await example.scrollIntoViewIfNeeded();
  // Measured before the picture opens. After closing, path and position must both be the same, so
  // the gallery has neither been left nor scrolled.
  const place = await example.boundingBox();
  await example.tap();
  const large = page.getByRole("dialog", { name: "a church in the mountains" });
  await large.getByRole("button", { name: "Close" }).tap();
  await expect(large).toHaveCount(0);
  expect([new URL(page.url()).pathname, await example.boundingBox()]).toEqual(["/home", place]);

  await example.tap();
  // Without this wait the key could be pressed before there is a dialog to close.
  await large.waitFor();
  await page.keyboard.press("Escape");
  await expect(large).toHaveCount(0);

  await example.tap();
  await large.waitFor();
  // Reloaded while the picture is open: the dialog has to come back by itself, as nothing taps the
  // example again.
  await page.reload();
  await large.getByRole("button", { name: "Generate Mine" }).tap();
  await expect(page.getByRole("textbox")).toHaveValue("a church in the mountains");
  await expect(page.getByRole("button", { name: "Comic", pressed: true })).toBeVisible();
  await page.getByRole("button", { name: "Back" }).tap();
  await expect(page.getByRole("heading", { name: "Comic" })).toBeAttached();
  await expect(notice).toHaveCount(0);
});

test("a visitor who wants pictures lands among them, and a tip points at the tool", async ({ page }) => {
  await page.goto("/");
  await chooseAccount(page, "ines@example.com");
  await page.getByRole("button", { name: "Start with Image Generation" }).tap();
  await expect(page).toHaveURL(/\/ai_image/);
  await page.getByRole("button", { name: "Back" }).tap();
  await expect(page.getByRole("list", { name: "Tools" })).toBeVisible();
  await expect(page.getByRole("button", { name: "Start with Image Generation" })).toHaveCount(0);
});

test("a photo goes to the bot that knows about it, with the question still open", async ({ page, running }) => {
  const { control } = running.service;
  const camera = await FakeCamera.install(page, ["A leaf"]);
  // Ten refusals, so that repeated calls by the app are refused too until "Retry" is there. The
  // reset comes before the tap, which then gets the list.
  control.failNext(bots, refusal, 10);
  const chat = new Chat(page);
  await page.goto("/");
  await chat.signIn();
  await page.goto("/open?widget=tessor://tool/image_ai");
  await page.getByRole("button", { name: "Retry" }).waitFor();
  control.reset();
  await page.getByRole("button", { name: "Retry" }).tap();
  const bot = page.getByRole("button", { name: "Which plant is this?" });
  // The fault lives in the page's `cameras` object, which every page load makes anew. Set before
  // the last `goto`, it would be lost.
  await camera.fail("NotAllowedError");
  await bot.tap();
  await page.getByRole("dialog", { name: "Camera" }).getByRole("button").tap();
  await camera.fail(undefined);
  await page.waitForTimeout(300); // sooner it would count as a second half of the first tap
  await bot.tap();
  await page.getByRole("button", { name: "Close" }).tap(); // which leads back to the list
  await bot.tap();
  await page.getByRole("button", { name: "Take a photo" }).tap();
  await page.getByRole("button", { name: "Use this photo" }).tap();
  await expect(page.getByRole("main").getByRole("img", { name: "Photo" }).first()).toBeVisible();
  await chat.send("Is it ill?");
  await expect(chat.messages.last()).toContainText("I see a plant. It is mostly white");
  await page.reload();
  await expect(chat.messages.last()).toContainText("I see a plant");
  // The reload showed the answer again without asking a second time.
  expect(control.requests.filter(({ path }) => path === "/custom_bot/chat")).toHaveLength(1);
});
