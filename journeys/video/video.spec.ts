/*
 * Makes films from a sample, from words and from one or two photos, while RunScript decides how a
 * run ends where a test needs a failure. What a person chose on the page is compared with the
 * bodies of the requests that the local service received. Between the steps come reloads,
 * failures, a change of mode and a change of account, and each time the tests check what has to
 * stay and what must be gone.
 */
import { readFileSync } from "node:fs";
import type { Page } from "@playwright/test";
import { RunScript } from "../../service/images/RunScript";
import type { RunningService } from "../../service/startService";
import { Chat } from "../chat/Chat";
import { expect, test } from "../fixtures";
import { chooseAccount } from "../start/chooseAccount";
import { signOut } from "../start/signOut";

test.use({ allowedErrors: [/get_app_configs/] });

const photoOf = (name: string, picture: string) => ({
  name,
  mimeType: "image/jpeg",
  buffer: readFileSync(`assets/media/imageStyles/${picture}.jpg`),
});
const photo = photoOf("lake.jpg", "auto");

async function choosePhoto(page: Page, button: string, file = photo): Promise<void> {
  // Listening starts before the tap that opens the chooser, or the event could be missed.
  const choosing = page.waitForEvent("filechooser");
  await page.getByRole("button", { name: button }).tap();
  await (await choosing).setFiles(file);
}

/**
 * Films from words and films from pictures have this ending in common, so both kinds stand in one
 * list in the order they were asked for.
 */
const asked = ({ control }: RunningService) =>
  control.requests.filter(({ path }) => path.endsWith("_to_video")).map(({ body }) => body);

test("a sample becomes one's own film, which outlasts a reload and goes with the account", async ({
  page,
  running: { service },
}) => {
  await page.goto("/");
  await new Chat(page).signIn();
  const tabButton = page.getByRole("navigation").getByRole("button", { name: "Video" });
  await tabButton.tap();
  const sample = page.getByRole("list", { name: "Landscapes" }).getByRole("button", { name: "The quiet castle" });
  await sample.tap();
  const preview = page.getByRole("dialog", { name: "Video" });
  const isMoving = (video: HTMLVideoElement) => !video.paused && video.currentTime > 0;
  await expect.poll(() => preview.locator("video").evaluate(isMoving)).toBe(true);
  // While the preview plays, no video of the page behind it may be running.
  expect(
    await page
      .getByRole("main")
      .locator("video")
      .evaluateAll((videos) => videos.some((video) => !(video as HTMLVideoElement).paused)),
  ).toBe(false);
  await preview.getByRole("button", { name: "Generate Mine" }).tap();

  await expect(page.getByRole("textbox")).toHaveValue("a castle in the fog");
  await page.getByRole("button", { name: "Kling" }).tap();
  await page.getByRole("radio", { name: "Hailuo" }).tap();
  // Two quick taps may order one film only. The list with a single entry below checks that.
  await page.getByRole("button", { name: "Generate" }).dblclick();
  await expect(page.getByText("Estimated time")).toBeVisible();
  await page.reload();
  await page.getByRole("button", { name: "Play" }).tap({ timeout: 90_000 });
  expect(asked(service)).toMatchObject([{ model_type: "minimax", prompt: "a castle in the fog", duration: "3" }]);
  const film = page.getByRole("main").locator("video");
  // The count of decoded audio bytes is Chromium's own and not in the DOM types, hence
  // Reflect.get. It stays 0 for a film without sound, even if that film isn't muted.
  const sounds = (video: HTMLVideoElement) =>
    !video.muted && Number(Reflect.get(video, "webkitAudioDecodedByteCount")) > 0;
  await expect.poll(() => film.evaluate(sounds)).toBe(true);
  const saving = page.waitForEvent("download");
  await page.getByRole("button", { name: "Save" }).tap();
  expect((await saving).suggestedFilename()).toMatch(/^tessor_video_.*\.mp4$/);

  // The tab's last banners and actions are there at once, whatever the service does.
  service.control.failNext("/app_config/get_app_configs", { silence: true }, 20);
  await page.goto("/home?tab=video");
  await expect(page.getByRole("button", { name: "Into space" })).toBeVisible();
  await page.getByRole("button", { name: "Chat", exact: true }).tap();
  await signOut(page);
  await chooseAccount(page, "noor@example.com");
  await page.goto("/ai_video");
  // Waiting for the empty page comes first. The count of zero below would also hold on a page that
  // hasn't loaded yet.
  await expect(page.getByText("The generated video will be displayed here")).toBeVisible();
  await expect(page.getByText("a castle in the fog")).toHaveCount(0);
});

