/*
 * Describes conversations in the two forms in which the service gives them: as entries of a list
 * and as the detail beside the messages. Both share the records for what a conversation contains
 * and for the web page it began with. The status of reading that page is an open enumeration in
 * both. The forms differ in a few fields and in how strictly they are read.
 */
import { ConversationReadingInfoDataType } from "../../foundation/enumerations";
import { flag, list, openEnum, optional, type RecordOf, record, text } from "../../foundation/record";
import { isoTime } from "./isoTime";

/** A document or web page that a conversation reads. */
const ConversationReadingInfo = record("ConversationReadingInfo", {
  pdfId: optional(text),
  pdfName: optional(text),
  type: optional(openEnum(ConversationReadingInfoDataType)),
});
export type ConversationReadingInfo = RecordOf<typeof ConversationReadingInfo>;

/**
 * `ConversationEntityExtra` holds this record and `ReadEnhanceArticle` too, so a change to their
 * fields also touches what is kept there.
 */
export const ConversationInfoData = record("ConversationInfoData", {
  hasArtifact: optional(flag),
  hasDoc: optional(flag),
  hasImg: optional(flag),
  lastFollowSuggestion: optional(list(text)),
  readingInfo: optional(ConversationReadingInfo),
});
export type ConversationInfoData = RecordOf<typeof ConversationInfoData>;

/** The web page whose reading a conversation began with. */
export const ReadEnhanceArticle = record("ReadEnhanceArticle", { title: optional(text), url: optional(text) });
export type ReadEnhanceArticle = RecordOf<typeof ReadEnhanceArticle>;

/**
 * The capital L matters, because JSON keys follow the capitals: `highLightContent` stands for
 * `high_light_content`, while `highlightChatItem` stands for `highlight_chat_item`. Evening out
 * the spelling would make the fields miss their keys.
 */
const HighlightChatItem = record("HighlightChatItem", {
  chatItemId: optional(text),
  highLightContent: optional(text),
});

/** How far the service has read the web page of a conversation. */
export const ReadEnhanceConvIndexStatus = {
  kNull: "null",
  generating: "generating",
  indexed: "indexed",
  replied: "replied",
  failed: "failed",
  canceled: "canceled",
  reportStreaming: "report_streaming",
} as const;

/** A conversation as the service lists it. */
export const ConversationListItem = record("ConversationListItem", {
  chatBotLogoUrl: optional(text),
  chatBotName: optional(text),
  chatBotUid: optional(text),
  collectionGroupUid: optional(text),
  conversationId: optional(text),
  createdAt: optional(isoTime),
  highLightTitle: optional(text),
  highlightChatItem: optional(list(HighlightChatItem)),
  infoData: optional(ConversationInfoData),
  isFavorite: optional(flag),
  lastMessage: optional(text),
  lastMessageTime: optional(isoTime),
  origin: optional(text),
  originPageTitle: optional(text),
  readEnhanceArticle: optional(ReadEnhanceArticle),
  readEnhanceIndexStatus: optional(openEnum(ReadEnhanceConvIndexStatus)),
  title: optional(text),
  updatedAt: optional(isoTime),
});
/**
 * Every field is optional, so even an entry without an id or a title can be read. Code that uses
 * one has to deal with their absence.
 */
export type ConversationListItem = RecordOf<typeof ConversationListItem>;

/** A conversation as the service describes it beside its messages. */
export const ConversationDetail = record("ConversationDetail", {
  chatBotName: optional(text),
  chatBotUid: optional(text),
  conversationId: optional(text),
  createdAt: optional(isoTime),
  infoData: optional(ConversationInfoData),
  isFavorite: optional(flag),
  lastMessage: optional(text),
  lastMessageTime: optional(text),
  origin: optional(text),
  originPageTitle: optional(text),
  readEnhanceArticle: optional(ReadEnhanceArticle),
  readEnhanceIndexStatus: optional(openEnum(ReadEnhanceConvIndexStatus)),
  title: text,
  updatedAt: optional(isoTime),
});
/**
 * Unlike a list entry, a detail must have a title. Its `lastMessageTime` stays plain text, while
 * the list reads that field with `isoTime`, so the value can't simply be carried from one form to
 * the other.
 */
export type ConversationDetail = RecordOf<typeof ConversationDetail>;
