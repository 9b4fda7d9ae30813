import { currentAccount } from "../../foundation/account";
import { readPicture } from "../../foundation/pictures/readPicture";
import { services } from "../../foundation/services";
import type { ImageSize } from "../../platform/EncodingRequest";
import { encodeImage, readImageSize } from "../../platform/imageCodec";
import { type DecodeBox, decodeSize } from "./decodeSize";
import { type Addressed, withAddress } from "./withAddress";

/** A picture that the browser can show at once. */
export interface ReadyPicture extends ImageSize, Addressed {
  readonly cacheKey: string;
}

export interface PictureRequest {
  readonly url: string;
  /** Names the file in the cache. Addresses that differ only in their query can share one. */
  readonly cacheKey: string;
  readonly box: DecodeBox;
  readonly fills: boolean;
}

const most = 200;
/** The ones shown last stand at the end. A row that comes back into view has its picture at once. */
const ready = new Map<string, ReadyPicture>();

const nameOf = ({ cacheKey, box, fills }: PictureRequest) => JSON.stringify([cacheKey, box.width, box.height, fills]);

export function forgetReadyPictures(): void {
  ready.clear();
}

currentAccount.subscribe(forgetReadyPictures); // what one account has looked at goes with it

export function findReadyPicture(request: PictureRequest): ReadyPicture | undefined {
  const name = nameOf(request);
  const picture = ready.get(name);
  if (picture && ready.delete(name)) ready.set(name, picture);
  return picture;
}

/** The same picture as another view shows it, until one of the right size is ready. */
export function findOtherSize({ cacheKey }: PictureRequest): ReadyPicture | undefined {
  return [...ready.values()].findLast((picture) => picture.cacheKey === cacheKey);
}

/** Fails when the file can't be had or is no picture. */
export async function preparePicture(request: PictureRequest): Promise<ReadyPicture> {
  const file = await readPicture(request.url, request.cacheKey);
  const size = await readImageSize(file).catch(async (error) => {
    await services.imageCache.removeFile(request.cacheKey); // perhaps only that copy is broken
    throw error;
  });
  const smaller = decodeSize(size, request.box, request.fills);
  const shown = smaller && (await isStill(file)) ? await encodeImage(encoding(file, smaller)) : file;

  const sameFromAnotherView = findReadyPicture(request);
  if (sameFromAnotherView) return sameFromAnotherView;
  const picture = withAddress(shown, { cacheKey: request.cacheKey, ...(smaller ?? size) });
  ready.set(nameOf(request), picture);
  if (ready.size > most) ready.delete(ready.keys().next().value!);
  return picture;
}

function encoding(image: Blob, size: ImageSize) {
  const type = image.type === "image/jpeg" ? image.type : "image/webp"; // the others may be transparent
  return { image, type, quality: 0.9, ...size };
}

/** Drawings have no size in pixels, and what moves would stand still. */
async function isStill(file: Blob): Promise<boolean> {
  if (file.type === "image/jpeg") return true;
  if (file.type !== "image/png" && file.type !== "image/webp") return false;
  const head = new TextDecoder("latin1").decode(await file.slice(0, 4096).arrayBuffer());
  return !/acTL|ANIM/.test(head);
}
