/*
 * Turns the service's video model configs into the models that the app works with, and answers
 * what a chosen model allows. videoModelOf reads each way of use through readArgs, which drops the
 * choices that this version doesn't know. The remaining functions take the finished models and
 * decide the first model, the lengths on offer, whether a last picture fits and whether a camera
 * motion has a strength. Nothing here keeps state, and the special cases hang on fixed model keys
 * or names.
 */
import type { VideoGenModeConfig, VideoGenModelConfig } from "../../data/records/config/VideoGenModelConfig";
import { knownMember, type Member } from "../../foundation/record";
import { type ImageAspectRadio, ratioConfig } from "./ImageAspectRadio";
import type { GenerationModel } from "./ImageModel";
import type { OptionConfig, RangeSliderConfig } from "./options";

/**
 * The values are also what ImageToolsParams reads and writes, so changing one changes the data
 * that is exchanged, not just a name in the code.
 */
export const VideoMode = { std: "std", pro: "pro" } as const;
export type VideoMode = Member<typeof VideoMode>;

/** How the camera moves. */
export const CameraControlType = {
  none: "none",
  vertical: "vertical",
  horizontal: "horizontal",
  zoom: "zoom",
  pan: "pan",
  tilt: "tilt",
  roll: "roll",
  downBack: "down_back",
  forwardUp: "forward_up",
  rightTurnForward: "right_turn_forward",
  leftTurnForward: "left_turn_forward",
  panLeft: "pan_left",
  panRight: "pan_right",
  tiltUp: "tilt_up",
  tiltDown: "tilt_down",
  zoomIn: "zoom_in",
  zoomOut: "zoom_out",
  rotateCw: "rotate_cw",
  rotateCcw: "rotate_ccw",
} as const;
export type CameraControlType = Member<typeof CameraControlType>;

export interface SpecialEffect {
  readonly name: string;
  /** The address of a video that shows it. */
  readonly thumb: string;
  /**
   * The service's templateId.
   */
  readonly id: number;
  readonly prompt?: string | undefined;
}

export type VideoGenerationMethod = "imageToVideo" | "textToVideo";

/** One way of using a model. What is absent can't be chosen. */
export interface VideoModelArgs {
  readonly method: VideoGenerationMethod;
  readonly creativeRatioConfig?: RangeSliderConfig | undefined;
  readonly motionConfig?: RangeSliderConfig | undefined;
  readonly seedConfig?: RangeSliderConfig | undefined;
  /** In seconds. */
  readonly durationConfig: OptionConfig<number>;
  readonly modeConfig?: OptionConfig<VideoMode> | undefined;
  readonly supportNegativePrompt: boolean;
  readonly negativePromptRequired: boolean;
  readonly aspectRatioConfig?: OptionConfig<ImageAspectRadio> | undefined;
  readonly cameraControlConfig?: OptionConfig<CameraControlType> | undefined;
  readonly resolutionConfig?: OptionConfig<string> | undefined;
  readonly effectConfig?: OptionConfig<SpecialEffect> | undefined;
}

export interface VideoModel extends GenerationModel {
  readonly argsOption: OptionConfig<VideoModelArgs>;
}

/** Whether a second picture can be the video's end. */
export function takesLastFrame({ model }: VideoModel, { method }: VideoModelArgs): boolean {
  return model === "kling" && method === "imageToVideo";
}

/** The lengths on offer, in seconds. Some choices leave only the shortest one. */
export function durationChoices(
  { model }: VideoModel,
  { durationConfig }: VideoModelArgs,
  mode: VideoMode | undefined,
  lastFrame: unknown,
): OptionConfig<number> {
  // Any lastFrame other than undefined counts as chosen, even null. With lengths of 5 and 10,
  // "kling" with a last picture leaves only 5, and so does "pixverse" in pro mode.
  const isShort = (model === "pixverse" && mode === VideoMode.pro) || (model === "kling" && lastFrame !== undefined);
  if (!isShort) return durationConfig;
  // The shortest length also becomes the preset value, whatever the config's own was. The options
  // must not be empty, since Math.min of nothing is Infinity.
  const value = Math.min(...durationConfig.options);
  return { options: [value], value };
}

