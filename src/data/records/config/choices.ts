import { type Codec, integer, list, openEnum, optional, real, record, text } from "../../../foundation/record";
import { ImageGenStyleTypeEnum } from "./ImageGenStyleTypeEnum";

/** What a user can choose from when making a picture or a video, and what is chosen at first. */
export function choiceOf<T>(name: string, option: Codec<T>) {
  return record(name, { options: list(option), value: option });
}

export const TextOptionConfig = choiceOf("TextOptionConfig", text);
export const IntOptionConfig = choiceOf("IntOptionConfig", integer);

export const StyleOption = record("StyleOption", {
  styleName: text,
  styleThumb: text,
  styleType: openEnum(ImageGenStyleTypeEnum),
});

function rangeOf(name: string, bound: Codec<number>) {
  return record(name, { max: bound, min: bound });
}

const IntRange = rangeOf("IntRange", integer);

/** Which pictures are accepted. */
export const ImageRangeConfig = record("ImageRangeConfig", {
  aspectRatioRange: rangeOf("RealRange", real),
  sizeRange: record("SizeRange", { height: IntRange, width: IntRange }),
});

export const ImageInputConfig = record("ImageInputConfig", { rangeConfig: optional(ImageRangeConfig) });
