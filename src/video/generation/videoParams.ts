/*
 * Turns a video's configuration into one parameter object: numbers become strings, and the special
 * effect and aspect ratio shrink to an id and a name. Optional values that weren't chosen stay
 * undefined until the last step drops them.
 */
import { ImageModelCapabilityEnum } from "../../data/records/config/generationOptions";
import type { VideoGenerationConfig } from "../../generation/engine/generationArgs";
import type { ImageToolsParams } from "../../generation/engine/ImageToolsParams";

/** Returns what is chosen for a video, without its prompts and pictures, and only what the model offers. */
export function videoParams(config: VideoGenerationConfig): ImageToolsParams {
  const { cameraControl, cameraControlRange, creativeRatio, motion, seed } = config;
  const params: ImageToolsParams = {
    modelType: config.model.model,
    taskType: ImageModelCapabilityEnum[config.args.method],
    duration: String(config.duration),
    mode: config.mode,
    quality: config.resolution,
    aspectRatio: config.aspectRatio?.name,
    templateId: config.specialEffect?.id,
    cameraControl: cameraControl && { type: cameraControl, range: cameraControlRange },
    cfgScale: creativeRatio?.toString(),
    motionBucketId: motion?.toString(),
    seed: seed?.toString(),
  };
  // Tests for undefined, not for falsiness: a seed of 0 has become "0" and stays, while an unset
  // seed loses its key.
  return Object.fromEntries(Object.entries(params).filter(([, value]) => value !== undefined));
}
