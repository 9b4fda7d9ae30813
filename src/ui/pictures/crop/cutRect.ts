import type { Rect } from "./CropArea";

/** Enough to read what it shows. Larger ones would go up slowly. */
const longestSide = 2048;

/** A part of a photo as a PNG file. */
export async function cutRect(photo: ImageBitmap, { left, top, right, bottom }: Rect): Promise<Blob> {
  const [width, height] = [right - left, bottom - top];
  const scale = Math.min(1, longestSide / Math.max(width, height));
  const canvas = new OffscreenCanvas(Math.max(1, Math.floor(width * scale)), Math.max(1, Math.floor(height * scale)));
  const context = canvas.getContext("2d")!;
  context.imageSmoothingQuality = "high";
  context.drawImage(photo, left, top, width, height, 0, 0, canvas.width, canvas.height);
  return canvas.convertToBlob({ type: "image/png" });
}
