/*
 * Describes image models and the choices that each offers. `argsOption` has to be present, but
 * either of its two modes may be absent, and both share the shape `ImageGenModeConfig`.
 */
import { flag, openEnum, optional, type RecordOf, record, text } from "../../../foundation/record";
import { choiceOf, ImageInputConfig, IntOptionConfig, StyleOption, TextOptionConfig } from "./choices";
import { ImageGenSceneTypeEnum } from "./generationOptions";

/**
 * All three fields are required, so a single scene without its thumbnail fails the whole reply,
 * even though `sceneConfig` itself may be left out.
 */
const SceneOption = record("SceneOption", {
  sceneName: text,
  sceneThumb: text,
  sceneType: openEnum(ImageGenSceneTypeEnum),
});

/** What is absent can't be chosen. */
export const ImageGenModeConfig = record("ImageGenModeConfig", {
  /** Such as "16:9". */
  aspectRatioConfig: optional(TextOptionConfig),
  imageCount: optional(IntOptionConfig),
  originUrlConfig: optional(ImageInputConfig),
  sceneConfig: optional(choiceOf("SceneOptionConfig", SceneOption)),
  styleConfig: optional(choiceOf("StyleOptionConfig", StyleOption)),
});
export type ImageGenModeConfig = RecordOf<typeof ImageGenModeConfig>;

/** A model that makes pictures, from a prompt alone or from a picture too. */
export const ImageGenModelConfig = record("ImageGenModelConfig", {
  argsOption: record("ImageGenArgsOption", {
    image2image: optional(ImageGenModeConfig),
    text2image: optional(ImageGenModeConfig),
  }),
  description: text,
  iconUrl: text,
  isNew: flag,
  isStar: flag,
  model: text,
  name: text,
});
export type ImageGenModelConfig = RecordOf<typeof ImageGenModelConfig>;
