import { readImageSize } from "./imageCodec";

/**
 * The pixels of a photo, upright as it is shown. A large one gets smaller while it is decoded: whole, one of 48
 * megapixels would take 600 MB. The caller closes it. Fails for a file that is no picture.
 */
export async function decodePhoto(photo: Blob, longestSide = 4096): Promise<ImageBitmap> {
  const { width, height } = await readImageSize(photo);
  const scale = longestSide / Math.max(width, height);
  // Chromium would cut the wrong end off a turned photo, so it is never asked for a part of it.
  return createImageBitmap(photo, scale < 1 ? { resizeHeight: Math.round(height * scale), resizeQuality: "high" } : {});
}
