/*
 * Describes video models and what can be set in each of their two modes, which share
 * `VideoGenModeConfig`. That record builds its lists of options with `choiceOf` and its numeric
 * settings from `NumberRangeConfig`. Unlike an image mode, a video mode can't be empty:
 * `durationConfig` and the two negative prompt flags are required, so `text2video: {}` makes
 * reading throw.
 */
import { flag, integer, openEnum, optional, type RecordOf, real, record, text } from "../../../foundation/record";
import { choiceOf, ImageInputConfig, IntOptionConfig, TextOptionConfig } from "./choices";
import { VideoStyleEnum } from "./generationOptions";

/**
 * All four numbers are required and may be fractions, for example an `interval` of 0.1 between 0
 * and 10 with a `value` of 5.
 */
const NumberRangeConfig = record("NumberRangeConfig", { interval: real, max: real, min: real, value: real });

/**
 * `type` is plain `text` rather than an enumeration, so the compiler won't notice a misspelt
 * comparison.
 */
const CameraControlOption = record("CameraControlOption", { range: real, type: text });

/**
 * Every field is optional, so a style may come without a `styleKey`, or with one that
 * `VideoStyleEnum` doesn't list.
 */
const VideoStyleOption = record("VideoStyleOption", {
  prompt: optional(text),
  styleKey: optional(openEnum(VideoStyleEnum)),
  thumbVideo: optional(text),
  title: optional(text),
});

const VideoTemplateOption = record("VideoTemplateOption", {
  prompt: optional(text),
  templateId: optional(integer),
  thumbVideo: optional(text),
  title: optional(text),
});

/** What is absent can't be chosen. */
export const VideoGenModeConfig = record("VideoGenModeConfig", {
  /** Such as "16:9". */
  aspectRatioConfig: optional(TextOptionConfig),
  cameraControlConfig: optional(choiceOf("CameraControlConfig", CameraControlOption)),
  creativeRatioConfig: optional(NumberRangeConfig),
  durationConfig: IntOptionConfig,
  firstFrameConfig: optional(ImageInputConfig),
  lastFrameConfig: optional(ImageInputConfig),
  /** "std" and "pro" */
  modeConfig: optional(TextOptionConfig),
  motionConfig: optional(NumberRangeConfig),
  negativePromptRequired: flag,
  negativePromptSupport: flag,
  /** Such as "720p". */
  qualityConfig: optional(TextOptionConfig),
  seedConfig: optional(NumberRangeConfig),
  styleConfig: optional(choiceOf("VideoStyleConfig", VideoStyleOption)),
  templateConfig: optional(choiceOf("VideoTemplateConfig", VideoTemplateOption)),
});
export type VideoGenModeConfig = RecordOf<typeof VideoGenModeConfig>;

/** A model that makes videos, from a prompt or from a picture. */
export const VideoGenModelConfig = record("VideoGenModelConfig", {
  argsOption: record("VideoGenArgsOption", {
    image2video: optional(VideoGenModeConfig),
    text2video: optional(VideoGenModeConfig),
  }),
  description: text,
  iconUrl: text,
  isNew: flag,
  isStar: flag,
  model: text,
  name: text,
});
export type VideoGenModelConfig = RecordOf<typeof VideoGenModelConfig>;
