/*
 * Turns a running number into a gallery example. `drawnExample` splits the number into a row and a
 * place and derives scene, seed and style from them, so the listing and the later request for the
 * picture agree on what it shows. `galleryItem` wraps that into an entry, but takes the films' row
 * from the samples instead.
 */
import { type StyleKey, styleKeys } from "../images/imageModels";
import { sampleFilmAddress, samplePictureAddress, samples } from "../videos/samples";

/** What the examples show. Each row has all of them. */
const scenes = [
  "a fox in the snow",
  "a red boat on the lake at dawn",
  "a castle on a hill in spring",
  "two swans on a lake in the fog",
  "a lion in the desert at sunset",
  "a house in the forest at night",
  "a whale in the sea",
  "a horse on a meadow in autumn",
  "a pagoda in spring",
  "three butterflies on a summer meadow",
  "an owl in the forest at night",
  "a train in the mountains, snow",
  "a panda in the forest",
  "a dragon over a castle",
  "a penguin in the snow",
  "a dolphin in the sea at sunset",
  "a church in the mountains",
  "a camel in the desert",
  "a flamingo by the lake",
  "a bear in the forest, rain",
  "a rocket in space",
  "a cat by the lake, summer day",
  "an elephant on a meadow at dawn",
  "a sailing boat on the sea at night",
] as const;

/**
 * These take turns in the rows that have no style of their own.
 */
const paintedByHand: readonly StyleKey[] = ["watercolor_painting", "oil_painting", "colored_pencil_drawing", "comic"];
/** The films, one model's own row, and the styles. */
const rows = ["films", "recraft3", ...styleKeys.filter((key) => key !== "auto")] as const;

export interface DrawnExample {
  readonly words: string;
  readonly seed: number;
  readonly style: StyleKey;
}

/** What the picture with this number shows. Those of one row follow each other in steps of the number of rows. */
export function drawnExample(number: number): DrawnExample {
  const [row, place] = [number % rows.length, Math.floor(number / rows.length)];
  // Each row starts five scenes after the one before, so that neighbours differ, and has shown all
  // 24 after 24 places. Number 1 is row 1, "recraft3", at place 0: scene 5, "a house in the forest
  // at night", with seed 8 in "watercolor_painting".
  const scene = (place + row * 5) % scenes.length;
  const key = rows[row]!;
  const style = key === "recraft3" || key === "films" ? paintedByHand[place % paintedByHand.length]! : key;
  // The seed follows from the scene alone. The painting threads keep scenes without regard to the
  // seed, so one that varied for the same words would have no effect there.
  return { words: scenes[scene]!, seed: scene + 3, style };
}

export const exampleAddress = (appOrigin: string, number: number) => `${appOrigin}/api/examples/${number}.jpg`;

/** An example as the gallery lists it, with what a page needs to make the same. */
export function galleryItem(appOrigin: string, number: number, isPainted: boolean): object {
  const common = { uid: `example-${number}`, seq: number };
  const row = rows[number % rows.length];
  if (row === "films") {
    // Films count from 1: number 0 is film 1, with the sample at index 0. Past the last sample the
    // prompts start over, while the number in the film's address goes on.
    const film = Math.floor(number / rows.length) + 1;
    const { words: prompt, camera } = samples[(film - 1) % samples.length]!;
    return {
      ...common,
      key: "imageAnimator",
      image: isPainted ? samplePictureAddress(appOrigin, String(film)) : exampleAddress(appOrigin, number),
      video: sampleFilmAddress(appOrigin, String(film)),
      payload: {
        ...{ model_type: "kling", task_type: "text_to_video", prompt, aspect_ratio: "1:1" },
        camera_control: { type: camera, range: 0 },
      },
    };
  }
  const { words: prompt, style: image_style } = drawnExample(number);
  // The films have returned above, so what is left is "recraft3" or a style's row.
  const model_type = row === "recraft3" ? "recraft3" : "flux_pro";
  return {
    ...common,
    key: "imageGenerator",
    image: exampleAddress(appOrigin, number),
    payload: { model_type, task_type: "text_to_image", image_style, prompt, aspect_ratio: "3:4", image_count: 1 },
  };
}
