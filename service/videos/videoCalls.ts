/*
 * Answers the requests for a video, made either from words or from a picture. Both go through
 * beginVideo, which checks the user, fetches the photos and lets readFilmWish turn the request's
 * fields into a film description, held against what the chosen model offers. It then starts a run
 * and replies at once, while endWithFilm makes the film in the background. When that is done, the
 * run in the service's state gets the time it really took in place of the estimate.
 */
import type { Call, Calls, LocalService } from "../Call";
import { ConfigScript } from "../config/ConfigScript";
import { type Fields, isFields, object, optionalText, text } from "../fields";
import { photoAt } from "../images/photoAt";
import { type Run, runsOf, startRun } from "../images/Run";
import { begun, optionOf, photosOf, refuse, seedOf } from "../images/readWish";
import { signedInUser } from "../sessions";
import { filmOf } from "./films";
import { photoRatio } from "./photoRatio";
import { videoModels } from "./videoModels";

/** In pixels, of a film's shorter side. */
const shortestSide = 360;

/** What a model offers for videos from words, or from a picture. */
function offersOf({ control, appOrigin }: LocalService, key: string, way: "image2video" | "text2video"): Fields {
  // The script's own list goes first, so a script that replaces the models also changes what is
  // accepted here. The built-in models serve only where it has none.
  const { video_gen_config_list: models = videoModels(appOrigin) } = control.of(ConfigScript).configurations;
  const model = (models as readonly Fields[]).find(({ model }) => model === key);
  // An unknown model and a known one that lacks this way both end in the refusal below: "minimax"
  // has no image2video, for example.
  const offers = model && object(model, "args_option")[way];
  return isFields(offers) ? offers : refuse(`"${key}" makes no such videos`);
}

/** Numbers come as texts, and empty ones where the model has no such slider. */
function amountOf(offers: Fields, name: string, wanted: string | undefined): number | undefined {
  const range = offers[name] as Readonly<Record<"min" | "max" | "value", number>> | undefined;
  // Without a slider the app says "0.0" in one place, and nothing in the others.
  if (!range) return Number(wanted || 0) === 0 ? undefined : refuse(`"${name}" can't be chosen`);
  // An empty or absent text takes the slider's own value. "0" isn't empty, so it counts as chosen.
  const amount = wanted ? Number(wanted) : range.value;
  // A text that isn't a number becomes NaN, which fails both comparisons and is refused too.
  return amount >= range.min && amount <= range.max ? amount : refuse(`"${name}" has no ${wanted}`);
}

/**
 * Some options are plain values and others are records. A camera is known by its "type" and a
 * template by its "template_id", so the rest of the record plays no part.
 */
const keyIn = (name: string) => (option: unknown) => (isFields(option) ? option[name] : option);

/** Both sides are even, as films need it. */
function sizeOf(ratio: number, side: number) {
  // The shorter side keeps the given length and the other one grows: 16:9 with 360 gives 640 by
  // 360, and 9:16 gives 360 by 640. A length of 405.4 becomes 406.
  const even = (length: number) => Math.round(length / 2) * 2;
  return { width: even(side * Math.max(1, ratio)), height: even(side / Math.min(1, ratio)) };
}

