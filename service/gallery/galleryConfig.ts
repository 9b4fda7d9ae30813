/*
 * Builds two plain reply objects from fixed texts: the image tab's home page and the popups that
 * announce new features. Small local helpers fill in the repeated wire fields, and each entry adds
 * what opening it should start. Nothing is stored between calls; the result follows from the
 * origin, the imported styles and the picture helpers.
 */
import { offerPictures } from "../drawings/offerPictures";
import { styleKeys, styleOf } from "../images/imageModels";
import { exampleAddress } from "./examples";

/** What the image tab shows above the gallery, by its name in the reply. */
export function galleryConfigurations(appOrigin: string) {
  // The default type suits links to a place inside the app. The privacy banner has a full address
  // instead, so it passes "inner_browser" itself.
  const banner = (title: string, hue: number, button: string, link: string, type = "in_app") => {
    const { banner_image_url, banner_image_url_dark } = offerPictures(appOrigin, "banner", hue);
    return {
      ...{ title, btn_text: button, link, link_type: type },
      ...{ image: banner_image_url, image_dark: banner_image_url_dark },
    };
  };
  // The title also serves as description and route key: "Line drawing" becomes "line_drawing", so
  // rewording a title changes its key. `begins` is spread last, so its fields are added to the
  // common ones and would win over them.
  const template = (title: string, image: string, begins: object) => ({
    ...{ title, image, select_image: image, description: title, route_key: title.toLowerCase().replaceAll(" ", "_") },
    ...begins,
  });
  // The prompt and the photo's address go out empty; only the workflow's template is settled here.
  const workflow = (template: string) => ({
    create_info: { task_type: "workflow", workflow_param: { template, prompt: "", origin_url: "" } },
  });
  const example = (number: number) => exampleAddress(appOrigin, number);
  const toImage = { task_type: "text_to_image", model_type: "recraft3" };
  return {
    image_tool_home_page_config: {
      image_tool_above_the_fold_keys: [{ key: "sketch", label: "Sketch", image: example(13) }],
      image_tool_banner: [
        banner("Your words become a picture", 265, "Try it", "/ai_image"),
        banner("Draws while you still type", 170, "Begin", "/real_time_generate_image"),
        banner("Your photos stay yours", 20, "Read", `${appOrigin}/privacy`, "inner_browser"),
      ],
      image_tool_style_list: styleKeys.map((key) => ({ key, name: styleOf(appOrigin, key).style_name })),
      image_tool_templates: [
        template("Line drawing", example(55), workflow("lineart")),
        template("Somewhere else", example(16), { ...workflow("user_face_ref"), is_new: true }),
        template("A page of a children's book", example(15), { create_info: toImage }),
        template("A film from words", example(33), {
          create_info: { task_type: "text_to_video", model_type: "kling" },
        }),
        template("A photo that moves", example(46), {
          create_info: { task_type: "image_to_video", model_type: "svd" },
        }),
        template("Picture by picture", example(20), { jump_link: "/real_time_generate_image", jump_type: "in_app" }),
      ],
    },
  };
}

/** What is announced as new for pictures and films, when the service isn't started by a test. */
export function newFeaturesFor(appOrigin: string) {
  // The key follows from the id: 2 gives "feature_2". Ids count within one list, so both lists
  // start at 1. `opens` has to bring the `jump_link`, since the common fields hold only its type.
  const popup = (id: number, title: string, sub_title: string, image: string, opens: object) => ({
    ...{ id, title, sub_title, banner: image, key: `feature_${id}`, jump_link_type: "in_app" },
    ...opens,
  });
  const create = (task_type: string, model_type: string) => ({
    jump_link: "/quick_app",
    create_info: { task_type, model_type },
  });
  const example = (number: number) => exampleAddress(appOrigin, number);
  return {
    image_popup_list: [
      popup(1, "Drawn by hand", "Pictures like a watercolour", example(15), create("text_to_image", "recraft3")),
      popup(2, "Pictures while you type", "Each word changes the picture. Try it with your own.", example(27), {
        jump_link: "/real_time_generate_image",
      }),
    ],
    video_popup_list: [
      popup(1, "Films from words", "Say what happens, and how the camera moves.", example(31), {
        ...create("text_to_video", "kling"),
      }),
    ],
  };
}
