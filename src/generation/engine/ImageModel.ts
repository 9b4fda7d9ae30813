import type { ImageGenModeConfig, ImageGenModelConfig } from "../../data/records/config/ImageGenModelConfig";
import { type ImageAspectRadio, ratioConfig } from "./ImageAspectRadio";
import type { OptionConfig } from "./options";

export interface ImageStyle {
  readonly styleName: string;
  /** A web address, or the path of a picture that the app has. */
  readonly styleThumb: string;
  /** Empty where the service chooses. */
  readonly styleType: string;
}

/** One way of using a model, from words alone or with a picture. What is absent can't be chosen. */
export interface ImageModelArgs {
  readonly aspectRatioConfig?: OptionConfig<ImageAspectRadio> | undefined;
  readonly styleConfig?: OptionConfig<ImageStyle> | undefined;
  readonly countConfig?: OptionConfig<number> | undefined;
  /** It takes a picture, and needs one. */
  readonly supportReferenceImage: boolean;
}

/** A model for pictures or videos, as far as lists show it. */
export interface GenerationModel {
  /** The service's key. */
  readonly model: string;
  readonly name: string;
  readonly description: string;
  /** A web address, or the path of a picture that the app has. */
  readonly iconUrl: string;
  readonly isNew: boolean;
  readonly isStar: boolean;
}

export interface ImageModel extends GenerationModel {
  readonly argsOption: OptionConfig<ImageModelArgs>;
}

const shortNames: Readonly<Record<string, string>> = {
  sdxl: "SDXL",
  sd3: "SD3",
  sd3_5: "SD3.5",
  flux_schnell: "Flux Schnell",
  flux_dev: "Flux Dev",
  flux_pro: "Flux Pro",
  dalle3: "DALLE",
  playground2_5: "Playground",
  ideogram2: "Ideogram",
  recraft3: "Recraft",
};

/** For places that are too small for the whole name. */
export const imageModelShortName = ({ model, name }: GenerationModel): string => shortNames[model] ?? (name || model);

function readArgs(config: ImageGenModeConfig, supportReferenceImage: boolean): ImageModelArgs {
  const { aspectRatioConfig, styleConfig, imageCount } = config;
  return {
    aspectRatioConfig: ratioConfig(aspectRatioConfig),
    styleConfig,
    countConfig: imageCount,
    supportReferenceImage,
  };
}

/** A model as the service offers it. One without a key or without any use is left out. */
export function imageModelOf({ argsOption, ...info }: ImageGenModelConfig): ImageModel[] {
  const { text2image, image2image } = argsOption;
  const options = [text2image && readArgs(text2image, false), image2image && readArgs(image2image, true)];
  const [value, ...others] = options.filter((args) => args !== undefined);
  return info.model && value ? [{ ...info, argsOption: { options: [value, ...others], value } }] : [];
}
