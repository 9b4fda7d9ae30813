import { mediaAddress } from "../../foundation/requests/webAddresses";

/** In px: enough to find an icon's colour. */
const size = 32;
const lightness = 0.96;
/** A very light grey. */
const plain = 0xfff5f5f5;

/** A pale tint of an icon's main colour, as 32-bit ARGB. Grey when it has none, or can't be had. */
export async function tintOf(iconUrl: string): Promise<number> {
  const icon = new Image(size, size);
  icon.src = mediaAddress(iconUrl);
  try {
    await icon.decode();
    const canvas = document.createElement("canvas");
    canvas.width = canvas.height = size;
    const context = canvas.getContext("2d", { willReadFrequently: true })!;
    context.drawImage(icon, 0, 0, size, size);
    return tintOfPixels(context.getImageData(0, 0, size, size).data);
  } catch {
    return plain;
  }
}

/** Of pixels in RGBA: the colour that covers most, where colours count more than black, grey and white. */
export function tintOfPixels(pixels: Uint8ClampedArray): number {
  const weights = new Map<number, number>();
  for (let at = 0; at < pixels.length; at += 4) {
    const [red = 0, green = 0, blue = 0, alpha = 0] = pixels.subarray(at, at + 4);
    if (alpha < 128) continue;
    const colour = ((red >> 5) << 6) | ((green >> 5) << 3) | (blue >> 5);
    const strength = Math.max(red, green, blue) - Math.min(red, green, blue);
    weights.set(colour, (weights.get(colour) ?? 0) + 1 + strength);
  }
  const [main] = [...weights].sort(([, left], [, right]) => right - left)[0] ?? [];
  if (main === undefined) return plain;
  return withLightness([(main >> 6) / 7, ((main >> 3) & 7) / 7, (main & 7) / 7]);
}

/** Keeps a colour's hue and saturation. Its parts go from 0 to 1. */
function withLightness(colour: readonly number[]): number {
  const [most, least] = [Math.max(...colour), Math.min(...colour)];
  const range = most - least;
  const before = (most + least) / 2;
  const saturation = range === 0 ? 0 : range / (1 - Math.abs(2 * before - 1));
  const half = (saturation * (1 - Math.abs(2 * lightness - 1))) / 2;
  const parts = colour.map((part) => {
    const place = range === 0 ? 0 : ((part - least) / range) * 2 - 1;
    return Math.round((lightness + place * half) * 255);
  });
  return parts.reduce((sum, part) => sum * 256 + part, 255);
}
