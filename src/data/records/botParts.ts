/*
 * Describes the pieces a bot is made of as records: each constant is the schema that checks and
 * converts data, and the type of the same name, where there is one, is derived from it with
 * `RecordOf`. The schemas nest: `BotToolData` holds lists of `BotRef` and `BotSkill`, while
 * `BotConfig` builds its smaller records inline. A field that isn't wrapped in `optional` has to
 * be present, so making one required narrows what can be read.
 */
import { SysSkillUidEnum } from "../../foundation/enumerations";
import {
  flag,
  integer,
  list,
  longId,
  openEnum,
  optional,
  type RecordOf,
  real,
  record,
  text,
} from "../../foundation/record";
import { isoTime } from "./isoTime";
import { UseModelTypeEnum } from "./ModelInfo";

/**
 * `homeViewOptions`, `modelOptions` and `uiOptions` have to be there, but `uiOptions` may be an
 * empty object because all its flags are optional. The least a configuration can hold is a
 * `welcomeMsgStreamTime`, a `usageModule` and an empty `uiOptions`.
 */
export const BotConfig = record("BotConfig", {
  featureOptions: optional(
    record("BotFeatureOptions", {
      enableExample: optional(flag),
      official: optional(flag),
      voice: optional(text),
    }),
  ),
  homeViewOptions: record("BotHomeViewOptions", {
    examples: optional(list(record("BotHomeExample", { label: text, prompt: text }))),
    guides: optional(list(record("BotGuide", { content: text, title: text }))),
    welcomeMsg: optional(text),
    welcomeMsgStreamTime: real,
  }),
  modelOptions: record("BotModelOptions", {
    allowGpt4: optional(flag),
    sendTaskType: optional(text),
    usageModule: text,
  }),
  socialUserInfo: optional(
    record("BotSocialUserInfo", {
      platform: optional(text),
      platformUserId: optional(text),
      userId: optional(longId),
    }),
  ),
  uiOptions: record("BotUiOptions", {
    allowAt: optional(flag),
    allowChatFile: optional(flag),
    allowChatImage: optional(flag),
    allowChatPdf: optional(flag),
    allowCompare: optional(flag),
    allowIntent: optional(flag),
    allowMention: optional(flag),
    allowPromptLibrary: optional(flag),
    allowPromptOptimize: optional(flag),
    allowReading: optional(flag),
    allowSelectRespLang: optional(flag),
    allowShareChat: optional(flag),
    allowVoiceResponse: optional(flag),
    hideBotHeader: optional(flag),
    referenceImageEnabled: optional(flag),
  }),
  unavailable: optional(flag),
});
export type BotConfig = RecordOf<typeof BotConfig>;

export const BotRef = record("BotRef", { uid: optional(text) });
export type BotRef = RecordOf<typeof BotRef>;

/**
 * Only `uid` is required. `openEnum` keeps a text that `SysSkillUidEnum` lacks, so code that
 * branches on it needs a case for unknown skills.
 */
export const BotSkill = record("BotSkill", {
  allowUserModify: optional(flag),
  enable: optional(flag),
  forceEnable: optional(flag),
  uid: openEnum(SysSkillUidEnum),
});
export type BotSkill = RecordOf<typeof BotSkill>;

/**
 * Knowledge, scheduled tasks and user skills are held as bare `BotRef` uids; just the system
 * skills bring their own switches.
 */
export const BotToolData = record("BotToolData", {
  clientSearch: optional(flag),
  knowledgeList: optional(list(BotRef)),
  scheduleTaskList: optional(list(BotRef)),
  sysSkillList: optional(list(BotSkill)),
  usageModule: optional(text),
  useModel: optional(openEnum(UseModelTypeEnum)),
  useNewMemory: optional(flag),
  userSkillList: optional(list(BotRef)),
});
export type BotToolData = RecordOf<typeof BotToolData>;

/** What the current user did with a bot. */
export const BotUserAction = record("BotUserAction", {
  actionAdded: flag,
  actionLike: flag,
  actionPinned: flag,
  actionUsed: flag,
  actionPinnedTime: optional(isoTime),
});
export type BotUserAction = RecordOf<typeof BotUserAction>;

/**
 * `userId` is read as an `integer` here but as a `longId` in `socialUserInfo`, so look at both
 * types before comparing the two.
 */
export const BotCreatorInfo = record("BotCreatorInfo", {
  avatar: optional(text),
  name: optional(text),
  userId: optional(integer),
});

export const BotLastMessageInfo = record("BotLastMessageInfo", {
  botUid: optional(text),
  lastMessageTime: optional(isoTime),
});
export type BotLastMessageInfo = RecordOf<typeof BotLastMessageInfo>;

export const BotStatistics = record("BotStatistics", { chatCount: integer });

/** A conversation starter. */
export const BotExample = record("BotExample", { content: optional(text), label: optional(text) });
export type BotExample = RecordOf<typeof BotExample>;