/** What the film is to show. Whatever the model doesn't offer is refused. */
async function readFilmWish({ service, body }: Call, way: "image2video" | "text2video", photos: readonly string[]) {
  const [taskUid, model, words = ""] = [text(body, "task_uid"), text(body, "model_type"), optionalText(body, "prompt")];
  const offers = offersOf(service, model, way);
  const seconds = optionOf(offers, "duration_config", Number(text(body, "duration")))!;
  const mode = optionOf(offers, "mode_config", optionalText(body, "mode"));
  const quality = optionOf(offers, "quality_config", optionalText(body, "quality"));
  const shape = optionOf(offers, "aspect_ratio_config", optionalText(body, "aspect_ratio"));
  const camera = isFields(body.camera_control) ? body.camera_control : undefined;
  // Undefined without a seed slider, and 0 where svd's slider is left alone. Both fall back below
  // to a seed from the task's uid, so 0 can't be chosen as a seed of its own.
  const seed = amountOf(offers, "seed_config", optionalText(body, "seed"));
  const undesired = optionalText(body, "negative_prompt");
  // This call and the next one serve only to refuse what isn't offered; their results don't go
  // into the film. A template_id of null counts as none.
  optionOf(offers, "template_config", body.template_id ?? undefined, keyIn("template_id"));
  amountOf(offers, "creative_ratio_config", optionalText(body, "cfg_scale"));
  if (undesired && !offers.negative_prompt_support) refuse("This model takes no undesired content");
  if (way === "text2video" && !words) refuse("A video without a picture needs words");
  if (way === "image2video" && !photos[0]) refuse("There is no picture to begin with");
  if (photos[1] && (model !== "kling" || seconds > 5)) refuse("Only a short video can end with a second picture");
  if (mode === "pro" && model === "pixverse" && seconds > 5) refuse("This mode makes short videos only");
  // "16:9" becomes 16 and 9. Without a shape 9 to 16 holds, but the ratio of a first photo goes
  // before either.
  const [width = 9, height = 16] = shape?.split(":").map(Number) ?? [];
  const ratio = photos[0] ? photoRatio(await photoAt(service, photos[0])) : undefined;
  return {
    words: without(words, undesired),
    seed: seed || seedOf(taskUid),
    ...sizeOf(ratio ?? width / height, quality === "540p" ? 540 : shortestSide),
    seconds,
    rate: mode === "pro" ? 30 : 20,
    camera: optionOf(offers, "camera_control_config", camera && text(camera, "type"), keyIn("type")),
    strength: Number(camera?.range ?? 0),
    hasMusic: true,
    motion: amountOf(offers, "motion_config", optionalText(body, "motion_bucket_id")),
  };
}

/** Begins a film. The run ends when it is there. */
async function beginVideo(call: Call, way: "image2video" | "text2video", ...photoNames: readonly string[]) {
  const { service, body } = call;
  const user = signedInUser(call);
  // An empty address counts as no photo. For videos from words there are no names, so nothing is
  // looked for.
  const photos = await photosOf(call, ...photoNames.map((name) => optionalText(body, name) || undefined));
  const film = await readFilmWish(call, way, photos);
  const { seed, width, height, words } = film;
  // A guess that grows with the length: 5 seconds of film give 8 + 2 = 10 seconds of waiting.
  const expectedSeconds = Math.ceil(film.seconds * 1.5) + 2;
  // With photos the wish for the picture gets empty words, while the film description keeps the
  // user's.
  const run = startRun(
    service,
    user,
    {
      taskType: text(body, "task_type"),
      createInfo: body,
      wish: { seed, width, height, words: photos.length ? "" : words },
      photos,
      count: 1,
      film: { ...film, seed: seed + 1 }, // as its first picture has it
    },
    expectedSeconds,
  );
  // Not awaited, so that the reply doesn't wait for the film. A failure to make the film is caught
  // inside.
  if (run.resultCode === 0) void endWithFilm(service, run, expectedSeconds);
  return begun(run);
}

/** The words without those for what shall not appear. */
function without(words: string, undesired = ""): string {
  // Only runs of three letters or more count: "no red hats" gives "red" and "hats", and "a red
  // boat" loses its "red". As the names hold nothing but letters, they can become patterns without
  // escaping.
  const names = undesired.toLowerCase().match(/\p{L}{3,}/gu) ?? [];
  return names.reduce((left, name) => left.replaceAll(new RegExp(name, "gi"), ""), words);
}

async function endWithFilm(service: LocalService, run: Run, expectedSeconds: number): Promise<void> {
  // A failure is logged and goes no further, so the steps below still bring the run to its end.
  await filmOf(service, run).catch((error) => console.error("The film can't be made.", error));
  const runs = runsOf(service.state);
  // A script may want it to take longer, and the user may have deleted it.
  if (run.seconds !== expectedSeconds || !runs.get(String(run.id))) return;
  // A changed copy takes the run's place. The difference is in milliseconds, so 12400 become 12.4
  // seconds.
  runs.set(String(run.id), { ...run, seconds: (Date.now() - run.askedAt) / 1000 });
}

/**
 * The order of the photo names matters: the first picture begins the film, and the second can end
 * it.
 */
export const videoCalls: Calls = {
  "POST /image_tools/text_to_video": (call) => beginVideo(call, "text2video"),
  "POST /image_tools/image_to_video": (call) => beginVideo(call, "image2video", "origin_url", "origin_tail_url"),
};