test("a picture moves towards a second one, and whatever fails leaves words and pictures", async ({
  page,
  running: { service },
}) => {
  await page.goto("/");
  await new Chat(page).signIn();
  await page.goto("/home?tab=video");
  // A WebP file, so the .jpeg address expected below shows that the app converts a picture before
  // it is sent.
  const webp = { name: "lake.webp", mimeType: "image/webp", buffer: readFileSync("assets/readme.webp") };
  await choosePhoto(page, "Image to Video", webp);
  await expect(page.getByText("lake.webp")).toBeVisible();
  const words = page.getByRole("textbox");
  await words.fill("a red kite");
  // The name and the type still say JPEG, but 100 bytes hold no whole picture, so only decoding
  // can tell.
  await choosePhoto(page, "Last Frame", { ...photo, buffer: photo.buffer.subarray(0, 100) });
  await expect(page.getByText("This file isn't a picture")).toBeVisible();
  await choosePhoto(page, "Last Frame", photoOf("end.jpg", "anime"));
  await expect(page.getByText("end.jpg")).toBeVisible();

  // One outcome for the first try and one for the retry. The page has a different message for each
  // code.
  service.control.of(RunScript).next.push({ seconds: 0, resultCode: 30506 }, { seconds: 0, resultCode: 30100 });
  await page.getByRole("button", { name: "Generate" }).tap();
  await expect(page.getByRole("alert")).toContainText("reached the creation limit");
  // Changed between the failure and the retry, which has to send the new words and not repeat the
  // old request.
  await words.fill("two red kites");
  await page.getByRole("button", { name: "Retry" }).tap();
  await expect(page.getByRole("alert")).toContainText("content safety policy");

  await page.getByRole("button", { name: "Image to video" }).tap();
  // The words stay for the next request, while the two pictures must no longer go with it.
  await page.getByRole("radio", { name: "Text to video" }).tap();
  await page.getByRole("button", { name: "Settings" }).tap();
  const settings = page.getByRole("dialog");
  await settings.getByRole("radio", { name: "9:16" }).tap();
  await settings.getByRole("button", { name: "None" }).tap();
  await page.getByRole("radio", { name: "Zoom Out/In" }).tap();
  await settings.getByRole("slider", { name: "Zoom Out/In" }).fill("8");
  service.control.of(RunScript).next.push({ seconds: 0, resultCode: 30502 });
  await settings.getByRole("button", { name: "Generate" }).tap();
  await expect(page.getByRole("alert")).toContainText("System busy");
  // The three requests in order: the first try, the retry, and the one from words alone.
  const [first, second, third] = asked(service).slice(-3);
  expect(first).toMatchObject({
    prompt: "a red kite",
    duration: "5",
    origin_url: expect.stringMatching(/\.jpeg$/), // which all models can read
    origin_tail_url: expect.stringContaining("/files/"),
  });
  // The keys after the spread replace those of the first request. All others have to match, so the
  // retry uses the pictures already uploaded.
  expect(second).toMatchObject({ ...first, task_uid: expect.any(String), prompt: "two red kites" });
  expect(third).toMatchObject({
    aspect_ratio: "9:16",
    camera_control: { type: "zoom", range: 8 },
    prompt: "two red kites",
  });
  expect(third).not.toHaveProperty("origin_url");
});
