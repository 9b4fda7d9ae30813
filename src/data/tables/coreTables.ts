/*
 * Defines the tables of an account's database: for each column a codec between app value and
 * stored value, and for some a default that an insert fills in. The row types are derived from
 * these definitions, and CoreTables gathers them for typed queries. A value that can't be read
 * normally costs its row; message content, conversation extras and tab pages have a recover step
 * instead, which logs the row's id and puts a substitute in place.
 */
import {
  BrowserVisitHistoryType,
  ChatCategory,
  MessageLikeStatus,
  MessageStatus,
  MessageType,
} from "../../foundation/enumerations";
import { logError, logWarning } from "../../foundation/log/logger";
import { closedEnum, integer, list, optional, text } from "../../foundation/record";
import { text as localized } from "../../l10n/texts";
import { ChatBot } from "../records/ChatBot";
import { ConversationEntityExtra } from "../records/ConversationEntityExtra";
import { type MessageContent, messageContentFromJson, storedMessageContent } from "../records/MessageContent";
import { NoteDescriptionCo } from "../records/NoteDescriptionCo";
import { TabPage } from "../records/TabPage";
import { jsonText, parseJson, position, type RecoveringCodec, truth } from "./columns";
import { type Columns, type RowOf, table } from "./table";

/**
 * Reading goes from text to JSON to content, and a failure in any of these steps leads to recover.
 */
const messageContent: RecoveringCodec<MessageContent> = {
  read: (stored) => messageContentFromJson(parseJson(text.read(stored))),
  write: storedMessageContent,
  // Keeps the raw text in the substitute, so that storing the message again writes back what was
  // there.
  recover(stored, id, error) {
    logError("message", `MessageContentConverter fromSql error ${id}`, error);
    return { type: MessageType.unknown, fallbackMsg: localized("unsupportedMessageType"), stored: String(stored) };
  },
};

/**
 * The first argument names the column by which an unreadable row is reported in the log.
 */
export const messageEntities = table(
  "msg_uid",
  {
    localId: integer,
    remoteId: integer,
    /** The id that the service knows the message by. */
    msgUid: text,
    sender: text,
    receiver: text,
    /** The conversation. */
    talker: text,
    status: position(MessageStatus),
    timeStampMs: integer,
    /** The number of a kind that this version doesn't know stays as it is. */
    type: integer,
    content: messageContent,
    /** The error that a reply ended with, as JSON text. */
    extra: optional(text),
  },
  {
    // Undefined leaves the number to the database.
    localId: () => undefined,
    remoteId: () => 0,
    // Defaults are functions so that they run for each insert; a fixed value would give all
    // messages the same id.
    msgUid: () => crypto.randomUUID(),
    status: () => MessageStatus.unknown,
  },
);
export type MessageEntity = RowOf<typeof messageEntities>;

/**
 * The spread takes over reading and writing from the optional JSON codec, so null still reads as
 * undefined and never reaches recover.
 */
const conversationExtra: RecoveringCodec<ConversationEntityExtra | undefined> & { optional: true } = {
  ...optional(jsonText(ConversationEntityExtra)),
  // Gives an empty record, not undefined, and drops the damaged text, unlike the message content
  // above.
  recover(_stored, id, error) {
    logError("ConversationEntityExtraConverter", `fromSql error ${id}`, error);
    return {};
  },
};

/**
 * A new row counts as local unless told otherwise; rows made from the service's list set isLocal
 * to false themselves.
 */
export const conversationEntities = table(
  "id",
  {
    id: text,
    /** The service doesn't know the conversation yet. */
    isLocal: truth,
    botUid: text,
    botName: optional(text),
    botAvatarUrl: optional(text),
    title: optional(text),
    /** The text of the last message. */
    digest: optional(text),
    createdAtMs: integer,
    updatedAtMs: integer,
    origin: optional(text),
    originPageTitle: optional(text),
    isFavorite: truth,
    isIncognito: truth,
    extra: conversationExtra,
  },
  { isLocal: () => true, isFavorite: () => false, isIncognito: () => false },
);
export type ConversationEntity = RowOf<typeof conversationEntities>;

