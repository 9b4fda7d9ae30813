/*
 * Takes the three ways to make pictures through their whole course: the page for generating and
 * changing them, the one that draws while the user types, and the picture bot. `RunScript` queues
 * how long the next runs take and how they end, and `failNext` delays or spoils single requests.
 * The tests reload or leave while a run is going, and then use `asked` to count what the service
 * was really asked for. That count shows whether work was taken up again or started twice.
 */
import { readFileSync } from "node:fs";
import type { Page } from "@playwright/test";
import { RunScript } from "../../service/images/RunScript";
import type { RunningService } from "../../service/startService";
import { Chat } from "../chat/Chat";
import { expect, test } from "../fixtures";
import { chooseAccount } from "../start/chooseAccount";
import { signOut } from "../start/signOut";

/**
 * The path is relative, so the tests have to be started from the folder that contains `assets`.
 */
const photo = { name: "lake.jpg", mimeType: "image/jpeg", buffer: readFileSync("assets/media/imageStyles/auto.jpg") };

/**
 * Starts to wait for the file chooser before the tap that opens it, since an event that came
 * earlier would be lost.
 */
async function choosePhoto(page: Page, button: string, file = photo): Promise<void> {
  const choosing = page.waitForEvent("filechooser");
  await page.getByRole("button", { name: button }).tap();
  await (await choosing).setFiles(file);
}

/**
 * Gives the bodies of the requests for exactly this path, in the order in which they came. It
 * reads the list at each call, so a result taken earlier doesn't grow.
 */
const asked = ({ control }: RunningService, path: string) =>
  control.requests.filter((request) => request.path === path).map(({ body }) => body);

/** Of a photo that was changed. */
const resultOf = (page: Page) => page.getByRole("button", { name: "Hold to see the original photo" });

test("what was begun goes on while the app is closed, and ends with the account", async ({ page, running }) => {
  const { service } = running;
  await page.goto("/");
  await new Chat(page).signIn();
  await page.goto("/ai_image");
  // The first 100 bytes keep the name and type of a JPEG but are no whole picture, so the refusal
  // has to come from the content.
  await choosePhoto(page, "Upload reference image", { ...photo, buffer: photo.buffer.subarray(0, 100) });
  await expect(page.getByText("This file isn't a picture")).toBeVisible();
  await choosePhoto(page, "Upload reference image");
  await page.getByRole("textbox").fill("a white horse");
  await expect(page.getByText("lake.jpg")).toBeVisible();
  // Queues both runs of this test: 4 seconds for the first, and 60 for the second, which must
  // still be going when the account changes. The estimates "4s" and "1m" below show which one is
  // running.
  service.control.of(RunScript).next.push({ seconds: 4 }, { seconds: 60 });
  // The double click must start a single run; `others` further down would hold a second one.
  await page.getByRole("button", { name: "Generate" }).dblclick();
  await expect(page.getByText("Estimated time: 4s")).toBeVisible();
  await page.goto("/home");
  await page.getByRole("button", { name: "Profile" }).waitFor();

  // The late answer keeps the page loading long enough for the status to be seen.
  service.control.failNext("/image_tools/get_history_list", { latency: 1500 });
  await page.goto("/ai_image");
  await expect(page.getByRole("main").getByRole("status", { name: "Loading" })).toBeAttached();
  await expect(resultOf(page)).toBeVisible();
  await expect(page.getByRole("textbox")).toHaveValue("a white horse");
  await expect(page.getByText("lake.jpg")).toBeVisible();
  for (const [width, height] of [
    [844, 390],
    [390, 400], // a keyboard is open
  ] as const) {
    // With the focus in the text and little height, the result must still get more than half of
    // what remains after 44 pixels: over 173 of 390, and over 178 of 400.
    await page.getByRole("textbox").focus();
    await page.setViewportSize({ width, height });
    const heightOf = async () => (await resultOf(page).boundingBox())!.height;
    await expect.poll(heightOf).toBeGreaterThan((height - 44) / 2);
  }
  await page.setViewportSize({ width: 390, height: 844 });
  const [run, ...others] = asked(service, "/image_tools/text_to_image");
  expect([run?.prompt, others]).toEqual(["a white horse", []]);

  await page.getByRole("button", { name: "Generate" }).tap();
  await expect(page.getByText("Estimated time: 1m")).toBeVisible();
  await expect(page.getByRole("textbox")).not.toBeFocused(); // or the keyboard would cover the result
  const [first, second] = asked(service, "/image_tools/text_to_image");
  // The second run names the same photo as the first, and an address for uploading was requested
  // once. The photo was therefore not sent again.
  expect([second?.origin_url, asked(service, "/file_object/pre_sign_by_module").length]).toEqual([
    first?.origin_url,
    1,
  ]);
  await page.getByRole("button", { name: "Back" }).tap();
  await signOut(page);
  // The same person would go on with it.
  await chooseAccount(page, "noor@example.com");
  const questions = () => asked(service, "/image_tools/loop_result").length;
  // Counted after the change of account, so that questions asked for the former user don't matter.
  // Both pages of pictures are then opened, and neither may ask about the run.
  const before = questions();
  await page.goto("/ai_image_history");
  await expect(page.getByText("No history yet").first()).toBeVisible();
  await page.goto("/ai_image");
  await expect(page.getByRole("textbox")).toHaveValue("");
  await page.waitForTimeout(2500); // a page that still followed the run would have asked by now
  expect(questions()).toBe(before);
});

