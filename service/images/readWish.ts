import type { Call } from "../Call";
import { envelope, Refusal, refusalCode } from "../envelope";
import { type Fields, isFields } from "../fields";
import { photoAt } from "./photoAt";
import type { Run } from "./Run";

export function refuse(reason: string): never {
  throw new Refusal(refusalCode.badRequest, reason);
}

/** The wanted option, or the standard one. What isn't on offer is refused. */
export function optionOf<T>(
  offers: Fields,
  name: string,
  wanted: T | undefined,
  keyOf = (option: unknown) => option,
): T | undefined {
  const config = offers[name];
  const options = isFields(config) ? (config.options as readonly unknown[]).map(keyOf) : [];
  if (wanted !== undefined && !options.includes(wanted)) refuse(`"${name}" has no ${wanted}`);
  return wanted ?? (isFields(config) ? (keyOf(config.value) as T) : undefined);
}

/** The addresses of the photos, all of which can be read. */
export async function photosOf({ service }: Call, ...addresses: readonly (string | undefined)[]): Promise<string[]> {
  const photos = addresses.filter((address) => address !== undefined);
  for (const photo of photos) {
    const bytes = await photoAt(service, photo).catch(() => refuse(`There is no photo at "${photo}"`));
    if (!isPicture(bytes)) refuse("This file is no picture");
  }
  return photos;
}

/** By its first bytes. */
function isPicture(bytes: Uint8Array): boolean {
  return /^(?:\xff\xd8\xff|\x89PNG|GIF8|RIFF....WEBP|....ftyp)/s.test(
    Buffer.from(bytes.subarray(0, 12)).toString("latin1"),
  );
}

/** What the service answers once a run is on its way. */
export const begun = ({ id, seconds }: Run) => envelope({ image_tools_id: id, expected_time: Math.ceil(seconds) });

export const seedOf = (taskUid: string) =>
  [...taskUid].reduce((seed, letter) => (seed * 31 + letter.charCodeAt(0)) | 0, 7) >>> 8;
