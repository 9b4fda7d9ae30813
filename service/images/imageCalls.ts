/*
 * Answers the calls that start pictures, follow them, list them and delete them. The two
 * long-running calls check the body against what a model or template offers, wait for the photos,
 * start a run and reply without waiting for its end; the caller then asks loop_result for its
 * state. Runs are shared through the service's state, and those that already exist are reached by
 * way of the signed-in user. The realtime picture takes a shorter way: its run lasts no seconds,
 * so its address is already in the reply.
 */
import type { Calls, LocalService } from "../Call";
import { ConfigScript } from "../config/ConfigScript";
import { envelope } from "../envelope";
import { type Fields, integer, isFields, object, optionalText, text } from "../fields";
import { signedInUser } from "../sessions";
import { imageModels, styleKeys, styleOf } from "./imageModels";
import { ownRun, pictureAddressesOf, type Run, recordOf, runsOf, startRun } from "./Run";
import { begun, optionOf, photosOf, refuse, seedOf } from "./readWish";
import { templates } from "./templates";

/** In pixels, of the longer side of a picture. */
const longestSide = 1024;
/** What the history doesn't list. */
const passing: readonly string[] = ["realtime_image", "artist_bot:text_to_img", "gen_image", "gen_video"];

/** What a model offers for pictures from words, or from a picture too. */
function offersOf({ control, appOrigin }: LocalService, key: string, fromPicture: boolean): Fields {
  // A list in the configuration replaces the built-in one as a whole; the default steps in only
  // where the key is undefined.
  const { image_gen_config_list: models = imageModels(appOrigin) } = control.of(ConfigScript).configurations;
  const model = (models as readonly Fields[]).find(({ model }) => model === key);
  // An unknown model leaves this undefined, and so does a known one without the wanted kind, so
  // both end in the same refusal. In the built-in list, dalle3 has no image2image and so takes no
  // photo.
  const offers = model && object(model, "args_option")[fromPicture ? "image2image" : "text2image"];
  return isFields(offers) ? offers : refuse(`"${key}" makes no such pictures`);
}

function sizeOf(ratio: string): Pick<Run["wish"], "width" | "height"> {
  const [width = 1, height = 1] = ratio.split(":").map(Number);
  // The longer side becomes 1024 and the other follows: "16:9" has a scale of 64 and gives 1024 by
  // 576, "3:4" has 256 and gives 768 by 1024.
  const scale = longestSide / Math.max(width, height);
  return { width: Math.round(width * scale), height: Math.round(height * scale) };
}

