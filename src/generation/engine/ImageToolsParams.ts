import {
  ImageGenAspectRatioEnum,
  ImageGenSceneTypeEnum,
  PixverseQualityEnum,
  VideoStyleEnum,
  WorkflowTemplateEnum,
} from "../../data/records/config/generationOptions";
import { ImageGenStyleTypeEnum } from "../../data/records/config/ImageGenStyleTypeEnum";
import { flag, integer, list, openEnum, optional, type RecordOf, real, record, text } from "../../foundation/record";
import { CameraControlType, VideoMode } from "./VideoModel";

const UpscaleImageConfig = record("UpscaleImageConfig", {
  height: optional(real),
  left: optional(real),
  top: optional(real),
  width: optional(real),
});

export const WorkflowParam = record("WorkflowParam", {
  /** A second photo. */
  extraImageUrl: optional(text),
  originUrl: optional(text),
  prompt: optional(text),
  template: optional(openEnum(WorkflowTemplateEnum)),
  templateAspectRatio: optional(record("TemplateAspectRatio", { isCustom: optional(flag), value: optional(text) })),
  upscaleConfig: optional(
    record("UpscaleConfig", {
      imageConfig: optional(UpscaleImageConfig),
      outer: optional(list(real)),
      upscaleKey: optional(text),
    }),
  ),
});

/**
 * How a picture or video was made, or is to be made: what the service's history, its samples and links to the pages
 * carry. Several numbers are texts on the wire, as in the requests.
 */
export const ImageToolsParams = record("ImageToolsParams", {
  aspectRatio: optional(openEnum(ImageGenAspectRatioEnum)),
  cameraControl: optional(
    record("CameraControl", { range: optional(real), type: optional(openEnum(CameraControlType)) }),
  ),
  cameraMotionStrength: optional(integer),
  /** How freely the model follows the words. */
  cfgScale: optional(text),
  color: optional(text),
  /** In seconds. */
  duration: optional(text),
  frameRate: optional(integer),
  guidanceScale: optional(integer),
  height: optional(integer),
  imageCount: optional(integer),
  imageScene: optional(openEnum(ImageGenSceneTypeEnum)),
  imageStyle: optional(openEnum(ImageGenStyleTypeEnum)),
  maskUrl: optional(text),
  mode: optional(openEnum(VideoMode)),
  modelType: optional(text),
  /** How much moves. */
  motionBucketId: optional(text),
  negativePrompt: optional(text),
  /** The last picture of a video. */
  originTailUrl: optional(text),
  /** The picture that it was made from. */
  originUrl: optional(text),
  prompt: optional(text),
  quality: optional(openEnum(PixverseQualityEnum)),
  resultFilename: optional(text),
  seed: optional(text),
  signUrl: optional(text),
  sourceLang: optional(text),
  taskType: optional(text),
  /** The app's name for the run. */
  taskUid: optional(text),
  templateId: optional(integer),
  toLang: optional(text),
  upscaleKey: optional(text),
  userId: optional(integer),
  videoStyle: optional(openEnum(VideoStyleEnum)),
  width: optional(integer),
  workflowParam: optional(WorkflowParam),
});
export type ImageToolsParams = RecordOf<typeof ImageToolsParams>;
