/*
 * Runs modules of the app's platform layer directly in browser pages, without the app around them,
 * because shared files and image decoding need a real browser. The pages open an empty address
 * first, and the code under test is imported inside the functions handed to evaluate.
 */
import { expect } from "@playwright/test";
import { test } from "../sources";

test("two tabs append to one file in turns and lose nothing", async ({ context }) => {
  const tabs = await Promise.all([context.newPage(), context.newPage()]);
  await Promise.all(tabs.map((tab) => tab.goto("/empty")));
  // Sent to the page as text, so it cannot use variables from out here: the import stands inside
  // and the name comes in as an argument.
  const append = async (name: string) => {
    const { files } = await import("../../src/platform/files");
    for (let line = 0; line < 50; line++) await files.append("logs/today.log", `${name}${line}\n`);
  };
  await Promise.all([tabs[0].evaluate(append, "first "), tabs[1].evaluate(append, "second ")]);
  const text = await tabs[0].evaluate(async () => {
    const { files } = await import("../../src/platform/files");
    return (await files.read("logs/today.log"))?.text();
  });
  const lines = text!.trimEnd().split("\n");
  // 50 lines from each tab; an append that overwrote the other's would lower the count. The next
  // check adds that the lines of a tab keep their order.
  expect(lines).toHaveLength(100);
  expect(lines.filter((line) => line.startsWith("second"))).toEqual(
    Array.from({ length: 50 }, (_, line) => `second ${line}`),
  );
});

test("a photo that was taken upright stays upright when it is written anew", async ({ page }) => {
  await page.goto("/empty");
  const result = await page.evaluate(async () => {
    const { encodeImage, readImageSize } = await import("../../src/platform/imageCodec");
    // Phones store such a photo lying on its side, with a note to turn it by a quarter: here red left, blue right.
    const canvas = new OffscreenCanvas(80, 40);
    const context = canvas.getContext("2d")!;
    context.fillStyle = "red";
    context.fillRect(0, 0, 40, 40);
    context.fillStyle = "blue";
    context.fillRect(40, 0, 40, 40);
    const lying = await canvas.convertToBlob({ type: "image/jpeg" });
    const turnNote = "ffe10022457869660000" + "4d4d002a00000008" + "0001" + "011200030000000100060000" + "00000000";
    // Two hex digits make one byte. The note goes in behind the first two bytes, the marker every
    // JPEG starts with.
    const note = Uint8Array.from(turnNote.match(/../g)!, (byte) => Number.parseInt(byte, 16));
    const photo = new Blob([lying.slice(0, 2), note, lying.slice(2)], { type: "image/jpeg" });

    // Expected as the photo is seen, 40 by 80, although its pixels are stored as 80 by 40.
    const size = await readImageSize(photo);
    const bitmap = await createImageBitmap(
      await encodeImage({ image: photo, type: "image/jpeg", quality: 1, ...size }),
    );
    const result = new OffscreenCanvas(bitmap.width, bitmap.height).getContext("2d")!;
    result.drawImage(bitmap, 0, 0);
    // JPEG does not keep colours exactly, so anything above 200 counts as red. The points at y 10
    // and 70 lie well away from the border between the colours at 40; the turn brings the left
    // side to the top.
    const isRed = (x: number, y: number) => result.getImageData(x, y, 1, 1).data[0]! > 200;
    return { size, topIsRed: isRed(20, 10), bottomIsRed: isRed(20, 70) };
  });
  expect(result).toEqual({ size: { width: 40, height: 80 }, topIsRed: true, bottomIsRed: false });
});