test("a photo is changed as soon as it is chosen, and leads back to the choice", async ({ page, running }) => {
  const { service } = running;
  await page.goto("/");
  await new Chat(page).signIn();
  await page.getByRole("navigation").getByRole("button", { name: "Explore" }).tap();
  const tools = page.getByRole("region", { name: "Tools" });
  await tools.getByRole("button").first().press("ArrowRight");
  // The quotient is 0 on the first page of tools and 1 on the second, with fractions while it is
  // still moving.
  await expect.poll(() => tools.evaluate((pages) => pages.scrollLeft / pages.clientWidth)).toBe(1); // it has turned
  service.control.of(RunScript).next.push({ seconds: 1 });
  let choices = 0;
  // Counts from before the double click, because `waitForEvent` reports only the first chooser and
  // wouldn't reveal another.
  page.on("filechooser", () => {
    choices += 1;
  });
  const choosing = page.waitForEvent("filechooser");
  await page.getByRole("button", { name: "Photo to lines" }).dblclick();
  await (await choosing).setFiles(photo);
  await expect(resultOf(page)).toBeVisible();
  expect(choices).toBe(1);
  await page.reload();
  await expect(resultOf(page)).toBeVisible();
  await page.getByRole("button", { name: "Back" }).tap();

  // Adds 2 ** 24 zero bytes, about 16.8 million, which is beyond 10 MB. The photo's own bytes stay
  // in front, so the file still begins like a picture and the size is what gets it refused.
  await choosePhoto(page, "Original image", { ...photo, buffer: Buffer.concat([photo.buffer, Buffer.alloc(2 ** 24)]) });
  await expect(page.getByText("Maximum file size: 10 MB")).toBeVisible();
  // Still the one run of the first photo: neither the reload nor the refused file has started
  // another.
  expect(asked(service, "/image_tools/workflow")).toHaveLength(1);
});

