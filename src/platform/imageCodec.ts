import type { EncodingRequest, ImageSize } from "./EncodingRequest";
import { connectWorker } from "./workerRequests";

const askWorker = connectWorker(
  () => new Worker(new URL("./imageCodec.worker.ts", import.meta.url), { type: "module" }),
);

/** Works off the main thread. */
export function encodeImage(request: EncodingRequest): Promise<Blob> {
  return askWorker(request);
}

/** The size as the picture is shown, in pixels. Fails for a file that is no picture. */
export async function readImageSize(file: Blob): Promise<ImageSize> {
  const address = URL.createObjectURL(file);
  const image = new Image();
  try {
    // Unlike decoding, loading reads little more than the file's header.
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
