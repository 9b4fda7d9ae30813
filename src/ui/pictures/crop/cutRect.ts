import type { Rect } from "./CropArea";

/** A part of a photo as a PNG file. */
export async function cutRect(photo: ImageBitmap, { left, top, right, bottom }: Rect): Promise<Blob> {
  const [width, height] = [right - left, bottom - top];
  const canvas = new OffscreenCanvas(Math.max(1, Math.floor(width)), Math.max(1, Math.floor(height)));
  canvas.getContext("2d")!.drawImage(photo, left, top, width, height, 0, 0, canvas.width, canvas.height);
  return canvas.convertToBlob({ type: "image/png" });
}