test("a picture follows the words, whatever the order of the answers, and is saved in HD", async ({
  page,
  running,
}) => {
  const { control } = running.service;
  await page.goto("/");
  await new Chat(page).signIn();
  // The styles can't be loaded at first, so the list has to offer "Retry" and fill itself after
  // that.
  control.failNext("/image_tools/get_realtime_image_config", { body: { code: 1, msg: "Not now", data: {} } });
  await page.goto("/real_time_generate_image");
  await page.getByRole("button", { name: "Style" }).tap();
  await page.getByRole("button", { name: "Retry" }).tap();
  await page.getByRole("button", { name: "Realistic" }).waitFor();
  // The answer to the first words takes 3 seconds, and the one to the next words overtakes it.
  control.failNext("/image_tools/realtime_image", { latency: 3000 });
  const words = page.getByRole("textbox");
  await words.fill("a red boat");
  // The first request must be out before the words change, or there might be no late answer to
  // ignore.
  await expect.poll(() => asked(running.service, "/image_tools/realtime_image").length).toBe(1);
  await words.fill("a red boat at night");
  const picture = page.getByRole("main").locator("img[src^='blob:']").last();
  await expect(picture).toBeVisible();
  const shown = await picture.getAttribute("src");
  await page.waitForTimeout(3500); // the first answer is here by now
  expect(await picture.getAttribute("src")).toBe(shown);
  await picture.tap();
  // A list in `toHaveText` demands exactly these buttons in this order.
  await expect(page.getByRole("dialog").getByRole("button")).toHaveText(["Share", "Report"]);
  await page.keyboard.press("Escape");

  control.failNext("/image_tools/realtime_image", { body: { code: 1, msg: "Not now", data: {} } });
  await words.fill("a red boat in the snow");
  await page.getByRole("button", { name: "Retry" }).waitFor();
  await page.reload();
  // Read after the reload, since a blob address lives only as long as the page that made it. An
  // earlier value would differ in any case and prove nothing about "Retry".
  const former = await picture.getAttribute("src");
  await page.getByRole("button", { name: "Retry" }).tap();
  await expect(picture).not.toHaveAttribute("src", former!);

  control.of(RunScript).next.push({ seconds: 3 });
  await page.getByRole("button", { name: "HD" }).tap();
  // The service must know of the run before the reload, or there would be nothing to take up
  // again.
  await expect.poll(() => asked(running.service, "/image_tools/workflow").length).toBe(1);
  // The wait starts before the reload, because the page may save the picture by itself as soon as
  // the run ends.
  const saving = page.waitForEvent("download");
  await page.reload();
  expect((await saving).suggestedFilename()).toMatch(/\.jpg$/);
  await page.reload();
  const savingAgain = page.waitForEvent("download");
  await page.getByRole("button", { name: "HD" }).tap();
  await savingAgain;
  // Both downloads came from one run: `toMatchObject` also compares the length of the list, so a
  // second request would fail here.
  expect(asked(running.service, "/image_tools/workflow")).toMatchObject([{ template: "sd_upscale" }]);

  await words.focus();
  await page.getByRole("button", { name: "Style" }).tap();
  await expect(words).not.toBeFocused(); // beside the keyboard there is no room for the styles
});

test("the picture bot's pictures are there once, also on a second device", async ({ page, running, browser }) => {
  const { control } = running.service;
  const chat = new Chat(page);
  await page.goto("/");
  await chat.signIn();
  await page.goto("/?botUid=artist");
  await page.getByText("What would you like to see?").waitFor();
  // The first script serves the boats, the second "something bad" further down. They are used up
  // in this order, so a question sent in between would take the wrong one.
  control.of(RunScript).next.push({ seconds: 3 }, { seconds: 1, resultCode: 30100, reason: "This can't be drawn" });
  // Three questions about the run's state are refused for now, and the pictures must come
  // nevertheless.
  control.failNext("/artist_bot/loop_task_status", { body: { code: 30502, msg: "Not now" } }, 3);
  await chat.send("three red boats");
  await expect(chat.messages.filter({ hasText: "three red boats" })).toBeVisible();
  // The page is left while the run is going, so the pictures have to find their way into the
  // reloaded chat.
  await page.reload();
  const pictures = chat.messages.last().locator("img");
  await expect(pictures).toHaveCount(4);
  await pictures.first().click({ button: "right" });
  await expect(chat.button("Share")).toBeVisible();
  await page.keyboard.press("Escape");
  await chat.messages.getByText("three red boats").click({ button: "right" });
  await expect(chat.button("Edit")).toBeVisible();
  await expect(chat.button("Quote")).toHaveCount(0); // the bot would never see it
  await page.keyboard.press("Escape");

  // A new context has its own cookies and storage, as another device would. It is made by hand and
  // gets the address of this test's app, so that the short paths work in it.
  const context = await browser.newContext({ baseURL: running.url });
  const second = new Chat(await context.newPage());
  await context.pages()[0]!.goto("/");
  await second.signIn();
  await context.pages()[0]!.goto("/?botUid=artist");
  // The last message has four pictures, and so has the whole chat. A repeated answer would pass
  // the first check and fail the second.
  await expect(second.messages.last().locator("img")).toHaveCount(4);
  await expect(second.messages.locator("img")).toHaveCount(4);
  await context.close();

  await chat.send("something bad");
  await expect(chat.messages.last()).toContainText("This can't be drawn");

  // A minute leaves time to stop the run before it ends.
  control.of(RunScript).next.push({ seconds: 60 });
  await chat.send("a bear");
  await chat.stop();
  await expect(chat.messages.last()).toContainText("Canceled");
});
