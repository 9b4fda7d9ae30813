import { BotRef, BotSkill } from "../data/records/botParts";
import { CustomBot, ExploreBot, MyBotItem } from "../data/records/CustomBot";
import { KnowledgeSourceKey } from "../data/records/KnowledgeSource";
import { sentCount } from "../data/records/listById";
import {
  flag,
  integer,
  keyed,
  lenient,
  lenientList,
  list,
  openEnum,
  optional,
  type RecordOf,
  record,
  text,
} from "../foundation/record";
import { serviceCall } from "../foundation/requests/serviceCall";

export const getBotDetail = serviceCall("POST", "/custom_bot/get_bot_detail", {
  fields: { uid: text },
  reply: CustomBot,
});

/** The user's favourites, the bots used last, and those that the service recommends. */
export const listMyPinnedBots = serviceCall("POST", "/custom_bot/list_my_pined_bot", {
  fields: {},
  reply: record("MyBotsSections", {
    featured: optional(lenientList(CustomBot)),
    pinBots: optional(lenientList(CustomBot)),
    sentPins: keyed("pin_bots", sentCount),
    recent: optional(lenientList(CustomBot)),
  }),
  inBackground: true,
});

/** The bots that the user has made. */
export const listMyBots = serviceCall("POST", "/custom_bot/list_my_bots", {
  fields: { limit: integer, offset: integer },
  reply: record("MyBotList", {
    hasNext: optional(flag),
    items: optional(lenientList(MyBotItem)),
    total: optional(integer),
  }),
  inBackground: true,
});

const BotGroup = record("BotGroup", { name: text, uid: text });
export type BotGroup = RecordOf<typeof BotGroup>;

const ExploreBotGroups = record("ExploreBotGroups", {
  groups: lenientList(BotGroup),
  botGroupRelation: lenientList(
    record("BotGroupRelation", { botList: lenientList(CustomBot), group: BotGroup, parentGroup: BotGroup }),
  ),
});
export type ExploreBotGroups = RecordOf<typeof ExploreBotGroups>;

/** The whole catalogue. */
export const exploreChatBots = serviceCall("POST", "/custom_bot/explore_chat_bots", {
  fields: {},
  reply: ExploreBotGroups,
  inBackground: true,
});

export const searchChatBots = serviceCall("POST", "/custom_bot/search_chat_bots", {
  fields: { keyword: text },
  reply: record("BotSearchList", {
    hasNext: optional(flag),
    items: optional(lenientList(CustomBot)),
    total: optional(integer),
  }),
});

export const pinBot = serviceCall("POST", "/custom_bot/pin_bot", { fields: { pin: flag, uid: text } });

export const deleteBot = serviceCall("POST", "/custom_bot/delete_bot", { fields: { uid: text } });

/** The bots that can answer the same question side by side. */
export const listCompareBots = serviceCall("POST", "/custom_bot/list_compare_bot", {
  reply: record("CompareBotList", { items: optional(lenientList(CustomBot)), total: optional(integer) }),
  inBackground: true,
});

/** The bots that know about what a photo shows. */
export const exploreImageBots = serviceCall("POST", "/recognize_image/explore_bots", {
  fields: {},
  reply: record("ImageBotList", { bots: optional(lenientList(ExploreBot)) }),
  inBackground: true,
});

const BaseModelTagEnum = { skillAble: "skill_able" } as const;

const PersonaBaseModel = record("PersonaBaseModel", {
  description: optional(text),
  iconUrl: optional(text),
  name: optional(text),
  tags: optional(list(openEnum(BaseModelTagEnum))),
});

const PersonaKnowledgeSource = record("PersonaKnowledgeSource", {
  description: optional(text),
  iconUrl: optional(text),
  key: optional(openEnum(KnowledgeSourceKey)),
  name: optional(text),
});

/** Fields that nothing shows yet are lenient, so that a fault in them doesn't cost the persona's settings. */
const TessorClientConfig = record("TessorClientConfig", {
  tessorBaseModelList: lenient(list(PersonaBaseModel)),
  tessorGpt3Prompt: optional(text),
  /** The instruction that the persona follows. */
  tessorGpt4Prompt: optional(text),
  tessorKnowledgeList: optional(list(BotRef)),
  tessorKnowledgeSourceList: lenient(list(PersonaKnowledgeSource)),
  tessorProperty: lenient(record("PersonaProperty", { hasTask: optional(flag) })),
  tessorSysSkillList: optional(list(BotSkill)),
  tessorUserSkillList: optional(list(BotRef)),
});

/** What the user has given the persona: an instruction, skills and knowledge. */
export const getTessorConfig = serviceCall("POST", "/user_client_config/get_tessor_config", {
  reply: TessorClientConfig,
  inBackground: true,
});

/** Replaces the persona's settings. What a list leaves out is removed. */
export const saveTessorConfig = serviceCall("POST", "/user_client_config/save_tessor_config", {
  fields: {
    tessorGpt3Prompt: text,
    tessorGpt4Prompt: text,
    tessorSysSkillList: list(BotSkill),
    tessorUserSkillList: list(BotRef),
  },
  reply: TessorClientConfig,
});

/** Replaces only the persona's skills, all of them. */
export const updateTessorSkillConfig = serviceCall("POST", "/user_client_config/update_tessor_skill_config", {
  fields: { sysSkillList: list(BotSkill) },
  reply: record("TessorSkillConfig", { sysSkillList: optional(list(BotSkill)) }),
});
