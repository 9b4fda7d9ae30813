import { startThread } from "../startThread";
import type { Wish } from "./paint.thread";

type Painter = typeof import("./paint.thread").default;

/** Two of them, so that one large photo doesn't keep everybody waiting. */
const painters = [0, 1].map(() => startThread<Painter>(new URL("paint.thread.ts", import.meta.url)));
let last = 0;

/** Makes a picture, as JPEG: from words, or from photos too. */
export function drawWish(wish: Wish, photos: readonly Uint8Array[] = []): Promise<Uint8Array> {
  last += 1;
  return painters[last % painters.length]!(wish, photos);
}

/** A picture from words, as JPEG. The same words and seed always give the same one. */
export function drawPicture(words: string, look: Omit<Wish, "words" | "template">): Promise<Uint8Array> {
  return drawWish({ words, ...look });
}
