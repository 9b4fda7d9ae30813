/*
 * Takes a photo with the browser's own fake camera instead of `FakeCamera`, so the app goes
 * through the real media interface. The test holds on to the camera's stream and checks that it
 * ends when the app is hidden and when the photo is used. In between, the live picture has to come
 * back after each interruption.
 */
import { findChromium } from "../../scripts/findChromium.mjs";
import { Chat } from "../chat/Chat";
import { expect, test } from "../fixtures";

test.slow();
test.use({
  launchOptions: {
    executablePath: findChromium(),
    args: ["--use-fake-device-for-media-stream=fps=5", "--use-fake-ui-for-media-stream"],
  },
});

test("a photo is taken on the spot, and the camera is off while nobody sees it", async ({ page }) => {
  const chat = new Chat(page);
  await page.goto("/");
  await chat.signIn();
  await chat.button("Add photos and files").tap();
  await chat.button("Take a photo").tap();
  const live = page.locator("video");
  // The width stays 0 until the video knows its first picture.
  const hasPicture = () => live.evaluate(({ videoWidth }: HTMLVideoElement) => videoWidth > 0);
  await expect.poll(hasPicture, { timeout: 30_000 }).toBe(true);
  // A handle keeps the stream within reach, so its state can be asked even when the video no
  // longer shows it.
  const openCamera = () => live.evaluateHandle((video: HTMLVideoElement) => video.srcObject as MediaStream);
  const isOn = (camera: Awaited<ReturnType<typeof openCamera>>) => camera.evaluate(({ active }) => active);
  const first = await openCamera();
  expect(await isOn(first)).toBe(true);
  const hideApp = (hidden: boolean) =>
    page.evaluate((hidden) => {
      // Stands before the browser's own `hidden`. It must be configurable, or the second call
      // could not change it.
      Object.defineProperty(document, "hidden", { configurable: true, value: hidden });
      document.dispatchEvent(new Event("visibilitychange"));
    }, hidden);
  await hideApp(true);
  expect(await isOn(first)).toBe(false);
  await hideApp(false);
  await expect.poll(hasPicture, { timeout: 30_000 }).toBe(true);

  // "Back" leads from the photo to the live picture.
  await chat.button("Take a photo").tap();
  await chat.button("Use this photo").waitFor();
  await page.goBack();
  await expect.poll(hasPicture, { timeout: 30_000 }).toBe(true);
  const last = await openCamera();
  await chat.button("Take a photo").tap();
  await chat.button("Use this photo").tap();
  await expect(chat.button("Describe this picture")).toBeEnabled({ timeout: 30_000 });
  await expect.poll(() => isOn(last)).toBe(false);
});
