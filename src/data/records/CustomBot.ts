/*
 * Describes bots as JSON records for the places where they appear: in chats, among the offers for
 * a photo, in the user's own list and in the editor. The first three spread one common set of
 * fields and add at most a few optional ones. The editor's record is spelled out separately,
 * because it requires far less.
 */
import { flag, integer, list, longId, optional, type RecordOf, record, text } from "../../foundation/record";
import {
  BotConfig,
  BotCreatorInfo,
  BotExample,
  BotLastMessageInfo,
  BotStatistics,
  BotToolData,
  BotUserAction,
} from "./botParts";
import { isoTime } from "./isoTime";

/**
 * A field added here reaches `CustomBot`, `ExploreBot` and `MyBotItem` at once. If it isn't
 * optional, JSON that lacks it can no longer be read as any of them, nor as a compared answer,
 * which contains a `CustomBot`.
 */
const botFields = {
  accessByLink: optional(flag),
  botConfig: BotConfig,
  classification: optional(text),
  copyFromUid: optional(text),
  createdAt: isoTime,
  creatorInfo: BotCreatorInfo,
  deleted: optional(flag),
  description: optional(text),
  enableExample: optional(flag),
  exampleList: optional(list(BotExample)),
  hasKnowledgeBase: flag,
  hasUserSkill: flag,
  isPublic: optional(flag),
  lastMessageInfo: optional(BotLastMessageInfo),
  logoUrl: optional(text),
  name: text,
  prompt: optional(text),
  statisticiansInfo: optional(BotStatistics),
  toolData: optional(BotToolData),
  type: text,
  uid: text,
  updatedAt: isoTime,
  userAction: BotUserAction,
  userId: optional(integer),
  voice: optional(text),
  voiceName: optional(text),
  welcomeMessage: optional(text),
};

/** A bot as the service describes it. Every `CustomBot` is a `ChatBot` as it stands. */
export const CustomBot = record("CustomBot", botFields);
export type CustomBot = RecordOf<typeof CustomBot>;

/** A bot that the service offers for a photo. */
export const ExploreBot = record("ExploreBot", { ...botFields, displayText: optional(text), iconUrl: optional(text) });
/**
 * Both added fields are optional, so the JSON of a plain `CustomBot` can be read as this too.
 */
export type ExploreBot = RecordOf<typeof ExploreBot>;

/** An entry in the list of the user's own bots. */
export const MyBotItem = record("MyBotItem", {
  ...botFields,
  draftHasUpdated: optional(flag),
  isPublished: optional(flag),
});
export type MyBotItem = RecordOf<typeof MyBotItem>;

/** A bot as its owner edits it. */
export const BotEditDetail = record("BotEditDetail", {
  accessByLink: optional(flag),
  botConfig: BotConfig,
  classification: optional(text),
  copyFromUid: optional(text),
  deleted: optional(flag),
  description: optional(text),
  draftHasUpdated: optional(flag),
  enableExample: optional(flag),
  exampleList: optional(list(BotExample)),
  isPublic: optional(flag),
  isPublished: optional(flag),
  logoUrl: optional(text),
  name: text,
  prompt: optional(text),
  toolData: optional(BotToolData),
  type: optional(text),
  uid: optional(text),
  updatedAt: optional(isoTime),
  userId: optional(longId),
  voice: optional(text),
  voiceName: optional(text),
  welcomeMessage: optional(text),
});
/**
 * Only `name` and `botConfig` aren't marked optional, so a bot without a uid fits. `userId` is
 * read with `longId` here but with `integer` in the common fields, so the two aren't
 * interchangeable.
 */
export type BotEditDetail = RecordOf<typeof BotEditDetail>;
