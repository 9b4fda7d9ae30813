import jpeg from "jpeg-js";
import { PNG } from "pngjs";
import type { Picture } from "../painting/Picture";

const exifSegment = 0xffe1;
const pictureBegins = 0xffda;
const exifMark = 0x45786966;
const orientationField = 0x0112;

/** Cameras store a photo as the sensor saw it and note how it was held: from 1, upright, to 8. */
export function orientationOf(bytes: Uint8Array): number {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  for (let at = 2; at + 18 < view.byteLength && view.getUint8(at) === 0xff; at += 2 + view.getUint16(at + 2)) {
    const segment = view.getUint16(at);
    if (segment === pictureBegins) break;
    if (segment !== exifSegment || view.getUint32(at + 4) !== exifMark) continue;
    const start = at + 10;
    const isLittle = view.getUint16(start) === 0x4949;
    const fields = start + view.getUint32(start + 4, isLittle);
    const end = fields + 2 + view.getUint16(fields, isLittle) * 12;
    for (let field = fields + 2; field < end; field += 12) {
      if (view.getUint16(field, isLittle) === orientationField) return view.getUint16(field + 8, isLittle);
    }
  }
  return 1;
}

/** Upright, and no longer than asked for: each pixel is the mean of what falls into it. */
function uprightCopy({ data, width, height }: Picture, orientation: number, longest: number): Picture {
  const isTurned = orientation > 4;
  const isMirrored = [2, 3, 7, 8].includes(orientation);
  const isUpsideDown = [3, 4, 6, 7].includes(orientation);
  const scale = Math.min(1, longest / Math.max(width, height));
  const [across, down] = [Math.max(1, Math.round(width * scale)), Math.max(1, Math.round(height * scale))];
  const [wide, high] = isTurned ? [down, across] : [across, down];
  const copy = new Uint8ClampedArray(wide * high * 4).fill(255);
  for (let y = 0, to = 0; y < high; y++) {
    for (let x = 0; x < wide; x++, to += 4) {
      // Where the upright pixel lies in the stored photo: first the axes change places, then the mirrors.
      const [turnedX, turnedY] = isTurned ? [y, x] : [x, y];
      const column = isMirrored ? across - 1 - turnedX : turnedX;
      const row = isUpsideDown ? down - 1 - turnedY : turnedY;
      const [left, top] = [Math.floor(column / scale), Math.floor(row / scale)];
      const right = Math.min(width, Math.max(left + 1, Math.floor((column + 1) / scale)));
      const bottom = Math.min(height, Math.max(top + 1, Math.floor((row + 1) / scale)));
      const share = 1 / ((right - left) * (bottom - top));
      for (let part = 0; part < 3; part++) {
        let sum = 0;
        for (let v = top; v < bottom; v++) {
          for (let u = left; u < right; u++) sum += data[(v * width + u) * 4 + part]!;
        }
        copy[to + part] = sum * share;
      }
    }
  }
  return { data: copy, width: wide, height: high };
}

/** The pixels of a JPEG or PNG file. Undefined for other kinds, and for broken files. */
export function readPhoto(bytes: Uint8Array, longest: number): Picture | undefined {
  try {
    if (bytes[0] === 0xff) {
      // The standard limits refuse photos of 48 megapixels.
      const photo = jpeg.decode(bytes, { useTArray: true, maxMemoryUsageInMB: 2000, maxResolutionInMP: 60 });
      return uprightCopy(photo, orientationOf(bytes), longest);
    }
    if (bytes[0] === 0x89) return uprightCopy(PNG.sync.read(Buffer.from(bytes)), 1, longest);
  } catch {} // a broken file is as good as one of another kind
  return undefined;
}
