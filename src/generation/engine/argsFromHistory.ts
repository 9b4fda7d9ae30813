/*
 * Turns the stored parameters of an earlier run back into arguments that can be started again. The
 * run's kind picks the way: videos and pictures wait for their model list and go through
 * videoConfig or textToImageConfig, while a workflow needs no models. Both builders work in the
 * same order: first the model, then one set of its args, then each stored choice held against that
 * set. The order matters, since the same choice can be on offer in one set and missing from
 * another.
 */
import type { FileAttachmentEntity } from "../../data/tables/appTables";
import { knownMember } from "../../foundation/record";
import { services } from "../../foundation/services";
import { type GenerationHistoryItem, isVideoRun } from "./GenerationRecord";
import {
  type ImageGenerationTaskArgs,
  type TextToImageConfig,
  type VideoGenerationConfig,
  webAttachment,
} from "./generationArgs";
import { parseAspectRatio } from "./ImageAspectRadio";
import type { ImageModel } from "./ImageModel";
import type { ImageToolsParams } from "./ImageToolsParams";
import { fitOption, type RangeSliderConfig, withinRange } from "./options";
import {
  CameraControlType,
  durationChoices,
  firstVideoModel,
  isAdjustable,
  takesLastFrame,
  type VideoGenerationMethod,
  VideoMode,
  type VideoModel,
} from "./VideoModel";

/** What a run was asked for, as far as it is still on offer. Nothing for a kind that this version doesn't make. */
export async function argsFromHistory(item: GenerationHistoryItem): Promise<ImageGenerationTaskArgs | undefined> {
  // A run without createInfo counts as one with no wishes, so the builders below fall back on
  // defaults instead of failing.
  const { taskType, createInfo = {} } = item;
  const { imageModels, videoModels } = services.imageToolsProvider;
  if (isVideoRun(item)) {
    // Any video run whose type isn't image_to_video is taken as one made from words.
    const method = taskType === "image_to_video" ? "imageToVideo" : "textToVideo";
    const config = videoConfig(await videoModels.ready(), method, createInfo);
    // The kind comes from the args that were found, not from the method asked for. A model that
    // only has imageToVideo args answers a textToVideo wish with those, and the run must then be
    // started as imageToVideo.
    return config && { kind: config.args.method, config };
  }
  if (taskType === "workflow") return workflowArgs(createInfo);
  if (taskType === "text_to_image") {
    const config = textToImageConfig(await imageModels.ready(), createInfo);
    const { modelType, imageStyle, aspectRatio, imageCount, originUrl } = createInfo;
    const wanted = { modelType, imageStyle, aspectRatio, imageCount };
    // The spread stands first, so this imageAttachment replaces the one from textToImageConfig,
    // which is undefined where the chosen args take no reference picture.
    return config && { kind: "textToImage", config: { ...config, wanted, imageAttachment: pictureAt(originUrl) } };
  }
  return undefined;
}

/** The request that such parameters describe, with only what the model takes. Nothing while there is no model. */
export function textToImageConfig(
  models: readonly ImageModel[],
  params: ImageToolsParams,
  photo = pictureAt(params.originUrl),
): TextToImageConfig | undefined {
  // An unknown or missing modelType gives the first model, so the order of the list decides the
  // default. Passing undefined as photo brings back the picture from originUrl, because that is
  // how default parameters work.
  const model = models.find(({ model }) => model === params.modelType) ?? models[0];
  if (!model) return undefined;
  const { options, value } = model.argsOption;
  // With a photo the first args that take one are wanted, without a photo the first that don't.
  // Where the model has no such args its default is used, and the photo is left out below if that
  // default can't take it.
  const args = options.find((each) => each.supportReferenceImage === (photo !== undefined)) ?? value;
  const style = args.styleConfig?.options.find(({ styleType }) => styleType === params.imageStyle);
  return {
    model,
    args,
    text: params.prompt ?? "",
    count: fitOption(params.imageCount, args.countConfig),
    aspectRatio: fitOption(
      params.aspectRatio ? parseAspectRatio(params.aspectRatio) : undefined,
      args.aspectRatioConfig,
    ),
    imageStyle: fitOption(style, args.styleConfig),
    imageAttachment: args.supportReferenceImage ? photo : undefined,
  };
}

