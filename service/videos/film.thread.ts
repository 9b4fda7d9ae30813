import { createRequire } from "node:module";
import { emptyPicture, type Picture } from "../images/painting/Picture";
import { paintOnto, sceneOf } from "../images/painting/paintScene";
import { readWords } from "../images/painting/readWords";
import { fitTo } from "../images/photos/fitTo";
import { readPhoto } from "../images/photos/readPhoto";
import { cameraOf, seenBy } from "./cameras";
import { finishFilm } from "./finishFilm";

const { createH264MP4Encoder } = createRequire(import.meta.url)(
  "h264-mp4-encoder",
) as typeof import("h264-mp4-encoder");

/** What a film is to show. The same wish always gives the same one. */
export interface FilmWish {
  readonly words: string;
  readonly seed: number;
  /** In pixels, both even. */
  readonly width: number;
  readonly height: number;
  readonly seconds: number;
  /** Pictures a second. */
  readonly rate?: number | undefined;
  /** How the camera moves, by its key on the wire, and how strongly, from -10 to 10. */
  readonly camera?: string | undefined;
  readonly strength?: number | undefined;
  /** How much a photo moves, from 0 to 255. */
  readonly motion?: number | undefined;
  readonly hasMusic?: boolean;
}

/** A film as MP4. With a photo it begins with that, and ends with the second one, or with what the words add to it. */
export default async function film(wish: FilmWish, files: readonly Uint8Array[] = []): Promise<Uint8Array> {
  const {
    words,
    seed,
    width,
    height,
    seconds,
    rate = 24,
    camera = "none",
    strength = 0,
    motion = 45,
    hasMusic = false,
  } = wish;
  const scenery = readWords(words);
  const [first, last] = files.map((file) => readPhoto(file, Math.max(width, height) * 1.5));
  const paint = first
    ? photoFilm(
        fitTo(first, width, height),
        (begin) => (last ? fitTo(last, width, height) : paintOnto(copyOf(begin), scenery, seed)),
        motion / 300,
      )
    : sceneFilm(sceneOf(scenery, seed, width, height));
  const lookAt = cameraOf(camera, strength);

  const encoder = await createH264MP4Encoder();
  // One whole picture a second: a seek starts there.
  Object.assign(encoder, {
    width,
    height,
    frameRate: rate,
    quantizationParameter: 26,
    speed: 10,
    groupOfPictures: rate,
  });
  encoder.initialize();
  const count = Math.round(seconds * rate);
  for (let frame = 0; frame < count; frame++) {
    const part = frame / Math.max(1, count - 1);
    const picture = paint(part, frame / rate);
    encoder.addFrameRgba((lookAt ? seenBy(picture, lookAt(part)) : picture).data as Uint8Array);
  }
  encoder.finalize();
  const file = encoder.FS.readFile(encoder.outputFilename);
  encoder.delete(); // its memory isn't the garbage collector's
  return finishFilm(file, hasMusic);
}

type Painter = (part: number, moment: number) => Picture;

const sceneFilm =
  (scene: (moment: number) => Picture): Painter =>
  (_part, moment) =>
    scene(moment);

const copyOf = (picture: Picture): Picture => ({ ...picture, data: picture.data.slice() });

/** The first picture comes nearer and goes back, while the second one comes through until it is alone. */
function photoFilm(begin: Picture, endFor: (begin: Picture) => Picture, motion: number): Painter {
  const end = endFor(begin);
  const mixed = emptyPicture(begin.width, begin.height);
  return (part) => {
    const share = Math.min(1, Math.max(0, (part - 0.3) / 0.6));
    for (let at = 0; at < mixed.data.length; at++) {
      mixed.data[at] = begin.data[at]! + (end.data[at]! - begin.data[at]!) * share;
    }
    return seenBy(mixed, { x: 0.5, y: 0.5, zoom: 1 + motion * Math.sin(Math.PI * part), roll: 0 });
  };
}
