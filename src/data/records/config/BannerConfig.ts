/*
 * Describes banners and groups them in three optional lists. `BannerItem` accepts an object with
 * no fields at all, so whoever shows a banner has to handle a missing picture, text or link.
 * `jumpType`, `clientType` and `scene` may also hold texts outside their enumerations.
 */
import { ClientTypeEnum, JumpTypeEnum } from "../../../foundation/enumerations";
import { list, openEnum, optional, type RecordOf, record, text } from "../../../foundation/record";

/** The page that a banner belongs to. */
export const BannerSceneEnum = { discovery: "discovery", home: "home", imageBanner: "image_banner" } as const;

/** Colours are texts for `parseHexColor`. */
export const BannerItem = record("BannerItem", {
  bannerImageUrl: optional(text),
  bannerImageUrlDark: optional(text),
  bgColor: optional(text),
  bgColorDark: optional(text),
  buttonBgColor: optional(text),
  buttonBgColorDark: optional(text),
  buttonTextColor: optional(text),
  buttonTextColorDark: optional(text),
  buttonWording: optional(text),
  clientType: optional(openEnum(ClientTypeEnum)),
  jumpLink: optional(text),
  jumpType: optional(openEnum(JumpTypeEnum)),
  key: optional(text),
  scene: optional(openEnum(BannerSceneEnum)),
  text: optional(text),
  textColor: optional(text),
  textColorDark: optional(text),
});
export type BannerItem = RecordOf<typeof BannerItem>;

/**
 * An absent list and an empty one stay distinct through reading and writing: `imageAd: []` is
 * written back as an empty list.
 */
export const BannerConfig = record("BannerConfig", {
  discoverAd: optional(list(BannerItem)),
  imageAd: optional(list(BannerItem)),
  /** The home page's. */
  operationAd: optional(list(BannerItem)),
});
export type BannerConfig = RecordOf<typeof BannerConfig>;
