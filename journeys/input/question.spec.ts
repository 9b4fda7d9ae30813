/*
 * Photographs printed questions with `FakeCamera`, has the service read them and follows the
 * result into a chat. Between the steps the tests count live camera tracks, to see that the camera
 * runs while its picture is on the screen and stops otherwise. The first test covers the way with
 * a camera, the second one the way with chosen photos.
 */
import type { Page } from "@playwright/test";
import { Chat } from "../chat/Chat";
import { expect, test } from "../fixtures";
import { FakeCamera } from "./FakeCamera";

test.slow(); // the service really reads

async function openSolver(page: Page): Promise<void> {
  await page.goto("/home?tab=explore");
  await page.getByRole("button", { name: "AI Solver" }).tap();
}

test("what lies in the frame is read and asked, and the camera is on only while it is looked through", async ({
  page,
  running,
}) => {
  const { control } = running.service;
  const chat = new Chat(page);
  // The empty lines hold the two questions apart. With six lines at steps of 100 in a picture 1920
  // high, the first stands at 960 - 300 = 660 and the last at 960 + 200 = 1160, so the second can
  // stay outside the frame.
  const camera = await FakeCamera.install(page, ["Solve for x: 2x + 6 = 22", "", "", "", "", "Name three rivers"]);
  await page.goto("/");
  await chat.signIn();
  await openSolver(page);
  await expect(chat.button("Take a photo")).toBeEnabled();
  const hideApp = (hidden: boolean) =>
    page.evaluate((hidden) => {
      Object.defineProperty(document, "hidden", { configurable: true, value: hidden });
      document.dispatchEvent(new Event("visibilitychange"));
    }, hidden);
  // The changes come faster than the fake camera, which takes 50 ms to start. One that arrives
  // after the app was hidden again must be switched off as well.
  for (const hidden of [true, false, true, false, true]) await hideApp(hidden);
  await expect.poll(() => camera.count()).toBe(0);
  await hideApp(false);
  // One camera, not one for each time the app was shown.
  await expect.poll(() => camera.count()).toBe(1);
  await chat.button("Turn on flashlight").tap();
  await chat.button("Turn off flashlight").waitFor();

  await page.getByRole("radio", { name: "Math" }).tap();
  await chat.button("Take a photo").tap();
  await chat.button("Solve").waitFor();
  // Asked once, without polling: the camera must be off by the time "Solve" is there.
  expect(await camera.count()).toBe(0);

  // The same frame goes up once, however often it is solved, and stays where it is.
  control.failNext("/photo_question", { body: { code: 555, msg: "Too many questions", data: null } });
  await chat.button("Solve").tap();
  await expect(page.getByText("Too many questions")).toBeVisible();
  // The second click must not send the question again.
  await chat.button("Solve").dblclick();
  await chat.answered("Solve for x: 2x + 6 = 22");
  await expect(page.getByRole("banner").getByRole("button", { name: "Math Helper" })).toBeVisible();
  await expect(chat.messages.getByText("rivers")).toHaveCount(0);
  const calls = (path: string) => control.requests.filter((request) => request.path.startsWith(path)).length;
  // One upload serves both attempts. The question is put twice, once refused and once answered,
  // and a single chat follows.
  expect([calls("/uploads"), calls("/photo_question"), calls("/custom_bot/chat")]).toEqual([1, 2, 1]);
  await page.goBack();
  await expect(page).toHaveURL(/\/home/);
});

test("without a camera photos do, and after a reload none goes on by itself", async ({ page }) => {
  const chat = new Chat(page);
  const camera = await FakeCamera.install(page, ["How many legs has a spider?"]);
  await page.goto("/");
  await chat.signIn();
  await openSolver(page);
  await chat.button("Take a photo").tap();
  await chat.button("Solve").waitFor();
  await page.reload();
  await expect(chat.button("Turn on camera")).toBeEnabled();
  // The reload made a new, empty list of tracks, so 0 means that the app has not asked for the
  // camera since.
  expect(await camera.count()).toBe(0);

  await camera.fail("NotAllowedError");
  await chat.button("Turn on camera").tap();
  await expect(page.getByText("Your browser blocks the camera")).toBeVisible();
  const choose = async (name: string, buffer: Buffer) => {
    const choosing = page.waitForEvent("filechooser");
    await chat.button("Choose photos").tap();
    await (await choosing).setFiles({ name, mimeType: "image/png", buffer });
  };
  // The type claims a picture, but the bytes are none, so the app has to look at the content.
  await choose("no.png", Buffer.from("no picture"));
  await expect(page.getByText("This file isn't a picture")).toBeVisible();
  // A strip of the screen is a real picture, so it gets past the check above and fails later, when
  // no question is found in it.
  await choose("empty.png", await page.screenshot({ clip: { x: 0, y: 150, width: 300, height: 100 } }));
  await chat.button("Solve").tap();
  await expect(page.getByText("Question not detected")).toBeVisible();

  // "Back" leads to the camera, which is there again.
  await camera.fail(undefined);
  // The fault is lifted first, because going back makes the app ask for the camera again.
  await page.goBack();
  await expect.poll(() => camera.count()).toBe(1);
  await page.goBack();
  await expect.poll(() => camera.count()).toBe(0);
  await expect(page).toHaveURL(/\/home/);
});
