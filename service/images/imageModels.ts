/*
 * Describes the styles and the models, with the options of each model for pictures from words and
 * from a photo. The list is both sent to callers and used to check their wishes, so an option
 * added here is offered and accepted alike. Each set of options comes from choice, which makes the
 * first one the preset value.
 */
import { pictureAddress } from "../drawings/pictures";

/** The styles that the local service draws, by their keys on the wire. */
const styleNames = {
  auto: "Auto",
  realistic: "Realistic",
  movie_style: "Cinematic",
  japanese_anime: "Anime",
  "3d_anime": "Toy",
  "3d_modeling": "Clay",
  pixel_art: "Pixels",
  comic: "Comic",
  cyberpunk: "Cyberpunk",
  fantasy_art: "Fantasy",
  oil_painting: "Oil",
  watercolor_painting: "Watercolour",
  colored_pencil_drawing: "Pencil",
} as const;
export type StyleKey = keyof typeof styleNames;
/**
 * Object.keys keeps the order of writing, since none of these keys is a whole number. "auto"
 * therefore stays first and becomes the preset where all styles are offered.
 */
export const styleKeys = Object.keys(styleNames) as [StyleKey, ...StyleKey[]];

type Several<T> = readonly [T, ...T[]];
/**
 * The type demands at least one option, so value is always there. Order matters: choice(4, 2, 1)
 * presets 4, choice(1, 2) presets 1.
 */
const choice = <T>(...options: Several<T>) => ({ options, value: options[0] });

export function styleOf(appOrigin: string, key: StyleKey) {
  return {
    style_type: key,
    style_name: styleNames[key],
    style_thumb: `${appOrigin}/api/drawn/styles/${key}.jpg`,
  };
}

/** The models that make pictures. Each offers something else. */
export function imageModels(appOrigin: string) {
  // The marks come after the two false flags and override them, but before args_option, which they
  // can't replace.
  const model = (key: string, name: string, description: string, argsOption: object, marks = {}) => ({
    model: key,
    name,
    description,
    icon_url: pictureAddress(appOrigin, name),
    is_new: false,
    is_star: false,
    ...marks,
    args_option: argsOption,
  });
  // Taking the first key apart keeps the proof that the list isn't empty; mapping the whole list
  // would give a plain array, which choice doesn't accept.
  const styles = (...[first, ...others]: Several<StyleKey>) =>
    choice(styleOf(appOrigin, first), ...others.map((key) => styleOf(appOrigin, key)));
  const painted = styles("watercolor_painting", "oil_painting", "colored_pencil_drawing", "comic");
  const all = styles(...styleKeys);
  // A model without an image2image entry refuses photos, and a missing option within an entry
  // means that the caller has nothing to choose there.
  return [
    model(
      "flux_pro",
      "Flux Pro",
      "Every style, also after a picture of yours",
      {
        text2image: {
          aspect_ratio_config: choice("1:1", "16:9", "9:16", "4:3", "3:4"),
          image_count: choice(1, 2, 3, 4),
          style_config: all,
        },
        image2image: {
          aspect_ratio_config: choice("1:1", "4:3", "3:4"),
          image_count: choice(1, 2),
          style_config: all,
        },
      },
      { is_star: true },
    ),
    model(
      "recraft3",
      "Recraft V3",
      "Drawn and painted by hand",
      {
        text2image: {
          aspect_ratio_config: choice("4:3", "3:4", "1:1"),
          image_count: choice(1, 2),
          style_config: painted,
        },
      },
      { is_new: true, is_star: true },
    ),
    model("dalle3", "DALL-E 3", "One picture at a time, in its own style", {
      text2image: { aspect_ratio_config: choice("1:1", "16:9", "9:16") },
    }),
    model("sd3_5", "Stable Diffusion 3.5", "Several pictures to choose from", {
      text2image: { aspect_ratio_config: choice("1:1"), image_count: choice(4, 2, 1) },
      image2image: { image_count: choice(4, 2, 1) },
    }),
  ];
}