export const imageCalls: Calls = {
  "POST /image_tools/text_to_image": async (call) => {
    const { service, body } = call;
    const user = signedInUser(call);
    const [taskUid, words, model] = [text(body, "task_uid"), text(body, "prompt"), text(body, "model_type")];
    const photo = optionalText(body, "origin_url");
    const offers = offersOf(service, model, photo !== undefined);
    const ratio = optionOf(offers, "aspect_ratio_config", optionalText(body, "aspect_ratio"));
    // Styles are offered as objects but wished for by key, so an object is compared by its
    // style_type. Options that are plain values stay as they are.
    const styleKey = (style: unknown) => (isFields(style) ? style.style_type : style);
    const style = optionOf(offers, "style_config", optionalText(body, "image_style"), styleKey);
    // A missing count stays undefined and doesn't go through integer, which leaves the choice to
    // the model's offer.
    const wantedCount = body.image_count === undefined ? undefined : integer(body, "image_count");
    // The photos are awaited while the argument is built, so a photo that fails leaves no run
    // behind. Some offers lack a shape or a count, as sd3_5 does for a shape after a photo; "1:1"
    // and 1 fill those gaps.
    const run = startRun(service, user, {
      taskType: text(body, "task_type"),
      createInfo: body,
      wish: { words, model, style, seed: seedOf(taskUid), ...sizeOf(ratio ?? "1:1") },
      photos: await photosOf(call, photo),
      count: optionOf(offers, "image_count", wantedCount) ?? 1,
    });
    return begun(run);
  },

  "POST /image_tools/workflow": async (call) => {
    const { service, body } = call;
    const user = signedInUser(call);
    const [taskUid, key, words = ""] = [text(body, "task_uid"), text(body, "template"), optionalText(body, "prompt")];
    const [first, second] = [optionalText(body, "origin_url"), optionalText(body, "extra_image_url")];
    // The template has to be found first, since the checks below read from it which inputs it
    // needs.
    const template = templates.find((each) => each.key === key) ?? refuse(`There is no template "${key}"`);
    if (!first) refuse("This template changes a photo");
    if (template.secondPhoto && !second) refuse("This template needs a second photo");
    // Words of nothing but spaces count as missing.
    if (template.words && !words.trim()) refuse("This template needs words");
    const run = startRun(service, user, {
      taskType: "workflow",
      createInfo: { task_uid: taskUid, task_type: "workflow", workflow_param: body },
      wish: { words, template: key, seed: seedOf(taskUid), width: longestSide, height: longestSide },
      photos: await photosOf(call, first, second),
      count: 1,
    });
    return begun(run);
  },

  "POST /image_tools/loop_result": (call) => {
    // This call takes the id as a number, while delete_item takes it as text. Runs are filed under
    // text, hence the conversion.
    const run = ownRun(call.service.state, signedInUser(call), String(integer(call.body, "image_tools_id")));
    return envelope({ record: { ...recordOf(run, call.service.appOrigin), create_cmd: run.createInfo } });
  },

  "POST /image_tools/get_history_list": (call) => {
    const { service, body } = call;
    const user = signedInUser(call);
    const [category, limit, offset] = [text(body, "category"), integer(body, "limit"), integer(body, "offset")];
    const kindOf = ({ film }: Run) => (film ? "video" : "image");
    const runs = runsOf(service.state)
      .entries()
      .map(([, run]) => run)
      .filter((run) => run.userUid === user.uid && !passing.includes(run.taskType))
      .filter((run) => category === "all" || kindOf(run) === category)
      .sort((left, right) => right.askedAt - left.askedAt || right.id - left.id);
    // Offset and limit count within the filtered list, newest first: offset 20 with limit 10 gives
    // the 21st to the 30th run, and an offset past the end gives an empty list. Waiting times are
    // rounded up, so 2.1 seconds become 3.
    const list = runs.slice(offset, offset + limit).map((run) => ({
      ...recordOf(run, service.appOrigin),
      category: kindOf(run),
      create_info: run.createInfo,
      expect_wait_time: Math.ceil(run.seconds),
    }));
    return envelope({ history_list: list });
  },

  "POST /image_tools/delete_item": (call) => {
    const { state } = call.service;
    // Looking the run up as the user's own comes before the deletion, so somebody else's id
    // doesn't get that far.
    const { id } = ownRun(state, signedInUser(call), text(call.body, "image_tools_id"));
    runsOf(state).delete(String(id));
    return envelope({});
  },

  "POST /image_tools/get_realtime_image_config": ({ service: { appOrigin } }) =>
    envelope({
      supported_style_list: styleKeys.map((key) => {
        const { style_type: type, style_name: name, style_thumb: cover_url } = styleOf(appOrigin, key);
        return { type, name, cover_url };
      }),
    }),

  /** Nobody finds these pictures again. */
  "POST /image_tools/realtime_image": (call) => {
    const { service, body } = call;
    const [words, style] = [text(body, "prompt"), optionalText(body, "image_style")];
    if (style !== undefined && !(styleKeys as readonly string[]).includes(style))
      refuse(`There is no style "${style}"`);
    // The fixed seed makes the same words and style give the same picture each time. No model is
    // named, so the style is checked against all known keys instead of a model's offer.
    const run = startRun(service, signedInUser(call), {
      taskType: "realtime_image",
      createInfo: {},
      wish: { words, style, seed: 1, width: 512, height: 512 },
      photos: [],
      count: 1,
      seconds: 0,
    });
    return envelope({ url: pictureAddressesOf(run, service.appOrigin)[0], cost_time: 0.1 });
  },
};
