/*
 * Sends photos and files along with questions and looks at both ends: what the page shows and what
 * the service received. `attach` takes files through the app's own menu and the browser's file
 * chooser, and `textFile` makes small files for it. The first test follows a photo up to the
 * stored picture, the second lets transfers hang and checks that the rest of the app goes on.
 */
import type { Page } from "@playwright/test";
import { Chat } from "../chat/Chat";
import { expect, test } from "../fixtures";
import { turnedPhoto } from "./turnedPhoto";

test.slow();

/**
 * The default content has 19 bytes, which the answer below calls 1 KB.
 */
const textFile = (name: string, content = "Milk, bread and tea") => ({
  name,
  mimeType: "text/plain",
  buffer: Buffer.from(content),
});

async function attach(page: Page, button: "Choose photos" | "Choose files", files: object[]): Promise<void> {
  const chat = new Chat(page);
  await chat.button("Add photos and files").tap();
  // The wait begins before the tap. Begun after it, it could miss a chooser that opens at once.
  const choosing = page.waitForEvent("filechooser");
  await chat.button(button).tap();
  // The cast switches off the type check, so callers must see to it that each file has a name, a
  // type and a buffer.
  await (await choosing).setFiles(files as never);
}

test("a photo and a file go with a question without words", async ({ page, running }) => {
  const { service } = running;
  const chat = new Chat(page);
  await page.goto("/");
  await chat.signIn();
  // Another tap into the field gives it the whole line again.
  await chat.input.tap();
  await chat.button("Add photos and files").tap();
  await chat.input.tap();
  await expect(chat.button("Choose files")).toHaveCount(0);
  await attach(page, "Choose photos", [
    { name: "tower.jpg", mimeType: "image/jpeg", buffer: await turnedPhoto(page.context()) },
  ]);
  await expect(chat.button("Send")).toBeDisabled();
  await expect(chat.button("Describe this picture")).toBeEnabled({ timeout: 30_000 });
  await attach(page, "Choose files", [textFile("list.txt"), textFile("empty.txt", "")]);
  await expect(page.getByText("The file is empty")).toBeVisible();
  await expect(chat.button("Send")).toBeDisabled();
  // The empty file was added last, so the last "Remove" is its own. With it gone, the question can
  // be sent.
  await page.getByRole("button", { name: "Remove" }).last().tap();
  await chat.button("Send").tap();
  await expect(chat.messages.last()).toContainText("list.txt: a text of 1 KB that begins with “Milk, bread and tea”");

  // What arrived is upright and small.
  const sent = service.control.requests.findLast(({ path }) => path === "/custom_bot/chat")!.body!;
  // The question is the last item sent, and the photo is its first file because it was attached
  // before the text.
  const [photo] = (
    sent.data as { items: { data: { file_infos: { file_url: string; file_size: number }[] } }[] }
  ).items.at(-1)!.data.file_infos;
  expect(photo!.file_size).toBeLessThan(4e6);
  // Squeezes the picture into one column of two pixels. Each pixel has four bytes, so byte 0 is
  // the red of the upper half and byte 4 that of the lower one. The photo's light half must be
  // above.
  const look = await page.evaluate(async (address) => {
    const picture = await createImageBitmap(await (await fetch(address)).blob());
    const canvas = new OffscreenCanvas(1, 2);
    const context = canvas.getContext("2d")!;
    context.drawImage(picture, 0, 0, 1, 2);
    const [upper = 0, , , , lower = 0] = context.getImageData(0, 0, 1, 2).data;
    return { isHigh: picture.height > picture.width, isUpright: upper > lower };
  }, photo!.file_url);
  expect(look).toEqual({ isHigh: true, isUpright: true });
});

test("ten files on a line that stands still hold up no question, and each one's transfer ends with it", async ({
  page,
  running,
}) => {
  const { control } = running.service;
  control.reset();
  const chat = new Chat(page);
  await page.goto("/");
  await chat.signIn();
  await chat.send("Hello");
  await chat.answered("Hello");
  await chat.button("Back").tap();

  control.failNext("/uploads", { silence: true }, 10);
  // One more than the limit: of eleven files ten are taken, and the message tells of the other.
  const files = Array.from({ length: 11 }, (_, index) => textFile(`${index}.txt`));
  await attach(page, "Choose files", files);
  await expect(page.getByText("File upload limit reached")).toBeVisible();
  await expect(page.getByText("Uploading")).toHaveCount(10);
  await chat.input.fill("Too early");
  await expect(chat.button("Send")).toBeDisabled();
  const transfers = () => control.requests.filter(({ path }) => path.startsWith("/uploads"));
  // Ten files wait, but two transfers run at a time.
  await expect.poll(() => transfers().length).toBe(2);

  await chat.openLatestConversation();
  await chat.messages.first().waitFor();
  await chat.send("Are you still there?");
  await chat.answered("Are you still there?");
  await chat.button("Back").tap();
  await page.goBack(); // closes the drawer
  // Ten rounds for the ten files taken. Each removes the first one left, as the list moves up.
  for (const _file of files.slice(1)) await chat.button("Remove").first().tap();
  await expect.poll(() => transfers().every(({ clientLeftAt }) => clientLeftAt)).toBe(true);
});
