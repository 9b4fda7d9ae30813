/*
 * Gathers the service's configurations into one record, so that a single `read` checks a whole
 * reply and a single `write` turns it back. The camelCase fields stand for snake_case keys, such
 * as `tessor_model_list_v2` for `tessorModelListV2`. Every field here is optional, but records
 * inside have required ones: one broken entry, say a tool configuration without its category list,
 * makes `read` throw, and the other configurations of that reply are not returned either. Some
 * schemas serve several fields, as `MediaPopupConfig` does for image and video popups, so a change
 * to one reaches all its uses.
 */
import { anyJson, integer, list, mapOf, optional, type RecordOf, record, text } from "../../../foundation/record";
import { KnowledgeSource } from "../KnowledgeSource";
import { ModelInfo } from "../ModelInfo";
import { ModelKeyGroups, ModelListV2 } from "../ModelListV2";
import { BannerConfig } from "./BannerConfig";
import {
  AudioPageConfig,
  ExtHomeAd,
  HomeComingConfig,
  NewSkillNotice,
  PikaEffect,
  PixverseTemplate,
  ProfessionPromptGroup,
  SearchEngineAd,
  SiteMatchConfig,
  SkillCardModels,
  SkillConfig,
  ToolConfig,
  TranslateEngineConfig,
  TranslateFeature,
  WebAd,
} from "./carriedConfigs";
import { DiscoverRecommendItem } from "./DiscoverRecommendItem";
import { ImageGenModelConfig } from "./ImageGenModelConfig";
import { AiImageEntry, ImageToolHomePageConfig } from "./ImageToolHomePageConfig";
import { MediaPopupConfig } from "./MediaPopupConfig";
import { ToolListConfig } from "./ToolListConfig";
import { VideoGenModelConfig } from "./VideoGenModelConfig";
import { VideoPageConfig } from "./VideoPageConfig";
import { WorkflowConfig } from "./WorkflowConfig";

/** What the service offers, by the names of its configurations. A reply holds those that were asked for. */
export const AppConfigRecord = record("AppConfigRecord", {
  aiImageList: optional(list(AiImageEntry)),
  allModelList: optional(list(ModelInfo)),
  audioPage: optional(AudioPageConfig),
  banners: optional(BannerConfig),
  complexAnswerLength: optional(integer),
  countryListOne: optional(text),
  customBotModelList: optional(list(ModelInfo)),
  customBotModelListV2: optional(ModelKeyGroups),
  discoverRecommendList: optional(list(DiscoverRecommendItem)),
  extHomeAd: optional(ExtHomeAd),
  homeComing: optional(HomeComingConfig),
  imageGenConfigList: optional(list(ImageGenModelConfig)),
  imagePopupList: optional(list(MediaPopupConfig)),
  imageToolHomePageConfig: optional(ImageToolHomePageConfig),
  tessorKnowledgeSourceList: optional(list(KnowledgeSource)),
  tessorModelList: optional(list(ModelInfo)),
  tessorModelListV2: optional(ModelListV2),
  tessorModelListV3: optional(ModelKeyGroups),
  tessorMoreModelList: optional(list(ModelInfo)),
  newSkillNotify: optional(NewSkillNotice),
  pikaEffect: optional(list(PikaEffect)),
  pixverseTemplateList: optional(list(PixverseTemplate)),
  /** The uids of the popular bots. It is asked for as "popular_bots_list". */
  popularBotList: optional(list(text)),
  professionPromptList: optional(list(ProfessionPromptGroup)),
  professionTranslateEngineList: optional(TranslateEngineConfig),
  professionTranslateFeatureList: optional(list(TranslateFeature)),
  seAd: optional(SearchEngineAd),
  siteMatchConfigList: optional(list(SiteMatchConfig)),
  skillCardModels: optional(list(SkillCardModels)),
  skillConfigList: optional(list(SkillConfig)),
  smartActionUrl: optional(list(text)),
  taskTypeList: optional(mapOf(anyJson)),
  toolConfig: optional(ToolConfig),
  toolList: optional(ToolListConfig),
  translateFreeApiTimeoutMs: optional(integer),
  videoGenConfigList: optional(list(VideoGenModelConfig)),
  videoPage: optional(VideoPageConfig),
  videoPopupList: optional(list(MediaPopupConfig)),
  webAd: optional(WebAd),
  workflowConfigList: optional(list(WorkflowConfig)),
});
/**
 * Any property may be undefined, and code that uses one has to cope with that. A new configuration
 * needs a field in the record, from which this type follows, and a sample in the test's
 * `everything` object, since the round trip covers just what that holds.
 */
export type AppConfigRecord = RecordOf<typeof AppConfigRecord>;
