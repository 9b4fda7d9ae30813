import { optional, type RecordOf, record, text } from "../../foundation/record";
import { ConversationInfoData, ReadEnhanceArticle } from "./ConversationListItem";

/** What a conversation began with, and what only the device knows of it. */
export const ConversationEntityExtra = record("ConversationEntityExtra", {
  readEnhanceArticle: optional(ReadEnhanceArticle),
  infoData: optional(ConversationInfoData),
  localPdfPath: optional(text),
  remotePdfUrl: optional(text),
  mimLastImageUrl: optional(text),
});
export type ConversationEntityExtra = RecordOf<typeof ConversationEntityExtra>;
