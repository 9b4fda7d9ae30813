/*
 * Describes the image tab's page as optional lists of shortcuts, banners, style names and
 * templates. A template is the richest part, since it can carry its own tools, cards, banners and
 * bots in the same schemas that `AppConfigRecord` uses at its top level. The entries are strict
 * where the lists are not: one template without a `title` makes reading throw for the whole reply.
 */
import { JumpTypeEnum } from "../../../foundation/enumerations";
import { flag, list, openEnum, optional, type RecordOf, record, text } from "../../../foundation/record";
import { BannerConfig } from "./BannerConfig";
import { DiscoverRecommendItem } from "./DiscoverRecommendItem";
import { GenerationCreateInfo, WorkflowParam } from "./GenerationCreateInfo";
import { ToolListConfig } from "./ToolListConfig";

/**
 * Every field is optional, so `{}` passes. The entry appears both directly in `AppConfigRecord`
 * and inside a template.
 */
export const AiImageEntry = record("AiImageEntry", {
  bgColor: optional(text),
  bgColorDark: optional(text),
  bgImageUrl: optional(text),
  bgImageUrlDark: optional(text),
  content: optional(text),
  jumpLink: optional(text),
  jumpType: optional(openEnum(JumpTypeEnum)),
  key: optional(text),
  textColor: optional(text),
  textColorDark: optional(text),
  title: optional(text),
});

/**
 * Close to `BannerItem` but not interchangeable with it: the button's text is `btnText`, the
 * target is `link` and its kind `linkType`. Here `btnText`, `image`, `link` and `title` are
 * required.
 */
export const ImageToolBanner = record("ImageToolBanner", {
  bgColor: optional(text),
  bgColorDark: optional(text),
  btnText: text,
  buttonBgColor: optional(text),
  buttonBgColorDark: optional(text),
  buttonTextColor: optional(text),
  buttonTextColorDark: optional(text),
  icon: optional(text),
  image: text,
  imageDark: optional(text),
  imageForNarrow: optional(text),
  imageForWide: optional(text),
  link: text,
  linkType: optional(openEnum(JumpTypeEnum)),
  textColor: optional(text),
  textColorDark: optional(text),
  title: text,
});
export type ImageToolBanner = RecordOf<typeof ImageToolBanner>;

/**
 * `payload` and `createInfo.workflowParam` share the schema `WorkflowParam`, so whichever is sent
 * needs its `originUrl`, `prompt` and `template`.
 */
export const ImageToolTemplate = record("ImageToolTemplate", {
  aiImageList: optional(list(AiImageEntry)),
  banners: optional(BannerConfig),
  createInfo: optional(GenerationCreateInfo),
  description: text,
  discoverRecommendList: optional(list(DiscoverRecommendItem)),
  image: text,
  isNew: optional(flag),
  /** Opens when `createInfo` starts nothing. */
  jumpLink: optional(text),
  jumpType: optional(openEnum(JumpTypeEnum)),
  key: optional(text),
  payload: optional(WorkflowParam),
  popularBotList: optional(list(text)),
  routeKey: text,
  selectImage: text,
  title: text,
  toolList: optional(ToolListConfig),
});
export type ImageToolTemplate = RecordOf<typeof ImageToolTemplate>;

/** What the image tab shows. */
export const ImageToolHomePageConfig = record("ImageToolHomePageConfig", {
  imageToolAboveTheFoldKeys: optional(list(record("ImageToolShortcut", { image: text, key: text, label: text }))),
  imageToolBanner: optional(list(ImageToolBanner)),
  /** The names of the image styles. */
  imageToolStyleList: optional(list(record("ImageToolStyleEntry", { key: text, name: text }))),
  imageToolTemplates: optional(list(ImageToolTemplate)),
});
export type ImageToolHomePageConfig = RecordOf<typeof ImageToolHomePageConfig>;
