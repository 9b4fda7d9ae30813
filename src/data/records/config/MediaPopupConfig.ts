import { JumpTypeEnum } from "../../../foundation/enumerations";
import { integer, openEnum, optional, type RecordOf, record, text } from "../../../foundation/record";
import { GenerationCreateInfo } from "./GenerationCreateInfo";

/** Announces something new for pictures or videos. */
export const MediaPopupConfig = record("MediaPopupConfig", {
  banner: optional(text),
  bgColor: optional(text),
  bgDarkColor: optional(text),
  createInfo: optional(GenerationCreateInfo),
  /** Higher is newer. */
  id: optional(integer),
  jumpLink: optional(text),
  jumpLinkType: optional(openEnum(JumpTypeEnum)),
  key: optional(text),
  /** "imageAnimator" or "imageGenerator" */
  routerKey: optional(text),
  subTitle: optional(text),
  title: optional(text),
});
export type MediaPopupConfig = RecordOf<typeof MediaPopupConfig>;
