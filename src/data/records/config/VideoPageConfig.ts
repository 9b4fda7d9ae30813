/*
 * Describes the video tab's page as three optional lists of banners, quick actions and showcase
 * items. No field of an entry is required, so each view has to cope with missing pictures, texts
 * and links.
 */
import { JumpTypeEnum } from "../../../foundation/enumerations";
import { anyJson, list, mapOf, openEnum, optional, type RecordOf, record, text } from "../../../foundation/record";

export const VideoPageBanner = record("VideoPageBanner", {
  buttonBgColor: optional(text),
  buttonBgColorDark: optional(text),
  buttonTextColor: optional(text),
  buttonTextColorDark: optional(text),
  buttonWording: optional(text),
  clientTypeTag: optional(text),
  iconImageUrl: optional(text),
  imageUrl: optional(text),
  jumpLink: optional(text),
  jumpType: optional(openEnum(JumpTypeEnum)),
  text: optional(text),
  textColor: optional(text),
  textColorDark: optional(text),
  videoUrl: optional(text),
});
export type VideoPageBanner = RecordOf<typeof VideoPageBanner>;

/**
 * `payload` is a free map whose values may be nested, such as `{ model_type: "m", deep: { list:
 * [1, null] } }`. Its contents aren't checked field by field, so the code that uses it has to test
 * what it finds.
 */
export const VideoQuickAction = record("VideoQuickAction", {
  badge: optional(text),
  description: optional(text),
  imageUrl: optional(text),
  key: optional(text),
  /** What the page that makes videos begins with. */
  payload: optional(mapOf(anyJson)),
  title: optional(text),
  videoUrl: optional(text),
});
export type VideoQuickAction = RecordOf<typeof VideoQuickAction>;

/**
 * `modelType` stands beside a `payload` that may hold a model type of its own; the schema doesn't
 * tie the two together.
 */
export const VideoShowcaseItem = record("VideoShowcaseItem", {
  description: optional(text),
  groupKey: optional(text),
  imageUrl: optional(text),
  modelName: optional(text),
  modelType: optional(text),
  payload: optional(mapOf(anyJson)),
  videoUrl: optional(text),
});
export type VideoShowcaseItem = RecordOf<typeof VideoShowcaseItem>;

/** What the video tab shows. */
export const VideoPageConfig = record("VideoPageConfig", {
  banners: optional(list(VideoPageBanner)),
  quickActions: optional(list(VideoQuickAction)),
  showcase: optional(list(VideoShowcaseItem)),
});
export type VideoPageConfig = RecordOf<typeof VideoPageConfig>;
