/*
 * Drives the view model of the video page without drawing anything. Small made-up models differ in
 * what they offer, and the tests switch between them to see which choices last, change or vanish
 * from config. The services are replaced before each test, so that models are there at once and a
 * started run stays pending. Most tests call the page's methods and then read config, the state
 * that a run would be made from.
 */
import { beforeEach, expect, test, vi } from "vitest";
import type { VideoGenModeConfig } from "../../data/records/config/VideoGenModelConfig";
import { registerFakeServices } from "../../foundation/fakeServices";
import { replaceService } from "../../foundation/services";
import { videoModelOf } from "../../generation/engine/VideoModel";
import { ValueStream } from "../../platform/ValueStream";
import { VideoGenerationViewModel } from "./VideoGenerationViewModel";

vi.mock("../../generation/photos/pickPhotoAttachment", () => ({
  pickPhotoAttachment: async () => ({ id: 1, filename: "a.jpg" }),
}));

/**
 * The first option is also the preset value, so the order of the arguments decides what a model
 * begins with.
 */
const choice = <T>(...options: [T, ...T[]]) => ({ options, value: options[0] });
const common = { negativePromptSupport: false, negativePromptRequired: false };

function model(name: string, image2video?: Partial<VideoGenModeConfig>, text2video?: Partial<VideoGenModeConfig>) {
  // Without offers the result is undefined, which means that the model lacks this method. An empty
  // object means that it has the method with the common options only. Offers come last and may
  // override those.
  const way = (offers?: Partial<VideoGenModeConfig>) =>
    offers && { ...common, durationConfig: choice(5, 10), ...offers };
  const argsOption = { image2video: way(image2video), text2video: way(text2video) };
  const info = { model: name, name, description: "", iconUrl: "", isNew: false, isStar: false };
  return videoModelOf({ ...info, argsOption });
}

const effect = (id: number) => ({ title: `${id}`, thumbVideo: "", templateId: id, prompt: `effect ${id}` });
/**
 * Pictures come first, then words: here only videos from pictures take a negative prompt, and only
 * those from words have a shape and a camera motion.
 */
const kling = model(
  "kling",
  { negativePromptSupport: true },
  {
    aspectRatioConfig: choice("16:9", "9:16"),
    cameraControlConfig: choice({ type: "none", range: 0 }, { type: "zoom", range: 0 }, { type: "pan", range: 0 }),
  },
);
const pixverse = model(
  "pixverse",
  { modeConfig: choice("std", "pro"), templateConfig: choice(effect(1), effect(2)) },
  { aspectRatioConfig: choice("1:1", "9:16") },
);
/**
 * Has no way to make a video from words.
 */
const other = model("other", { templateConfig: choice(effect(3)) });
const models = [...model("Sora 2", {}, {}), ...kling, ...pixverse, ...other];
const started = vi.fn();

const pageFor = (payload: object = {}) =>
  new VideoGenerationViewModel({ payload: JSON.stringify(payload), openedFromHistory: false });

beforeEach(() => {
  registerFakeServices();
  // Already loaded, so a test can read config right after it has made a page.
  const state = new ValueStream({ items: models, loading: false, hasError: false });
  replaceService("imageToolsProvider", () => ({ videoModels: { state, refresh: async () => {} } }) as never);
  const status = { kind: "pending" };
  // The reset drops the calls of the test before, but the implementation too, so it has to be
  // given anew each time.
  started.mockReset().mockImplementation(() => ({ taskId: "1", state: new ValueStream({ status }) }));
  const manager = { startVideoTask: started, removed: new ValueStream(new Set()) };
  replaceService("imageGenerationTaskManager", () => manager as never);
});

test("a second picture leaves the shortest length, and is sent only while its place is shown", async () => {
  const page = pageFor();
  expect(page.config?.model.name).toBe("kling"); // the first one makes no video from a picture
  page.choose({ duration: "10" });
  await page.pickFrame("first");
  await page.pickFrame("last");
  // The second picture has brought the length from 10 down to 5.
  expect(page.config).toMatchObject({ duration: 5, lastFrameImageAttachment: { id: 1 } });
  page.choose({ modelType: "pixverse" });
  expect(page.config).toMatchObject({ imageAttachment: { id: 1 }, lastFrameImageAttachment: undefined });
  page.choose({ modelType: "kling" });
  page.removeFrame("last");
  // Taking the picture away doesn't bring the 10 back.
  expect(page.config?.duration).toBe(5);
});

