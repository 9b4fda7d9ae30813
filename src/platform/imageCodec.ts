import type { EncodingRequest, ImageSize } from "./EncodingRequest";
import { connectWorker } from "./workerRequests";

const askWorker = connectWorker(
  () => new Worker(new URL("./imageCodec.worker.ts", import.meta.url), { type: "module" }),
);

/** In bytes. Decoded, a photo of 12 megapixels takes 48 MB, so only one large picture is in work at a time. */
const large = 2 ** 20;
let lastLarge: Promise<unknown> = Promise.resolve();

/** Works off the main thread. */
export function encodeImage(request: EncodingRequest): Promise<Blob> {
  if (request.image.size < large) return askWorker(request);
  const encoded = lastLarge.then(() => askWorker<Blob>(request));
  lastLarge = encoded.catch(() => {});
  return encoded;
}

/** In bytes. The size stands at the beginning of a picture. */
const beginning = 2 ** 18;

/** The size as the picture is shown, in pixels. Fails for a file that is no picture. */
export async function readImageSize(file: Blob): Promise<ImageSize> {
  if (file.size <= beginning) return measure(file);
  return measure(file.slice(0, beginning, file.type)).catch(() => measure(file));
}

async function measure(file: Blob): Promise<ImageSize> {
  const address = URL.createObjectURL(file);
  const image = new Image();
  try {
    // Loading doesn't decode the picture yet.
    await new Promise((resolve, reject) => {
      image.onload = resolve;
      image.onerror = () => reject(new Error("The file is no picture that this browser knows."));
      image.src = address;
    });
    return { width: image.naturalWidth, height: image.naturalHeight };
  } finally {
    URL.revokeObjectURL(address);
  }
}
