/*
 * Defines the common form of a bot and the conversions into and out of it. The forms of the
 * service come in through the chatBotFrom functions, which leave out some fields, and
 * customBotFromChatBot leads back out, filling in what the request form requires. The conversions
 * return new objects but copy one level deep, so nested parts such as botConfig are shared with
 * the source and must not be changed in place.
 */
import { ChatBotConfigCoTyp } from "../../foundation/enumerations";
import {
  flag,
  integer,
  list,
  openEnum,
  optional,
  type RecordOf,
  record,
  text,
  withDefault,
} from "../../foundation/record";
import {
  BotConfig,
  BotCreatorInfo,
  BotExample,
  BotLastMessageInfo,
  BotStatistics,
  BotToolData,
  BotUserAction,
} from "./botParts";
import type { BotEditDetail, CustomBot, ExploreBot, MyBotItem } from "./CustomBot";
import { isoTime } from "./isoTime";

/** A bot as every feature works with it, whichever form the service sent. The device stores it as this JSON. */
export const ChatBot = record("ChatBot", {
  isPublic: optional(flag),
  lastMessageInfo: optional(BotLastMessageInfo),
  uid: text,
  userId: optional(integer),
  classification: optional(text),
  hasKnowledgeBase: withDefault(flag, false),
  name: text,
  prompt: optional(text),
  type: optional(openEnum(ChatBotConfigCoTyp)),
  enableExample: optional(flag),
  exampleList: optional(list(BotExample)),
  statisticiansInfo: optional(BotStatistics),
  userAction: optional(BotUserAction),
  accessByLink: optional(flag),
  botConfig: BotConfig,
  copyFromUid: optional(text),
  deleted: optional(flag),
  description: optional(text),
  welcomeMessage: optional(text),
  updatedAt: optional(isoTime),
  createdAt: optional(isoTime),
  creatorInfo: optional(BotCreatorInfo),
  hasUserSkill: optional(flag),
  logoUrl: optional(text),
  iconUrl: optional(text),
  displayText: optional(text),
  toolData: optional(BotToolData),
  isPublished: optional(flag),
  voice: optional(text),
  voiceName: optional(text),
  isTeamVisible: optional(flag),
});
export type ChatBot = RecordOf<typeof ChatBot>;

/**
 * The fields named in the parameter are the ones left out, and the rest passes through as it is.
 */
export function chatBotFromExploreBot({ enableExample, voice, voiceName, ...bot }: ExploreBot): ChatBot {
  return bot;
}

/**
 * A rest object isn't checked for surplus properties, so draftHasUpdated, which ChatBot doesn't
 * have, would slip through unnoticed if it weren't named here. The published flag stays.
 */
export function chatBotFromMyBotItem({
  creatorInfo,
  draftHasUpdated,
  enableExample,
  userAction,
  voiceName,
  ...bot
}: MyBotItem): ChatBot {
  return bot;
}

/**
 * The uid comes from the caller. The fields after the spread override those of the detail, so they
 * must come after it. Empty texts become undefined: a prompt of "" counts as no prompt.
 */
export function chatBotFromEditDetail(
  { draftHasUpdated, enableExample, isPublished, userId, voiceName, ...detail }: BotEditDetail,
  uid: string,
): ChatBot {
  return {
    ...detail,
    uid,
    hasKnowledgeBase: false,
    prompt: detail.prompt || undefined,
    description: detail.description || undefined,
    welcomeMessage: detail.welcomeMessage || undefined,
    logoUrl: detail.logoUrl || undefined,
  };
}

/** The form that a request carries. */
export function customBotFromChatBot(bot: ChatBot): CustomBot {
  // What is named here doesn't go into the request. Missing dates become 0, and the user actions
  // are all set to false, even for a pinned bot.
  const { displayText, enableExample, iconUrl, isPublished, isTeamVisible, voice, voiceName, ...shared } = bot;
  return {
    ...shared,
    createdAt: bot.createdAt ?? 0,
    updatedAt: bot.updatedAt ?? 0,
    creatorInfo: bot.creatorInfo ?? {},
    hasUserSkill: bot.hasUserSkill ?? false,
    type: bot.type ?? "",
    userAction: { actionAdded: false, actionLike: false, actionPinned: false, actionUsed: false },
  };
}

type ChatBotChanges = Partial<
  Pick<ChatBot, "lastMessageInfo" | "exampleList" | "userAction" | "welcomeMessage" | "toolData" | "prompt">
>;

/** A bot with other values. The copy is no entry of a list any more: what only lists show of a bot stays behind. */
export function copyChatBot(bot: ChatBot, changes: ChatBotChanges): ChatBot {
  // The voice stays with the copy although its name goes, whereas customBotFromChatBot drops both.
  const { displayText, iconUrl, isPublished, isTeamVisible, voiceName, ...kept } = bot;
  // Undefined values are filtered out, as spreading them would erase what the bot has. So {
  // prompt: undefined } keeps the old prompt, while { prompt: "" } replaces it.
  const given = Object.entries(changes).filter(([, value]) => value !== undefined);
  return { ...kept, ...Object.fromEntries(given) };
}

/**
 * Either flag is enough, and a missing one counts as false: with allowChatFile false and
 * allowChatPdf true the result is true.
 */
export function chatBotAcceptsFiles({ botConfig: { uiOptions } }: ChatBot): boolean {
  return Boolean(uiOptions.allowChatFile || uiOptions.allowChatPdf);
}
