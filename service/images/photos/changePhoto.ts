import { fill, rectangle } from "../painting/fill";
import { type Colour, clamp, type Picture } from "../painting/Picture";
import { sceneOf } from "../painting/paintScene";
import { blur, brightness, recolour } from "../painting/pixels";
import { readWords } from "../painting/readWords";
import { styles } from "../painting/styles";
import { fitTo } from "./fitTo";

interface Materials {
  readonly photo: Picture;
  /** Where the template takes a second one. */
  readonly second?: Picture | undefined;
  readonly words: string;
  readonly seed: number;
}

const colourAt = ({ data }: Picture, at: number): Colour => [data[at]!, data[at + 1]!, data[at + 2]!];

/** What the templates do with the user's own photo, by their keys on the wire. Each leaves it recognisable. */
export const photoChanges: Readonly<Record<string, (materials: Materials) => Picture>> = {
  /** What is darker than its surroundings was drawn with a pencil. */
  lineart({ photo }) {
    const around = blur(photo, Math.min(photo.width, photo.height) * 0.009);
    return recolour(photo, (at, u, v) => {
      const [here, wide] = [brightness(photo.data, at), brightness(around, at)];
      const hatch = 1 - clamp(0.6 - here / 200) * (0.2 + 0.2 * Math.sin((u + v * 0.8) * 450));
      const paper = clamp((here + 9) / (wide + 6)) ** 5 * hatch;
      return [20 + paper * 230, 20 + paper * 229, 30 + paper * 214];
    });
  },

  real_to_anime: ({ photo }) => styles.anime(photo),

  /** Warm lights, blue shadows and a little more contrast. */
  onediff_old_photo_restore: ({ photo }) =>
    recolour(photo, (at) => {
      const light = brightness(photo.data, at) / 255;
      const curve = (value: number) => value + (value - 128) * 0.18;
      const [red, green, blue] = colourAt(photo, at);
      return [curve(red) + 34 * light - 6, curve(green) + 10 * light, curve(blue) - 30 * light + 22 * (1 - light)];
    }),

  /** The photo as a print that stands where the words say. */
  user_face_ref({ photo, words, seed }) {
    const [width, height] = [photo.width, photo.height];
    const scene = sceneOf(readWords(words), seed, width, height)();
    const print = fitTo(photo, Math.round(width * 0.5), Math.round(height * 0.5));
    const rim = Math.round(Math.min(width, height) * 0.02);
    const [left, top] = [Math.round(width * 0.25), Math.round(height * 0.3)];
    const [right, bottom] = [left + print.width, top + print.height];
    fill(scene, [rectangle(left, top + rim, right + rim * 2, bottom + rim * 2)], [16, 18, 40], 0.35);
    fill(scene, [rectangle(left - rim, top - rim, right + rim, bottom + rim)], [250, 247, 240]);
    for (let y = 0; y < print.height; y++) {
      const row = print.data.subarray(y * print.width * 4, (y + 1) * print.width * 4);
      scene.data.set(row, ((top + y) * width + left) * 4);
    }
    return scene;
  },

  /** The second photo lends its colours: their mean, and how far they lie apart. */
  style_transfer({ photo, second = photo }) {
    const [own, others] = [spreadOf(photo), spreadOf(second)];
    const borrow = (value: number, part: number) =>
      (value - own[part]!.mean) * clamp(others[part]!.spread / own[part]!.spread, 0.5, 2) + others[part]!.mean;
    return recolour(photo, (at) => {
      const [red, green, blue] = colourAt(photo, at);
      return [borrow(red, 0), borrow(green, 1), borrow(blue, 2)];
    });
  },

  /** Twice as large, with firmer edges: each pixel moves away from the mean of its neighbours. */
  sd_upscale({ photo }) {
    const large = fitTo(photo, photo.width * 2, photo.height * 2);
    const soft = blur(large, 1);
    return recolour(large, (at) => {
      const sharp = (part: number) => large.data[at + part]! * 1.8 - soft[at + part]! * 0.8;
      return [sharp(0), sharp(1), sharp(2)];
    });
  },
};

function spreadOf({ data }: Picture): readonly { readonly mean: number; readonly spread: number }[] {
  const count = data.length / 4;
  return [0, 1, 2].map((part) => {
    let [sum, squares] = [0, 0];
    for (let at = part; at < data.length; at += 4) {
      sum += data[at]!;
      squares += data[at]! ** 2;
    }
    const mean = sum / count;
    return { mean, spread: Math.sqrt(Math.max(1, squares / count - mean ** 2)) };
  });
}