test("what is still on offer lasts through another method and model", () => {
  const page = pageFor({ model_type: "kling", task_type: "text_to_video", prompt: "a fox", aspect_ratio: "9:16" });
  page.choose({ duration: "10", negativePrompt: "blur", cameraControl: { type: "zoom", range: 7 } });
  // The negative prompt was set, but kling takes none for videos from words, so config leaves it
  // out.
  expect(page.config).toMatchObject({ duration: 10, negativePrompt: undefined, cameraControlRange: 7 });
  page.choose({ modelType: "pixverse" });
  // Unlike selectModel, choose keeps the method: pixverse offers 9:16 only for videos from words.
  // It has no camera motions, so that choice is gone.
  expect(page.config).toMatchObject({ prompt: "a fox", aspectRatio: { name: "9:16" }, cameraControl: undefined });
  page.selectMethod("imageToVideo");
  page.choose({ mode: "pro" });
  // The first effect is preset, yet its own words don't replace "a fox".
  expect(page.config).toMatchObject({ duration: 5, specialEffect: { id: 1 }, prompt: "a fox" });
  // Choosing an effect by hand does replace the prompt, and its words then stay even with kling,
  // which has no effects.
  page.setSpecialEffect(page.config!.args.effectConfig!.options[1]!);
  expect(page.config).toMatchObject({ specialEffect: { id: 2 }, prompt: "effect 2" });
  page.choose({ modelType: "kling" });
  expect(page.config?.prompt).toBe("effect 2");
});

test("another model begins with its own method and its effect's words, but keeps the user's", () => {
  const page = pageFor({ model_type: "kling", task_type: "text_to_video" });
  page.selectModel(kling[0]!);
  expect(page.config?.args.method).toBe("textToVideo");
  page.selectModel(pixverse[0]!);
  // pixverse could go on with words, but selectModel starts it with pictures. The prompt was still
  // empty, so the effect fills it.
  expect(page.config).toMatchObject({ args: { method: "imageToVideo" }, prompt: "effect 1" });
  page.selectModel(other[0]!);
  // "effect 1" came from an effect and not from the user, so the next model's effect may replace
  // it.
  expect(page.config?.prompt).toBe("effect 3");
  page.setPrompt("a fox");
  page.selectModel(pixverse[0]!);
  expect(page.config?.prompt).toBe("a fox");
});

test("a page that is opened in the same way goes on with what was begun", () => {
  const way = { model_type: "kling", task_type: "text_to_video" };
  const page = pageFor(way);
  page.choose({ prompt: "a fox", aspectRatio: "9:16" });
  page.dispose();
  expect(pageFor(way).config).toMatchObject({ prompt: "a fox", aspectRatio: { name: "9:16" } });
  // A prompt in the payload outranks the one begun earlier.
  expect(pageFor({ ...way, prompt: "a sample" }).config?.prompt).toBe("a sample");
  expect(pageFor({ model_type: "pixverse" }).config?.prompt).toBe("effect 1");
  // The same method with another model counts as another way to open the page, so "a fox" doesn't
  // turn up here.
  expect(pageFor({ ...way, model_type: "pixverse" }).config).toMatchObject({
    model: { name: "pixverse" },
    prompt: undefined,
  });
});

test("nothing begins without the draft's last picture while that is still being looked for", async () => {
  replaceService("fileAttachments", () => ({ find: async (id: number) => ({ id }) }) as never);
  const params = { modelType: "kling", taskType: "image_to_video", originUrl: "https://cdn.example/1.jpg" };
  const page = new VideoGenerationViewModel({ openedFromHistory: false, draft: { params, lastAttachmentId: 2 } });
  // The lookup is asynchronous, so right after construction the last picture can't be there yet.
  expect(page.canGenerate).toBe(false);
  await vi.waitFor(() => expect(page.canGenerate).toBe(true));
  expect(page.config?.lastFrameImageAttachment).toEqual({ id: 2 });
});

test("two hasty taps begin one run, which needs words or a picture", async () => {
  const page = pageFor({ model_type: "kling", task_type: "text_to_video" });
  page.generate();
  page.setPrompt("a fox");
  page.generate();
  page.generate();
  // Of three calls one counts: the first had no words, and the third came while the second's run
  // was pending.
  expect(started).toHaveBeenCalledOnce();
  const other = pageFor({ model_type: "pixverse", task_type: "image_to_video" });
  // The preset effect already supplies words, so what is missing here is the picture.
  expect(other.canGenerate).toBe(false);
  await other.pickFrame("first");
  expect(other.canGenerate).toBe(true);
  other.setPrompt("");
  // With this model a picture alone isn't enough either: once the words are cleared, nothing can
  // begin.
  expect(other.canGenerate).toBe(false);
});
