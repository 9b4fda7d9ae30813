/*
 * Builds one reply object that describes the picture tools: the image tab, the list of picture
 * ideas and the options of each workflow. Pieces used more than once, such as the styles and the
 * limits for a source photo, are made first and then placed wherever they're needed. The limits
 * are only stated here; nothing in this code checks a photo against them.
 */
import { pictureAddress } from "./pictures";

/** What the service offers for pictures. The keys are the wire's. */
export function imageConfigurations(appOrigin: string) {
  const picture = (name: string) => pictureAddress(appOrigin, name);
  const anySize = { max: 4096, min: 256 };
  // Both workflows share this object, so a changed limit holds for both. The ratio's bounds are
  // each other's inverse (1 / 2.5 = 0.4), so upright and wide photos are treated alike. A photo of
  // 4096 by 1000 has allowed sides but falls outside the ratio.
  const sourcePicture = {
    name: "origin_url",
    required: true,
    range_config: {
      aspect_ratio_range: { max: 2.5, min: 0.4 },
      size_range: { height: anySize, width: anySize },
    },
  };
  // Feeds both the gallery's style list and the options of "New sky", whose `value` is the first
  // entry, so the order here matters. "Ink" gets the type "ink".
  const styles = ["Ink", "Watercolour", "Clay"].map((name) => ({
    style_name: name,
    style_thumb: picture(name),
    style_type: name.toLowerCase(),
  }));
  // The title also names the picture and gives the route key: "New sky" becomes "new_sky".
  // Rewording a title therefore changes its address and its key too.
  const template = (title: string, description: string, create: object) => ({
    title,
    description,
    image: picture(title),
    select_image: picture(title),
    route_key: title.toLowerCase().replaceAll(" ", "_"),
    create_info: create,
  });
  // The workflow name "new_sky" is written out in the gallery's template and again in the workflow
  // list, so a rename has to touch both. The custom range of "Enlarge" repeats the limits of
  // `anySize`, but as pairs of least and greatest.
  return {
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
      image_tool_style_list: styles.map(({ style_type, style_name }) => ({ key: style_type, name: style_name })),
      image_tool_templates: [
        template("New sky", "Changes the weather in a photo", {
          task_type: "workflow",
          workflow_param: { template: "new_sky", prompt: "", origin_url: "" },
        }),
        template("Storybook", "Draws a page of a children's book", { task_type: "text_to_image", model_type: "brush" }),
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
    workflow_config_list: [
      {
        name: "New sky",
        template: "new_sky",
        thumb_url: picture("New sky"),
        args_option: {
          origin_url_config: sourcePicture,
          prompt_config: { name: "prompt", required: false },
          style_config: { name: "style", options: styles, value: styles[0] },
        },
      },
      {
        name: "Enlarge",
        template: "enlarge",
        thumb_url: picture("Enlarge"),
        args_option: {
          origin_url_config: sourcePicture,
          upscale_config: { name: "upscale", required: true },
          template_aspect_ratio_config: {
            name: "ratio",
            options: [
              { label: "Square", value: "1:1" },
              { label: "Wide", value: "16:9" },
            ],
            support_custom: true,
            custom_range: { height: [256, 4096], width: [256, 4096] },
          },
        },
      },
    ],
  };
}