/**
 * Date.now is passed uncalled, so visitAt is the time of the insert and not of loading this
 * module.
 */
export const chatBotEntities = table(
  "bot_uid",
  { botUid: text, json: jsonText(ChatBot), visitAt: integer },
  { visitAt: Date.now },
);
export type ChatBotEntity = RowOf<typeof chatBotEntities>;

/**
 * The enumeration has no fallback here, so a row with an unknown category is left out when read
 * through this table.
 */
export const chatBotCategoryEntities = table("bot_uid", { botUid: text, category: closedEnum(ChatCategory) }, {});
export type ChatBotCategoryEntity = RowOf<typeof chatBotCategoryEntities>;

export const messageLikeRecordEntities = table(
  "msg_uid",
  { convId: text, msgUid: text, likeRecord: optional(jsonText(closedEnum(MessageLikeStatus))) },
  {},
);
export type MessageLikeRecordEntity = RowOf<typeof messageLikeRecordEntities>;

/**
 * The list is read as a whole: one bad page empties it, and the tab itself stays with no pages.
 */
const tabPages: RecoveringCodec<readonly TabPage[]> = {
  ...jsonText(list(TabPage)),
  recover(_stored, id, error) {
    logWarning("tab", `TabPagesConverter fromSql error ${id}`, error);
    return [];
  },
};

export const tabEntities = table(
  "id",
  {
    id: integer,
    snapshotFilePath: optional(text),
    currentPageIndex: integer,
    pages: tabPages,
    updateTimeStampMs: integer,
  },
  { id: () => undefined, currentPageIndex: () => 0, updateTimeStampMs: Date.now },
);
export type TabEntity = RowOf<typeof tabEntities>;

/**
 * The default colour is opaque light grey: ff for alpha, then f5 each for red, green and blue.
 */
export const bookmarksEntities = table(
  "id",
  {
    id: integer,
    orderId: integer,
    iconUrl: optional(text),
    title: optional(text),
    url: text,
    /** 32-bit ARGB. */
    paletteColor: integer,
  },
  { id: () => undefined, paletteColor: () => 0xfff5f5f5 },
);
export type BookmarkEntity = RowOf<typeof bookmarksEntities>;

/**
 * The type is stored as its position in the enumeration, "search" as 1. Reordering the members or
 * inserting one before others would change the meaning of stored rows; the same goes for the
 * message status.
 */
export const visitHistoryEntities = table(
  "time_stamp_ms",
  {
    url: text,
    type: position(BrowserVisitHistoryType),
    title: optional(text),
    icon: optional(text),
    timeStampMs: integer,
  },
  { timeStampMs: Date.now },
);
export type VisitHistoryEntity = RowOf<typeof visitHistoryEntities>;

/**
 * Has no defaults, so an insert must give all seven columns.
 */
export const memoEntities = table(
  "uid",
  {
    uid: text,
    userId: integer,
    title: text,
    createdAt: integer,
    updatedAt: integer,
    publicShare: truth,
    description: jsonText(NoteDescriptionCo),
  },
  {},
);
export type MemoEntity = RowOf<typeof memoEntities>;

/** Files that come from an older version lack this table. */
export const botInfoEntities = table("bot_uid", { botUid: text }, {});
export type BotInfoEntity = RowOf<typeof botInfoEntities>;

/** The tables of an account's own database, by their names in queries. */
export interface CoreTables {
  /**
   * The keys must match the table names in the SQL, since queries such as those in UserBotsStore
   * name tables by them.
   */
  message_entities: Columns<MessageEntity>;
  conversation_entities: Columns<ConversationEntity>;
  chat_bot_entities: Columns<ChatBotEntity>;
  chat_bot_category_entities: Columns<ChatBotCategoryEntity>;
  message_like_record_entities: Columns<MessageLikeRecordEntity>;
  tab_entities: Columns<TabEntity>;
  bookmarks_entities: Columns<BookmarkEntity>;
  visit_history_entities: Columns<VisitHistoryEntity>;
  memo_entities: Columns<MemoEntity>;
  bot_info_entities: Columns<BotInfoEntity>;
}
