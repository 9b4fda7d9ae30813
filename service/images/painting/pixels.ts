import { type Colour, clamp, type Picture } from "./Picture";

export const brightness = (data: Picture["data"], at: number): number =>
  data[at]! * 0.3 + data[at + 1]! * 0.59 + data[at + 2]! * 0.11;

/**
 * Each pixel becomes the mean of its surroundings. Sums move along the rows, then down with all columns at once, so that
 * a wide blur costs no more than a narrow one.
 */
export function blur({ data, width, height }: Picture, size: number): Uint8Array {
  const radius = Math.max(1, Math.round(size));
  const stride = width * 4;
  const share = 1 / (radius * 2 + 1);
  const across = new Uint8Array(data.length);
  const result = new Uint8Array(data.length);
  for (let start = 0; start < data.length; start += stride) {
    for (let part = 0; part < 3; part++) {
      let sum = 0;
      const row = start + part;
      for (let x = -radius * 2; x < width; x++) {
        sum += data[row + clamp(x + radius, 0, width - 1) * 4]!;
        if (x < 0) continue; // the first ones only fill the sum
        across[row + x * 4] = sum * share;
        sum -= data[row + Math.max(0, x - radius) * 4]!;
      }
    }
  }
  const sums = new Float64Array(stride);
  for (let y = -radius * 2; y < height; y++) {
    const enters = clamp(y + radius, 0, height - 1) * stride;
    const leaves = Math.max(0, y - radius) * stride;
    for (let x = 0; x < stride; x++) {
      sums[x] = sums[x]! + across[enters + x]!;
      if (y < 0) continue;
      result[y * stride + x] = sums[x]! * share;
      sums[x] = sums[x]! - across[leaves + x]!;
    }
  }
  return result;
}

/** Gives each pixel a new colour. `u` and `v` are its place in parts of the picture's shorter side. */
export function recolour(
  { data, width, height }: Picture,
  colourAt: (at: number, u: number, v: number) => Colour,
): Picture {
  const unit = Math.min(width, height);
  const result = new Uint8ClampedArray(data.length);
  for (let y = 0, at = 0; y < height; y++) {
    for (let x = 0; x < width; x++, at += 4) {
      const [red, green, blue] = colourAt(at, x / unit, y / unit);
      result[at] = red;
      result[at + 1] = green;
      result[at + 2] = blue;
      result[at + 3] = 255;
    }
  }
  return { data: result, width, height };
}
