/*
 * Describes a recommendation card in which every field is optional, so `{}` is a valid card and a
 * view has to do without what is missing. `clientType` and `jumpType` keep texts that their
 * enumerations don't list.
 */
import { ClientTypeEnum, JumpTypeEnum } from "../../../foundation/enumerations";
import { openEnum, optional, type RecordOf, record, text } from "../../../foundation/record";

/** A card that recommends something. */
export const DiscoverRecommendItem = record("DiscoverRecommendItem", {
  verExp: optional(text),
  bannerImageUrl: optional(text),
  bannerImageUrlDark: optional(text),
  clientType: optional(openEnum(ClientTypeEnum)),
  content: optional(text),
  contentColor: optional(text),
  contentColorDark: optional(text),
  jumpLink: optional(text),
  jumpType: optional(openEnum(JumpTypeEnum)),
  key: optional(text),
  title: optional(text),
  titleColor: optional(text),
  titleColorDark: optional(text),
});
export type DiscoverRecommendItem = RecordOf<typeof DiscoverRecommendItem>;
