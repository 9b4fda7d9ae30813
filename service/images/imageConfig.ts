import { pictureAddress } from "../drawings/pictures";
import { imageModels, styleKeys, styleOf } from "./imageModels";
import { templates } from "./templates";

/** What the service offers for pictures, by the names in the reply. */
export function imageConfigurations(appOrigin: string) {
  const picture = (name: string) => pictureAddress(appOrigin, name);
  const card = (title: string, description: string, create: object) => ({
    title,
    description,
    image: picture(title),
    select_image: picture(title),
    route_key: title.toLowerCase().replaceAll(" ", "_"),
    create_info: create,
  });
  return {
    image_gen_config_list: imageModels(appOrigin),
    image_tool_home_page_config: {
      image_tool_above_the_fold_keys: [{ key: "sketch", label: "Sketch", image: picture("Sketch") }],
      image_tool_banner: [
        {
          title: "Turn a photo into a painting",
          btn_text: "Try it",
          image: picture("Painting"),
          link: "/ai_image",
          link_type: "in_app",
          bg_color: "#E8E1FF",
          bg_color_dark: "#2B2350",
        },
      ],
      image_tool_style_list: styleKeys.map((key) => ({ key, name: styleOf(appOrigin, key).style_name })),
      image_tool_templates: [
        card("Line drawing", "Only the lines of a photo", {
          task_type: "workflow",
          workflow_param: { template: "lineart", prompt: "", origin_url: "" },
        }),
        card("Storybook", "Draws a page of a children's book", { task_type: "text_to_image", model_type: "recraft3" }),
      ],
    },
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

const photoInput = (name: string, required: boolean) => {
  const anySize = { max: 8192, min: 64 };
  const range_config = { aspect_ratio_range: { max: 4, min: 0.25 }, size_range: { height: anySize, width: anySize } };
  return { name, required, range_config };
};
