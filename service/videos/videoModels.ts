/*
 * Describes the models that make videos, with the options and sliders of each. The app's
 * configuration shows this list, and videoCalls reads it again to refuse what a model lacks, so a
 * change here alters both what is offered and what is accepted. Under args_option, a missing way
 * means that the model can't make such videos.
 */
import { pictureAddress } from "../drawings/pictures";
import { cameraKeys } from "./cameras";
import { effects, sampleFilmAddress } from "./samples";

/**
 * At least one option is required, so that there is a first one to be the default.
 */
type Several<T> = readonly [T, ...T[]];
/**
 * The first option is the default, so their order matters: choice(5, 10) has the value 5.
 */
const choice = <T>(...options: Several<T>) => ({ options, value: options[0] });

const freedom = { min: 0, max: 10, interval: 0.1, value: 5 };
const withoutWishes = { negative_prompt_support: false, negative_prompt_required: false };

/** The models that make videos. Each offers something else. */
export function videoModels(appOrigin: string) {
  // The marks are spread after is_new and is_star, and so replace the false ones.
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
  // The first camera is split off because a mapped array doesn't prove to the compiler that it has
  // one, as choice demands.
  const [camera, ...cameras] = cameraKeys.slice(0, 11).map((type) => ({ type, range: 0 }));
  // Ids count from 1, and the sample film's name has the same number: the second effect has the id
  // 2 and the film "effect-2".
  const [effect, ...others] = effects.map(({ title, prompt }, index) => ({
    title,
    prompt,
    template_id: index + 1,
    thumb_video: sampleFilmAddress(appOrigin, `effect-${index + 1}`),
  }));
  // Used for both ways. The shape and the camera are added for words only, since with a picture
  // the film takes its ratio from that.
  const kling = {
    duration_config: choice(5, 10),
    mode_config: choice("std", "pro"),
    creative_ratio_config: freedom,
    negative_prompt_support: true,
    negative_prompt_required: false,
  };
  const pixverse = {
    ...withoutWishes,
    duration_config: choice(5, 8),
    mode_config: choice("std", "pro"),
    quality_config: choice("360p", "540p"),
    template_config: choice(effect!, ...others),
  };
  return [
    model(
      "kling",
      "Kling",
      "The camera moves as you like, and a second picture can be the end",
      {
        image2video: kling,
        text2video: {
          ...kling,
          aspect_ratio_config: choice("16:9", "9:16", "1:1"),
          camera_control_config: choice(camera!, ...cameras),
        },
      },
      { is_star: true },
    ),
    model(
      "minimax",
      "Hailuo",
      "From words alone",
      {
        text2video: { ...withoutWishes, duration_config: choice(3, 6), aspect_ratio_config: choice("9:16", "16:9") },
      },
      { is_new: true },
    ),
    model(
      "pixverse",
      "Pixverse",
      "Ready effects for your pictures",
      { image2video: pixverse, text2video: { ...pixverse, aspect_ratio_config: choice("1:1", "16:9", "9:16") } },
      { is_new: true, is_star: true },
    ),
    model("svd", "SVD", "Lets a picture move a little", {
      image2video: {
        ...withoutWishes,
        duration_config: choice(2),
        creative_ratio_config: freedom,
        motion_config: { min: 0, max: 255, interval: 1, value: 45 },
        seed_config: { min: 0, max: 2 ** 31 - 1, interval: 1, value: 0 },
      },
    }),
  ];
}
