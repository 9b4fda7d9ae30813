/*
 * Checks that `AppConfigRecord` loses nothing between reading a reply and writing it back, and
 * that a reply with one wrong part is refused whole. Small samples with the service's snake_case
 * names are built first and then combined in `everything`, where several of them appear in more
 * than one place. They are shared by reference, so a test that changed one would change it
 * wherever it is used. The last test feeds small broken replies and looks for the field's name in
 * the error.
 */
import { expect, test } from "vitest";
import { AppConfigRecord } from "./AppConfigRecord";

/** An object whose fields hold their own names, also where an enumeration has other texts. */
const texts = (names: string) => Object.fromEntries(names.split(" ").map((name) => [name, name]));

/**
 * Names that several banners share. They are interpolated into longer lists, which `texts` splits
 * at single spaces, so a double or trailing space would add an empty key.
 */
const colours =
  "button_bg_color button_bg_color_dark button_text_color button_text_color_dark text_color text_color_dark";
const model = {
  ...texts("description icon_url key level name short_name tag usage_module use_model"),
  capabilities: ["tools", "taste"],
  recommend: true,
};
const modelKeys = { advance: ["a"], basic: ["b"], inference: ["c"] };
/**
 * With the six shared colours this fills all seventeen fields of `BannerItem`. The `scene` is
 * "scene", which isn't in `BannerSceneEnum`, so the round trip also shows that unknown enumeration
 * texts are kept.
 */
const banner = texts(
  `banner_image_url banner_image_url_dark bg_color bg_color_dark button_wording client_type jump_link jump_type key scene text ${colours}`,
);
/**
 * Three cases of an optional list: filled, empty, and holding an object without fields. Both `[]`
 * and `[{}]` have to come back as they are rather than vanish.
 */
const banners = { discover_ad: [banner], image_ad: [], operation_ad: [{}] };
const card = texts(
  "ver_exp banner_image_url banner_image_url_dark client_type content content_color content_color_dark jump_link jump_type key title title_color title_color_dark",
);
/**
 * "recommend" is in `PopularToolTagEnum` and "seasonal" isn't; both have to survive in the same
 * list.
 */
const tool = { ...texts("icon icon_dark jump_link jump_type key title"), tag: ["recommend", "seasonal"] };
const tools = { image_tool_list: [{}], popular_tool_list: [tool] };
const aiImage = texts(
  "bg_color bg_color_dark bg_image_url bg_image_url_dark content jump_link jump_type key text_color text_color_dark title",
);
const workflowParam = texts("origin_url prompt template");
const createInfo = { ...texts("model_type task_type"), workflow_param: workflowParam };
/**
 * `value` is the first option itself: `choice(5, 10)` gives `{ options: [5, 10], value: 5 }`.
 * Without an option, `value` would be undefined.
 */
const choice = <T>(...options: T[]) => ({ options, value: options[0] });
const ratios = choice("16:9", "1:1");
const range = { max: 9, min: 1 };
const pictureRange = { aspect_ratio_range: { max: 2.5, min: 0.5 }, size_range: { height: range, width: range } };
const scale = { interval: 0.1, max: 10, min: 0, value: 5 };
const style = texts("style_name style_thumb style_type");
/**
 * The dark background is `bg_dark_color` here, not `bg_color_dark` as in the banners, to match
 * `bgDarkColor` in `MediaPopupConfig`.
 */
const popup = {
  ...texts("banner bg_color bg_dark_color jump_link jump_link_type key router_key sub_title title"),
  create_info: createInfo,
  id: 7,
};
/**
 * Everything an image or video model needs besides `args_option`, which each use adds.
 */
const generator = { ...texts("description icon_url model name"), is_new: true, is_star: false };
/**
 * Just the three fields that `VideoGenModeConfig` requires. `image2video` uses them as they stand,
 * and `text2video` adds all the optional ones.
 */
const videoMode = {
  duration_config: choice(5, 10),
  negative_prompt_required: false,
  negative_prompt_support: true,
};
/**
 * The inner `null` has to survive, because `mapOf(anyJson)` takes any content. A `null` for an
 * optional field of a record is dropped instead, as the first test shows.
 */
const payload = { model_type: "m", deep: { list: [1, null] } };
const engine = texts("engine_type icon id name");

/**
 * The round trip proves something just for the keys present here, so a field added to a record
 * needs a value in this object too. Empty objects, as in `image_popup_list`, stand for entries
 * whose fields are all absent.
 */
