import jpeg from "jpeg-js";
import { lookOf } from "./looks";
import type { Picture } from "./painting/Picture";
import { paintOnto, sceneOf } from "./painting/paintScene";
import { readWords } from "./painting/readWords";
import { styles } from "./painting/styles";
import { photoChanges } from "./photos/changePhoto";
import { fitTo } from "./photos/fitTo";
import { readPhoto } from "./photos/readPhoto";

/** What a picture is to show. The same wish always gives the same picture. */
export interface Wish {
  readonly words: string;
  readonly seed: number;
  /** In pixels. With a template, the photo's longer side gets as long as the longer one of them. */
  readonly width: number;
  readonly height: number;
  /** Its key on the wire. */
  readonly style?: string | undefined;
  /** Each model has a hand of its own. */
  readonly model?: string | undefined;
  /** How many times somebody has asked for more of it. */
  readonly strength?: number | undefined;
  /** What is to be done with the photos. */
  readonly template?: string | undefined;
}

/** Makes a picture from words, and perhaps from photos, as JPEG. */
export default function paint(wish: Wish, files: readonly Uint8Array[] = []): Uint8Array {
  const { words, seed, width, height, template, style, model, strength = 0 } = wish;
  const [photo, second] = files.map((file) => readPhoto(file, Math.max(width, height)));
  const change = photoChanges[template ?? ""];
  if (change && photo) return asJpeg(change({ photo, second, words, seed }));
  const { time, filters = [] } = lookOf(style, model);
  const scenery = { ...readWords(words), ...(time && { time }), strength };
  // A photo of a kind that can't be read gives a landscape.
  const picture = photo
    ? paintOnto(fitTo(photo, width, height), scenery, seed)
    : sceneOf(scenery, seed, width, height)();
  strengthenColours(picture, strength);
  return asJpeg(filters.reduce((shown, filter) => styles[filter](shown), picture));
}

function strengthenColours({ data }: Picture, strength: number): void {
  if (strength === 0) return;
  const more = 1 + Math.min(strength, 6) * 0.25;
  for (let at = 0; at < data.length; at += 4) {
    const grey = (data[at]! + data[at + 1]! + data[at + 2]!) / 3;
    for (let part = at; part < at + 3; part++) data[part] = grey + (data[part]! - grey) * more;
  }
}

const asJpeg = (picture: Picture) => jpeg.encode(picture, 88).data;
