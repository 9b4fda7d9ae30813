/*
 * Builds a fixed list of video models in the same shape that videoConfig reads. Each model is put
 * together by modelWith from its labels, an icon and one or more sets of args, which argsFor fills
 * with common defaults. The labels are looked up on each call, so a list that was built earlier
 * keeps the words it was built with.
 */
import { text } from "../../l10n/texts";
import { builtInPicture } from "./builtInPictures";
import { ratioConfig } from "./ImageAspectRadio";
import type { GenerationModel } from "./ImageModel";
import { CameraControlType, type VideoModel, type VideoModelArgs } from "./VideoModel";

const creativeRatioConfig = { min: 0, max: 10, interval: 0.1, value: 5 };

/**
 * The first number is the default duration and also the first option: [5, 10] offers both and
 * starts at 5. An empty list gives 5 alone. What stands in more is spread last and so overrides
 * the defaults, as kling does with supportNegativePrompt.
 */
function argsFor(
  method: VideoModelArgs["method"],
  [duration = 5, ...others]: readonly number[],
  more: Partial<VideoModelArgs> = {},
): VideoModelArgs {
  return {
    method,
    durationConfig: { options: [duration, ...others], value: duration },
    supportNegativePrompt: false,
    negativePromptRequired: false,
    ...more,
  };
}

/**
 * The icon is named apart from the model, since the two can differ: svd is shown with SD3.
 */
function modelWith(
  info: Omit<GenerationModel, "iconUrl">,
  icon: string,
  ...options: readonly VideoModelArgs[]
): VideoModel {
  // The way from a picture comes first, wherever it stands.
  const value = options.find(({ method }) => method === "imageToVideo")!;
  // The default is one of the objects in options, not a copy. A model needs at least one
  // imageToVideo set: without it value would be undefined, and videoConfig reads value.method.
  return { ...info, iconUrl: builtInPicture(`models/${icon}.svg`), argsOption: { options, value } };
}

/** What the pages offer until the service has told what it has, in the app's language. */
export function builtInVideoModels(): readonly VideoModel[] {
  const { none, vertical, horizontal, zoom, pan, tilt, roll } = CameraControlType;
  const { downBack, forwardUp, rightTurnForward, leftTurnForward } = CameraControlType;
  const cameras = [
    none,
    vertical,
    horizontal,
    zoom,
    pan,
    tilt,
    roll,
    downBack,
    forwardUp,
    rightTurnForward,
    leftTurnForward,
  ];
  // Shared by both ways of making a Kling video. Only the textToVideo set adds the cameras to it.
  const kling: Partial<VideoModelArgs> = {
    creativeRatioConfig,
    modeConfig: { options: ["std", "pro"], value: "std" },
    supportNegativePrompt: true,
    aspectRatioConfig: ratioConfig({ options: ["16:9", "4:3", "1:1"], value: "16:9" }),
  };
  return [
    modelWith(
      { model: "svd", name: "SVD", description: text("videoModelOpenSource"), isNew: false, isStar: false },
      "SD3",
      argsFor("imageToVideo", [2], {
        creativeRatioConfig,
        motionConfig: { min: 0, max: 255, interval: 1, value: 45 },
        seedConfig: { min: 0, max: 2 ** 31 - 1, interval: 1, value: 0 },
      }),
    ),
    modelWith(
      { model: "kling", name: "Kling", description: text("videoModelHighQuality"), isNew: false, isStar: true },
      "Kling",
      argsFor("imageToVideo", [5, 10], kling),
      argsFor("textToVideo", [5, 10], { ...kling, cameraControlConfig: { options: cameras, value: none } }),
    ),
    modelWith(
      {
        model: "minimax",
        name: text("videoModelHailuo"),
        description: text("videoModelMiniMax"),
        isNew: true,
        isStar: true,
      },
      "HailuoAI",
      argsFor("textToVideo", [5], { creativeRatioConfig }),
      argsFor("imageToVideo", [5], { creativeRatioConfig }),
    ),
    modelWith(
      { model: "runway", name: "Runway Gen 3", description: text("videoModelQuick"), isNew: true, isStar: true },
      "RunwayGen3",
      argsFor("imageToVideo", [10]),
    ),
  ];
}