const pictureAt = (url: string | undefined) => (url ? webAttachment(url) : undefined);

function workflowArgs({ workflowParam: param }: ImageToolsParams): ImageGenerationTaskArgs | undefined {
  // A template is required, and at least one of the two pictures. Either one alone is enough.
  if (!param?.template || !(param.originUrl || param.extraImageUrl)) return undefined;
  const config = {
    template: param.template,
    imageAttachment: pictureAt(param.originUrl),
    templateAttachment: pictureAt(param.extraImageUrl),
    prompt: param.prompt,
  };
  return { kind: "workflow", config };
}

/**
 * The default in videoConfig stands in for the whole object, not for single fields: a caller that
 * passes only first gets no last frame, even when params has an originTailUrl.
 */
interface Frames {
  readonly first?: FileAttachmentEntity | undefined;
  readonly last?: FileAttachmentEntity | undefined;
}

/** As `textToImageConfig`, for a video. */
export function videoConfig(
  models: readonly VideoModel[],
  method: VideoGenerationMethod | undefined,
  params: ImageToolsParams,
  frames: Frames = { first: pictureAt(params.originUrl), last: pictureAt(params.originTailUrl) },
): VideoGenerationConfig | undefined {
  const model = models.find(({ model }) => model === params.modelType) ?? firstVideoModel(models);
  if (!model) return undefined;
  const { options, value } = model.argsOption;
  // The default args win when their method fits, even if others with that method stand before
  // them. If none fits, the default is used all the same, so callers must read the method from
  // args.
  const args = value.method === method ? value : (options.find((each) => each.method === method) ?? value);
  const camera = fitOption(knownMember(CameraControlType, params.cameraControl?.type ?? ""), args.cameraControlConfig);
  const ratio = params.aspectRatio ? parseAspectRatio(params.aspectRatio) : undefined;
  const effect = args.effectConfig?.options.find(({ id }) => id === params.templateId);
  const specialEffect = fitOption(effect, args.effectConfig);
  // Mode and last frame are settled before the object is built, because durationChoices needs both
  // to tell which lengths are possible.
  const mode = fitOption(knownMember(VideoMode, params.mode ?? ""), args.modeConfig);
  const lastFrame = takesLastFrame(model, args) ? frames.last : undefined;
  // An empty prompt is kept as it is. The effect's own prompt steps in only where params has none
  // at all. The camera range is read from params only when the fitted camera is adjustable, and is
  // 0 otherwise.
  return {
    model,
    args,
    imageAttachment: args.method === "imageToVideo" ? frames.first : undefined,
    lastFrameImageAttachment: lastFrame,
    duration: fitOption(numberIn(params.duration), durationChoices(model, args, mode, lastFrame))!,
    prompt: params.prompt ?? specialEffect?.prompt,
    negativePrompt: args.supportNegativePrompt ? params.negativePrompt : undefined,
    creativeRatio: sliderValue(params.cfgScale, args.creativeRatioConfig),
    motion: sliderValue(params.motionBucketId, args.motionConfig),
    seed: sliderValue(params.seed, args.seedConfig),
    resolution: fitOption(params.quality, args.resolutionConfig),
    specialEffect,
    mode,
    aspectRatio: fitOption(ratio, args.aspectRatioConfig),
    cameraControl: camera,
    cameraControlRange: isAdjustable(camera) ? (params.cameraControl?.range ?? 0) : 0,
  };
}

function numberIn(text: string | undefined): number | undefined {
  // Number("") would be 0, so an empty text is turned into NaN first and ends as undefined. "0"
  // isn't empty and stays 0, while "abc" and "Infinity" give undefined.
  const value = Number(text || Number.NaN);
  return Number.isFinite(value) ? value : undefined;
}

function sliderValue(text: string | undefined, config: RangeSliderConfig | undefined): number | undefined {
  return config && withinRange(numberIn(text), config);
}
