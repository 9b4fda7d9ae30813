import type { Rect } from "./CropArea";

/** More than any screen shows, and less than what browsers can't draw. */
const longestSide = 2048;

/** A part of a picture as a JPEG file. */
export function cutRect(picture: CanvasImageSource, { left, top, right, bottom }: Rect): Promise<Blob> {
  const [width, height] = [right - left, bottom - top];
  const scale = Math.min(1, longestSide / Math.max(width, height));
  const canvas = new OffscreenCanvas(Math.max(1, Math.round(width * scale)), Math.max(1, Math.round(height * scale)));
  const context = canvas.getContext("2d")!;
  context.fillStyle = "#fff"; // the format knows no transparency
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.imageSmoothingQuality = "high";
  context.drawImage(picture, left, top, width, height, 0, 0, canvas.width, canvas.height);
  return canvas.convertToBlob({ type: "image/jpeg", quality: 0.9 });
}
