import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";
import { createWorker, OEM } from "tesseract.js";

const dataPackage = dirname(fileURLToPath(import.meta.resolve("@tesseract.js-data/eng/package.json")));

/** In per cent. What is read with less is no text: a landscape, or another alphabet. */
const leastConfidence = 50;

/** The printed text in a picture, on one line. Undefined where there is none. Works in a thread of its own. */
export async function readQuestion(picture: Buffer): Promise<string | undefined> {
  const reader = await createWorker("eng", OEM.LSTM_ONLY, {
    langPath: join(dataPackage, "4.0.0_best_int"),
    cacheMethod: "none",
    errorHandler: () => {}, // without one an unreadable picture ends the process
  });
  try {
    const { data } = await reader.recognize(picture);
    return data.confidence < leastConfidence ? undefined : data.text.replace(/\s+/g, " ").trim();
  } catch {
    return undefined;
  } finally {
    await reader.terminate();
  }
}
