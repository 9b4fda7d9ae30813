import type { ImageSize } from "../../platform/EncodingRequest";
import { encodeImage, readImageSize } from "../../platform/imageCodec";
import { loggedBody } from "../log/loggedBody";
import { logError, logInfo, logWarning } from "../log/logger";
import { services } from "../services";
import { imageFileName } from "./imageFileName";

export type CompressType = "noCompress" | "targetSize" | "maxLongSide" | "compressOnce";

/** A picture up to this size, in bytes, is sent as it is. */
const sizeLimit = 3_879_731;
const longestSide = 7_998;
const firstTargetHeight = 1_920;
/** The last round asks for a height of 81 pixels, which fits whatever the picture shows. */
const mostRounds = 12;

const encodableTypes: Readonly<Record<string, string>> = {
  jpg: "image/jpeg",
  jpeg: "image/jpeg",
  png: "image/png",
  webp: "image/webp",
};

/** Makes a picture fit for its upload, or returns it as it is. */
export async function compressForUpload(file: File): Promise<File> {
  const { plan } = await imageCompressPlan(file);
  if (plan === "targetSize") return compressImageToTargetSize(file);
  if (plan === "maxLongSide") return compressImageToMaxLongSide(file);
  return plan === "compressOnce" ? compressJpgImageOnce(file) : file;
}

function typeByName(file: File): string | undefined {
  return encodableTypes[file.name.split(".").at(-1)!.toLowerCase()];
}

/** Which of the operations below, if any, makes a picture fit for its upload. */
export async function imageCompressPlan(file: File): Promise<{ plan: CompressType; size?: ImageSize }> {
  let size: ImageSize;
  try {
    size = await readImageSize(file);
  } catch (error) {
    logWarning("file_util", `isImageFileNeedCompress ${loggedBody(file.name)} get image size failed`, error);
    return { plan: "noCompress" };
  }
  const { width, height } = size;
  services.eventTracker.reportEvent("chat_image_info", {
    width: String(width),
    height: String(height),
    size: String(file.size),
  });
  if (Math.max(width, height) >= longestSide) return { plan: "maxLongSide", size };
  if (typeByName(file) !== "image/jpeg") return { plan: "noCompress", size };
  const ratio = width / height;
  return { plan: ratio >= 9 / 16 && ratio <= 16 / 9 ? "targetSize" : "compressOnce", size };
}

/** Shrinks a JPEG picture round by round until it is small enough. */
export function compressImageToTargetSize(file: File): Promise<File> {
  return compressTooBigJpeg("compressImageToTargetSize", file, async ({ width, height }) => {
    let image: Blob = file;
    let target = firstTargetHeight;
    for (let round = 0; image.size > sizeLimit && round < mostRounds; round++) {
      const scale = Math.min(1, target / height);
      image = await encodeImage({ image, type: "image/jpeg", quality: 0.95, ...scaled({ width, height }, scale) });
      target = Math.round(target * 0.75);
    }
    return image;
  });
}

/** Writes a JPEG picture once more, in its own size. */
export function compressJpgImageOnce(file: File): Promise<File> {
  return compressTooBigJpeg("compressJpgImageOnce", file, (size) =>
    encodeImage({ image: file, type: "image/jpeg", quality: 0.8, ...size }),
  );
}

/** Shrinks a picture whose longer side is more than the service takes. */
export function compressImageToMaxLongSide(file: File): Promise<File> {
  return orUnchanged("compressImageToMaxLongSide", file, async () => {
    const type = typeByName(file);
    if (!type) return file;
    const size = await readImageSize(file);
    const scale = longestSide / Math.max(size.width, size.height);
    return scale < 1 ? encodeImage({ image: file, type, quality: 0.95, ...scaled(size, scale) }) : file;
  });
}

function scaled({ width, height }: ImageSize, scale: number): ImageSize {
  return { width: Math.max(1, Math.round(width * scale)), height: Math.max(1, Math.round(height * scale)) };
}

async function compressTooBigJpeg(
  operation: string,
  file: File,
  compress: (size: ImageSize) => Promise<Blob>,
): Promise<File> {
  if (typeByName(file) !== "image/jpeg") {
    logWarning("ImageUtil", `${operation} not a jpg file: ${loggedBody(file.name)}`);
    return file;
  }
  if (file.size <= sizeLimit) return file;
  return orUnchanged(operation, file, async () => compress(await readImageSize(file)));
}

/** An upload always has a file: whatever goes wrong, the picture stays as it was. */
async function orUnchanged(operation: string, file: File, compress: () => Promise<Blob>): Promise<File> {
  try {
    const image = await compress();
    if (image === file) return file;
    const compressed = new File([image], imageFileName(file.name, image.type), { type: image.type });
    logInfo(
      "ImageUtil",
      `${operation} compressed to ${image.size} bytes, ${loggedBody(file.name)} to ${compressed.name}`,
    );
    return compressed;
  } catch (error) {
    logError("ImageUtil", `${operation} ${loggedBody(file.name)} error`, error);
    return file;
  }
}
