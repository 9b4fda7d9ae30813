/*
 * Declares record codecs and the string enums they refer to, with no logic beyond putting them
 * together. A field wrapped in `optional` may be absent, while a bare one has to be there for the
 * record to be read, so taking a wrapper away narrows what is accepted. Smaller records are nested
 * in larger ones, either inline or through a constant declared beforehand.
 */
import { JumpTypeEnum } from "../../../foundation/enumerations";
import { flag, integer, list, openEnum, optional, record, text } from "../../../foundation/record";

/** Configurations that no page reads. The app keeps them as they come. */

export const PikaEffect = record("PikaEffect", {
  effect: optional(text),
  name: optional(text),
  thumbnailPath: optional(text),
  thumbnailVideoPath: optional(text),
});

/**
 * Unlike `PikaEffect`, it carries a numeric id.
 */
export const PixverseTemplate = record("PixverseTemplate", {
  displayName: optional(text),
  displayPrompt: optional(text),
  templateId: optional(integer),
  thumbnailPath: optional(text),
  thumbnailVideoPath: optional(text),
});

export const NewSkillNotice = record("NewSkillNotice", { content: text, tag: text });

/**
 * The keys are for code and the values are what the JSON holds, so `mindMap` stands for
 * `mind_map`. `as const` keeps the values as literal types instead of widening them to `string`.
 */
export const SkillCardEnum = {
  aiForm: "ai_form",
  artifacts: "artifacts",
  bookCalendar: "book_calendar",
  codeInterpreter: "code_interpreter",
  draw: "draw",
  genDocument: "gen_document",
  mermaid: "mermaid",
  mindMap: "mind_map",
  readWeb: "read_web",
  search: "search",
  translate: "translate",
  writing: "writing",
} as const;

export const SkillCardModels = record("SkillCardModels", {
  models: optional(list(text)),
  skillCard: optional(openEnum(SkillCardEnum)),
});

export const SkillConfig = record("SkillConfig", {
  description: text,
  icon: text,
  iconWithBackground: text,
  quickReplyList: list(text),
  skillName: text,
  uid: text,
});

export const ProfessionEnum = {
  consultant: "consultant",
  dataAnalyst: "data_analyst",
  designer: "designer",
  developer: "developer",
  entrepreneur: "entrepreneur",
  marketing: "marketing",
  other: "other",
  productManager: "product_manager",
  researcher: "researcher",
  sales: "sales",
  student: "student",
  teacher: "teacher",
} as const;

/**
 * `items` is a plain `list`, not a lenient one, so a single prompt without a `title` makes the
 * whole group unreadable.
 */
export const ProfessionPromptGroup = record("ProfessionPromptGroup", {
  items: list(record("ProfessionPrompt", { command: text, detail: text, title: text })),
  profession: openEnum(ProfessionEnum),
  type: text,
});

export const TranslateEngineTypeEnum = { ai: "ai", api: "api" } as const;

/**
 * A plain object of fields rather than a record, so that it can go into two records. A field added
 * here reaches both.
 */
const translateEngine = {
  engineType: optional(openEnum(TranslateEngineTypeEnum)),
  icon: optional(text),
  id: optional(text),
  name: optional(text),
};

/**
 * The two lists differ in their items: only entries of `translateEngine` can carry `isAdvanced`.
 */
export const TranslateEngineConfig = record("TranslateEngineConfig", {
  parallelTranslateEngine: optional(list(record("TranslateEngine", translateEngine))),
  translateEngine: optional(
    list(record("AdvancedTranslateEngine", { ...translateEngine, isAdvanced: optional(flag) })),
  ),
});

export const TranslateFeature = record("TranslateFeature", {
  id: optional(text),
  matchUrls: optional(list(text)),
  name: optional(text),
});

const SitePath = record("SitePath", { id: optional(text), label: optional(text), path: optional(text) });

export const SiteMatchConfig = record("SiteMatchConfig", {
  id: optional(text),
  label: optional(text),
  paths: optional(list(SitePath)),
  url: optional(text),
});

/**
 * Categories and tools are separate lists that the record doesn't tie together: a tool whose
 * `toolType` stands in no `toolTypeList` still reads.
 */
export const ToolConfig = record("ToolConfig", {
  categoryList: list(record("ToolCategory", { key: text, name: text, toolTypeList: list(text) })),
  toolList: list(
    record("ToolItem", {
      description: text,
      disableInEntryBar: flag,
      icon: text,
      key: text,
      name: text,
      toolType: text,
      url: text,
    }),
  ),
});

/**
 * The button and text colours each have a second field ending in `Dark`, but `backgroundColor` has
 * none. The key `text` doesn't shadow the imported `text` codec, since an object key is no
 * variable.
 */
const AudioPageBanner = record("AudioPageBanner", {
  backgroundColor: optional(text),
  backgroundImageUrl: optional(text),
  backgroundImageUrlNarrow: optional(text),
  buttonBgColor: optional(text),
  buttonBgColorDark: optional(text),
  buttonTextColor: optional(text),
  buttonTextColorDark: optional(text),
  buttonWording: optional(text),
  imageUrlNarrow: optional(text),
  imageUrl: optional(text),
  jumpLink: optional(text),
  jumpType: optional(openEnum(JumpTypeEnum)),
  text: optional(text),
  textColor: optional(text),
  textColorDark: optional(text),
});

export const AudioPageConfig = record("AudioPageConfig", { banners: optional(list(AudioPageBanner)) });

/**
 * Both times stay texts. Nothing here parses them or checks that the start comes before the end,
 * so code that compares them has to do so itself.
 */
export const HomeComingConfig = record("HomeComingConfig", {
  enable: flag,
  endTime: text,
  startTime: text,
  url: text,
});

export const WebAd = record("WebAd", {
  adsContent: optional(text),
  buttonLink: optional(text),
  id: optional(text),
  layout: optional(text),
});

/**
 * Requires every field, where `WebAd` lets each be absent: an entry that lacks only `adsIcon`
 * can't be read.
 */
export const ExtHomeAd = record("ExtHomeAd", {
  adsContent: text,
  adsDesc: text,
  adsIcon: text,
  buttonLink: text,
  buttonText: text,
  endTime: text,
  id: text,
  layout: text,
  startTime: text,
});

export const SearchEngineAd = record("SearchEngineAd", { desc: text, id: text, link: text, pic: text, title: text });