const everything = {
  ai_image_list: [aiImage],
  all_model_list: [model],
  audio_page: {
    banners: [
      texts(
        `background_color background_image_url background_image_url_narrow button_wording image_url_narrow image_url jump_link jump_type text ${colours}`,
      ),
    ],
  },
  banners,
  complex_answer_length: 3,
  country_list_one: "DE",
  custom_bot_model_list: [],
  custom_bot_model_list_v2: modelKeys,
  discover_recommend_list: [card],
  ext_home_ad: texts("ads_content ads_desc ads_icon button_link button_text end_time id layout start_time"),
  home_coming: { ...texts("end_time start_time url"), enable: false },
  image_gen_config_list: [
    {
      ...generator,
      args_option: {
        image2image: { origin_url_config: { range_config: pictureRange } },
        text2image: {
          aspect_ratio_config: ratios,
          image_count: choice(1, 4),
          scene_config: choice(texts("scene_name scene_thumb scene_type")),
          style_config: choice(style),
        },
      },
    },
  ],
  image_popup_list: [popup, {}],
  image_tool_home_page_config: {
    image_tool_above_the_fold_keys: [texts("image key label")],
    image_tool_banner: [
      texts(
        `bg_color bg_color_dark btn_text icon image image_dark image_for_narrow image_for_wide link link_type title ${colours}`,
      ),
    ],
    image_tool_style_list: [texts("key name")],
    image_tool_templates: [
      {
        ...texts("description image jump_link jump_type key route_key select_image title"),
        ai_image_list: [aiImage],
        banners,
        create_info: createInfo,
        discover_recommend_list: [card],
        is_new: true,
        payload: workflowParam,
        popular_bot_list: ["b"],
        tool_list: tools,
      },
    ],
  },
  tessor_knowledge_source_list: [texts("description icon_url key name select_icon_url skill_uid")],
  tessor_model_list: [model],
  tessor_model_list_v2: { advance: [model], basic: [], inference: [model] },
  tessor_model_list_v3: modelKeys,
  tessor_more_model_list: [model],
  new_skill_notify: texts("content tag"),
  pika_effect: [texts("effect name thumbnail_path thumbnail_video_path")],
  pixverse_template_list: [
    { ...texts("display_name display_prompt thumbnail_path thumbnail_video_path"), template_id: 1 },
  ],
  popular_bot_list: ["b"],
  profession_prompt_list: [{ ...texts("profession type"), items: [texts("command detail title")] }],
  profession_translate_engine_list: {
    parallel_translate_engine: [engine],
    translate_engine: [{ ...engine, is_advanced: true }],
  },
  profession_translate_feature_list: [{ ...texts("id name"), match_urls: ["u"] }],
  se_ad: texts("desc id link pic title"),
  site_match_config_list: [{ ...texts("id label url"), paths: [texts("id label path")] }],
  skill_card_models: [{ skill_card: "skill_card", models: ["m"] }],
  skill_config_list: [{ ...texts("description icon icon_with_background skill_name uid"), quick_reply_list: ["q"] }],
  smart_action_url: ["u"],
  task_type_list: { any: [1, { thing: null }] },
  tool_config: {
    category_list: [{ ...texts("key name"), tool_type_list: ["t"] }],
    tool_list: [{ ...texts("description icon key name tool_type url"), disable_in_entry_bar: true }],
  },
  tool_list: tools,
  translate_free_api_timeout_ms: 500,
  video_gen_config_list: [
    {
      ...generator,
      args_option: {
        image2video: videoMode,
        text2video: {
          ...videoMode,
          aspect_ratio_config: ratios,
          camera_control_config: choice({ range: 0.5, type: "pan" }),
          creative_ratio_config: scale,
          first_frame_config: {},
          last_frame_config: { range_config: pictureRange },
          mode_config: choice("std"),
          motion_config: scale,
          quality_config: choice("720p"),
          seed_config: scale,
          style_config: choice(texts("prompt style_key thumb_video title")),
          template_config: choice({ ...texts("prompt thumb_video title"), template_id: 2 }),
        },
      },
    },
  ],
  video_page: {
    banners: [
      texts(`button_wording client_type_tag icon_image_url image_url jump_link jump_type text video_url ${colours}`),
    ],
    quick_actions: [{ ...texts("badge description image_url key title video_url"), payload }],
    showcase: [{ ...texts("description group_key image_url model_name model_type video_url"), payload }],
  },
  video_popup_list: [popup],
  web_ad: texts("ads_content button_link id layout"),
  workflow_config_list: [
    {
      ...texts("name template thumb_url"),
      args_option: {
        extra_image_url_config: { name: "n" },
        origin_url_config: { name: "n", range_config: pictureRange, required: true },
        prompt_config: { name: "n", required: false },
        style_config: { name: "n", required: true, ...choice(style) },
        template_aspect_ratio_config: {
          custom_range: { height: [1, 2], width: [3, 4] },
          name: "n",
          options: [texts("label value"), {}],
          required: true,
          support_custom: false,
          value: {},
        },
        upscale_config: { name: "n", required: true },
      },
    },
  ],
};

test("every configuration is written back as it came, also what this version doesn't know or use", () => {
  expect(AppConfigRecord.write(AppConfigRecord.read(everything))).toEqual(everything);
  // An optional field sent as `null` counts as absent and isn't written back, whereas an empty
  // list is a value and stays.
  expect(AppConfigRecord.write(AppConfigRecord.read({ all_model_list: [], banners: null }))).toEqual({
    all_model_list: [],
  });
});

// Each row pairs a reply with the field expected in the error, in camelCase though the reply is in
// snake_case. The rows cover missing required fields, a wrong element in a list and a number in
// place of an enumeration text. Where several fields are missing, the row expects the first one
// declared: an empty `workflow_param` also lacks `prompt` and `template`, yet the test looks for
// `originUrl`.
test.each([
  [{ tessor_knowledge_source_list: [texts("description icon_url name select_icon_url skill_uid")] }, "key"],
  [
    { image_tool_home_page_config: { image_tool_templates: [texts("description image route_key select_image")] } },
    "title",
  ],
  [{ popular_bot_list: ["b", 1] }, "popularBotList"],
  [{ banners: { operation_ad: [{ jump_type: 1 }] } }, "jumpType"],
  [{ image_popup_list: [{ create_info: { task_type: "workflow", workflow_param: {} } }] }, "originUrl"],
  [{ video_gen_config_list: [{ ...generator, args_option: { text2video: {} } }] }, "durationConfig"],
  [{ tool_config: { tool_list: [] } }, "categoryList"],
])("%j fails as a whole", (reply, field) => {
  // `read` runs inside a function so that `expect` can catch its error. A string given to
  // `toThrow` has to occur somewhere in the message.
  expect(() => AppConfigRecord.read(reply)).toThrow(field);
});
