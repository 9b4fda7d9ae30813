import { flag, lenient, list, mapOf, optional, type RecordOf, record, text } from "../../foundation/record";
import { ConversationInfoData, ReadEnhanceArticle } from "./ConversationListItem";

/** The film that the user makes of a conversation whose pictures grow, as far as it is put together. */
const MakeItMoreFilm = record("MakeItMoreFilm", {
  /** The ids of the messages that aren't in it. */
  leftOut: optional(list(text)),
  /** What the user has written in place of messages, by their ids. */
  words: optional(mapOf(text)),
  /** The last words of both sides. Empty when the user wants none. */
  ending: optional(list(text)),
  /** The music's title. */
  track: optional(text),
  /** The pictures move, or will once the service is done. */
  isAnimated: optional(flag),
  /** Which of the service's tasks has moved a picture, by the picture's id. Empty when its clip can't be had. */
  clipTasks: optional(mapOf(text)),
});
export type MakeItMoreFilm = RecordOf<typeof MakeItMoreFilm>;

/** What a conversation began with, and what only the device knows of it. */
export const ConversationEntityExtra = record("ConversationEntityExtra", {
  readEnhanceArticle: optional(ReadEnhanceArticle),
  infoData: optional(ConversationInfoData),
  localPdfPath: optional(text),
  remotePdfUrl: optional(text),
  mimLastImageUrl: optional(text),
  mimFilm: lenient(MakeItMoreFilm),
});
export type ConversationEntityExtra = RecordOf<typeof ConversationEntityExtra>;
