/*
 * Resamples a picture to a given size by blending the four nearest source pixels, keeping its
 * proportions and cropping evenly.
 */
import { clamp, emptyPicture, type Picture } from "../painting/Picture";

/** The picture at another size, smoothly. It fills the new shape: what doesn't fit is cut off at the sides. */
export function fitTo({ data, width, height }: Picture, wide: number, high: number): Picture {
  const shown = emptyPicture(wide, high);
  // Source pixels per new pixel. The smaller ratio makes the picture cover the shape: 400 by 200
  // into 100 by 100 gives 2, and 100 columns go on either side.
  const scale = Math.min(width / wide, height / high);
  const [left, top] = [(width - wide * scale) / 2, (height - high * scale) / 2];
  for (let row = 0, to = 0; row < high; row++) {
    const y = clamp(top + (row + 0.5) * scale - 0.5, 0, height - 1);
    // In the last row the lower neighbour is the row itself, which avoids reading past the data.
    const below = Math.floor(y) + 1 < height ? width * 4 : 0;
    for (let column = 0; column < wide; column++, to += 4) {
      const x = clamp(left + (column + 0.5) * scale - 0.5, 0, width - 1);
      const right = Math.floor(x) + 1 < width ? 4 : 0;
      const from = (Math.floor(y) * width + Math.floor(x)) * 4;
      for (let part = 0; part < 3; part++) {
        const at = from + part;
        const upper = data[at]! + (data[at + right]! - data[at]!) * (x % 1);
        const lower = data[at + below]! + (data[at + below + right]! - data[at + below]!) * (x % 1);
        shown.data[to + part] = upper + (lower - upper) * (y % 1);
      }
      shown.data[to + 3] = 255;
    }
  }
  return shown;
}
