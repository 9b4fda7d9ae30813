/*
 * Decodes a picture, draws it at the requested size and answers with the newly encoded file, all
 * within the worker.
 */
import type { EncodingRequest } from "./EncodingRequest";
import { answerRequests } from "./workerRequests";

answerRequests(async ({ image, type, quality, width, height }: EncodingRequest) => {
  const bitmap = await createImageBitmap(image);
  const canvas = new OffscreenCanvas(width, height);
  const context = canvas.getContext("2d")!;
  context.imageSmoothingQuality = "high";
  context.drawImage(bitmap, 0, 0, width, height);
  // Frees the decoded pixels before encoding, which needs only the canvas.
  bitmap.close();
  const encoded = await canvas.convertToBlob({ type, quality });
  // A browser without an encoder for the type silently takes another one.
  if (encoded.type !== type) throw new Error(`This browser can't write ${type}.`);
  return encoded;
});