/**
 * Motions that have a direction in their name, such as "zoom_in", are not among these and take no
 * strength, and neither does "none".
 */
const adjustable: readonly CameraControlType[] = ["vertical", "horizontal", "zoom", "tilt", "pan", "roll"];

/** Whether the motion takes a strength, from -10 to 10. */
export const isAdjustable = (camera: CameraControlType | undefined): boolean =>
  camera !== undefined && adjustable.includes(camera);

/** This one makes no video from a picture, whatever the service says. */
const onlyFromWords = "Sora 2";

/**
 * Lets flatMap drop what is undefined, while 0, false and an empty text stay.
 */
const present = <T>(value: T | undefined): T[] => (value === undefined ? [] : [value]);

/** Only what this version knows. Without a known standard there is nothing to choose. */
function knownConfig<Wire, T>(
  config: OptionConfig<Wire> | undefined,
  read: (wire: Wire) => T | undefined,
): OptionConfig<T> | undefined {
  // The preset value decides over the whole config. For modes "std", "pro" and an unknown "max", a
  // preset of "std" gives the options "std" and "pro", but a preset of "max" gives undefined,
  // although two options are known.
  const value = config && read(config.value);
  const options = config?.options.flatMap((option) => present(read(option))) ?? [];
  return value === undefined || options.length === 0 ? undefined : { options, value };
}

type EffectOption = NonNullable<VideoGenModeConfig["templateConfig"]>["value"];

/**
 * An effect needs its title, video and id, and without one of them knownConfig drops it. The
 * prompt may be missing.
 */
function readEffect({ title, thumbVideo, templateId, prompt }: EffectOption): SpecialEffect | undefined {
  if (title === undefined || thumbVideo === undefined || templateId === undefined) return undefined;
  return { name: title, thumb: thumbVideo, id: templateId, prompt };
}

/**
 * The range sliders, lengths and resolutions pass through as they came. Modes, camera motions and
 * effects go through knownConfig, so there an absent config and one with an unknown preset both
 * end as undefined.
 */
function readArgs(config: VideoGenModeConfig, method: VideoGenerationMethod): VideoModelArgs {
  return {
    method,
    creativeRatioConfig: config.creativeRatioConfig,
    motionConfig: config.motionConfig,
    seedConfig: config.seedConfig,
    durationConfig: config.durationConfig,
    modeConfig: knownConfig(config.modeConfig, (mode) => knownMember(VideoMode, mode)),
    supportNegativePrompt: config.negativePromptSupport,
    negativePromptRequired: config.negativePromptRequired,
    aspectRatioConfig: ratioConfig(config.aspectRatioConfig),
    cameraControlConfig: knownConfig(config.cameraControlConfig, ({ type }) => knownMember(CameraControlType, type)),
    resolutionConfig: config.qualityConfig,
    effectConfig: knownConfig(config.templateConfig, readEffect),
  };
}

/** The one with which a page begins. */
export function firstVideoModel(models: readonly VideoModel[]): VideoModel | undefined {
  // The default makes a lone model its own second, so it is returned even when it is the one that
  // is passed over. An empty list gives undefined.
  const [first, second = first] = models;
  return first?.name === onlyFromWords ? second : first;
}

/** A model as the service offers it. One without any use is left out. */
export function videoModelOf({ argsOption, ...info }: VideoGenModelConfig): VideoModel[] {
  const { text2video } = argsOption;
  // The comparison is with the displayed name, not with the service's key in model.
  const image2video = info.name === onlyFromWords ? undefined : argsOption.image2video;
  // The order matters: the first way that is left becomes the preset, so a model with both starts
  // with imageToVideo.
  const options = [
    image2video && readArgs(image2video, "imageToVideo"),
    text2video && readArgs(text2video, "textToVideo"),
  ];
  const [value, ...others] = options.filter((args) => args !== undefined);
  // An array of one or none, so that flatMap over the configs leaves out the models without a use.
  return value ? [{ ...info, argsOption: { options: [value, ...others], value } }] : [];
}
