/*
 * Turns finished arguments into the one request that fits their kind. createRun picks the maker,
 * and each maker holds the choices against the model's args once more before it fills in the
 * fields. The two video makers share videoRequest and add what only their own request has. Photos
 * travel as their cdnUrl, so withUploadedPhotos has to be done before.
 */
import type { ApiResult } from "../../foundation/requests/ApiResult";
import type {
  ImageGenerationTaskArgs,
  ImageWorkFlowConfig,
  TextToImageConfig,
  VideoGenerationConfig,
} from "./generationArgs";
import {
  createImageToVideo,
  createTextToImage,
  createTextToVideo,
  createWorkflow,
  type StartedRun,
} from "./imageToolsRequests";
import { fitOption, type RangeSliderConfig, snapToRange, withinRange } from "./options";

/** Asks the service to begin. The photos lie there already. It gets nothing that the model doesn't offer. */
export function createRun(taskUid: string, args: ImageGenerationTaskArgs): Promise<ApiResult<StartedRun>> {
  if (args.kind === "textToImage") return makePicture(taskUid, args.config);
  if (args.kind === "workflow") return changePhoto(taskUid, args.config);
  // Only the two video kinds are left here, and both carry a VideoGenerationConfig. A new kind
  // needs its own branch above, or it would end in makeVideo.
  return args.kind === "imageToVideo" ? movePicture(taskUid, args.config) : makeVideo(taskUid, args.config);
}

function makePicture(taskUid: string, config: TextToImageConfig) {
  const { model, args, text, imageAttachment } = config;
  // The wanted part of the config isn't sent. It holds what the history asked for, not what was
  // chosen.
  return createTextToImage({
    taskUid,
    taskType: "text_to_image",
    prompt: text,
    modelType: model.model,
    aspectRatio: fitOption(config.aspectRatio, args.aspectRatioConfig)?.name,
    imageStyle: fitOption(config.imageStyle, args.styleConfig)?.styleType,
    imageCount: fitOption(config.count, args.countConfig),
    originUrl: imageAttachment?.cdnUrl,
  });
}

function changePhoto(taskUid: string, config: ImageWorkFlowConfig) {
  const { template, prompt, imageAttachment, templateAttachment } = config;
  const [originUrl, extraImageUrl] = [imageAttachment?.cdnUrl, templateAttachment?.cdnUrl];
  return createWorkflow({ taskUid, template, prompt, originUrl, extraImageUrl });
}

function videoRequest(taskUid: string, taskType: string, config: VideoGenerationConfig) {
  const { model, args, prompt, duration } = config;
  // The wire wants the duration as text, so 5 becomes "5".
  return {
    taskUid,
    taskType,
    modelType: model.model,
    prompt,
    duration: String(fitOption(duration, args.durationConfig)),
    mode: fitOption(config.mode, args.modeConfig),
    quality: fitOption(config.resolution, args.resolutionConfig),
    templateId: fitOption(config.specialEffect, args.effectConfig)?.id,
  };
}

function movePicture(taskUid: string, config: VideoGenerationConfig) {
  const { args, creativeRatio, imageAttachment, lastFrameImageAttachment, negativePrompt } = config;
  return createImageToVideo({
    ...videoRequest(taskUid, "image_to_video", config),
    originUrl: imageAttachment?.cdnUrl ?? "",
    originTailUrl: lastFrameImageAttachment?.cdnUrl,
    negativePrompt,
    seed: sliderText(config.seed, args.seedConfig),
    motionBucketId: sliderText(config.motion, args.motionConfig),
    cfgScale: ratioText(creativeRatio, args.creativeRatioConfig) ?? "0.0",
  });
}

function makeVideo(taskUid: string, config: VideoGenerationConfig) {
  const { args, creativeRatio, cameraControlRange = 0, negativePrompt } = config;
  // Without a fitted camera the whole cameraControl is left out, and its range with it.
  const camera = fitOption(config.cameraControl, args.cameraControlConfig);
  return createTextToVideo({
    ...videoRequest(taskUid, "text_to_video", config),
    aspectRatio: fitOption(config.aspectRatio, args.aspectRatioConfig)?.name,
    cameraControl: camera && { range: cameraControlRange, type: camera },
    negativePrompt: args.supportNegativePrompt ? negativePrompt : undefined,
    cfgScale: ratioText(creativeRatio, args.creativeRatioConfig),
  });
}

function ratioText(wanted: number | undefined, config: RangeSliderConfig | undefined): string | undefined {
  // One decimal is kept even for whole numbers, so 5 becomes "5.0". Without a slider the result is
  // undefined: makeVideo then sends no ratio, while movePicture puts its own text there.
  return config && withinRange(wanted, config).toFixed(1);
}

/** Empty where the model has no such slider. */
function sliderText(wanted: number | undefined, config: RangeSliderConfig | undefined): string {
  if (!config) return "";
  // The value is snapped before its form is chosen. A whole number is written without decimals, 45
  // as "45", and others with one, 2.5 as "2.5". A slider with steps finer than 0.1 would lose
  // digits here.
  const value = snapToRange(wanted, config);
  return value.toFixed(Number.isInteger(value) ? 0 : 1);
}
