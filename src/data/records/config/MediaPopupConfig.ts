/*
 * Describes a popup with one schema that serves both image and video popups. All its fields are
 * optional, but a `createInfo` that is sent has to be complete: an empty `workflowParam` inside it
 * makes reading throw for want of `originUrl`. The dark colour is `bgDarkColor`, so its key is
 * `bg_dark_color`, unlike the banners' `bg_color_dark`.
 */
import { JumpTypeEnum } from "../../../foundation/enumerations";
import { integer, openEnum, optional, type RecordOf, record, text } from "../../../foundation/record";
import { GenerationCreateInfo } from "./GenerationCreateInfo";

/** The page that makes what is announced. */
export const RouterKeyEnum = { imageAnimator: "imageAnimator", imageGenerator: "imageGenerator" } as const;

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
  routerKey: optional(openEnum(RouterKeyEnum)),
  subTitle: optional(text),
  title: optional(text),
});
export type MediaPopupConfig = RecordOf<typeof MediaPopupConfig>;
