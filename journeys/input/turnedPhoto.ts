import type { BrowserContext } from "@playwright/test";

/**
 * A photo of 12 megapixels as phones write them: stored lying on its side, with a mark that turns it upright. Seen so,
 * it is 3000 wide, 4000 high, and its upper half is light.
 */
export async function turnedPhoto(context: BrowserContext): Promise<Buffer> {
  const page = await context.newPage(); // what making it leaves behind goes with its page
  const base64 = await page.evaluate(async () => {
    const [width, height] = [4000, 3000];
    const pixels = new Uint32Array(width * height);
    for (let place = 0; place < pixels.length; place++) {
      const light = place % width < width / 2 ? 0xb0 : 0x10;
      const grey = light + Math.random() * 0x40;
      pixels[place] = 0xff000000 | (grey << 16) | (grey << 8) | grey;
    }
    const canvas = new OffscreenCanvas(width, height);
    canvas.getContext("2d")!.putImageData(new ImageData(new Uint8ClampedArray(pixels.buffer), width, height), 0, 0);
    const jpeg = await canvas.convertToBlob({ type: "image/jpeg", quality: 0.9 });
    const address = await new Promise<string>((resolve) => {
      const reader = new FileReader();
      reader.onload = () => resolve(String(reader.result));
      reader.readAsDataURL(jpeg);
    });
    return address.slice(address.indexOf(",") + 1);
  });
  await page.close();
  const jpeg = Buffer.from(base64, "base64");
  const mark = Buffer.from(
    "ffe10022" + // a segment of 34 bytes
      "457869660000" + // "Exif"
      "49492a0008000000" + // little-endian, the fields begin at byte 8
      "0100" + // one field
      "1201030001000000" + // orientation, one short number
      "06000000" + // the left edge is the upper one
      "00000000",
    "hex",
  );
  return Buffer.concat([jpeg.subarray(0, 2), mark, jpeg.subarray(2)]);
}
