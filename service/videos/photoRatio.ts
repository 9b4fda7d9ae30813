import { orientationOf } from "../images/photos/readPhoto";

/** The width of a photo divided by its height, as it is shown. Undefined for kinds other than JPEG and PNG. */
export function photoRatio(file: Uint8Array): number | undefined {
  const view = new DataView(file.buffer, file.byteOffset, file.byteLength);
  if (view.getUint8(0) === 0x89) return view.getUint32(16) / view.getUint32(20);
  for (let at = 2; at + 9 < view.byteLength && view.getUint8(at) === 0xff; at += 2 + view.getUint16(at + 2)) {
    const kind = view.getUint8(at + 1);
    const isFrame = kind >= 0xc0 && kind <= 0xcf && ![0xc4, 0xc8, 0xcc].includes(kind);
    if (!isFrame) continue;
    const ratio = view.getUint16(at + 7) / view.getUint16(at + 5);
    return orientationOf(file) > 4 ? 1 / ratio : ratio;
  }
  return undefined;
}
