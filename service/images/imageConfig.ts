/*
 * Puts together the picture part of the configuration: the models, one entry for the start page,
 * and for each template the inputs that a caller has to send. An input that a template doesn't
 * need is left out of its args_option altogether, because spreading a falsy value adds nothing.
 */
import { pictureAddress } from "../drawings/pictures";
import { imageModels } from "./imageModels";
import { templates } from "./templates";

/** What the service offers for pictures, by the names in the reply. */
export function imageConfigurations(appOrigin: string) {
  const picture = (name: string) => pictureAddress(appOrigin, name);
  return {
    image_gen_config_list: imageModels(appOrigin),
    ai_image_list: [
      {
        key: "portrait",
        title: "Portraits",
        content: "Yourself as an oil painting",
        bg_image_url: picture("Portraits"),
        jump_link: "/ai_image",
        jump_type: "in_app",
      },
    ],
    workflow_config_list: templates.map(({ key, name, words, secondPhoto }) => ({
      name,
      template: key,
      thumb_url: picture(name),
      args_option: {
        origin_url_config: photoInput("origin_url", true),
        ...(secondPhoto && { extra_image_url_config: photoInput(secondPhoto, true) }),
        ...(words && { prompt_config: { name: "prompt", required: true } }),
        ...(key === "sd_upscale" && { upscale_config: { name: "upscale", required: true } }),
      },
    })),
  };
}

/**
 * As a constant, this exists only once the module has been evaluated; calling imageConfigurations
 * while the modules still load would throw.
 */
const photoInput = (name: string, required: boolean) => {
  const anySize = { max: 8192, min: 64 };
  // The two ratios are each other's inverse, so lying and standing photos have the same limit:
  // 4000 by 1000 just fits.
  const range_config = { aspect_ratio_range: { max: 4, min: 0.25 }, size_range: { height: anySize, width: anySize } };
  return { name, required, range_config };
};
