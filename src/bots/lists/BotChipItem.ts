/*
 * Describes a selectable bot once, as a runtime record from which the type of the same name is
 * derived.
 */
import { ChatBot } from "../../data/records/ChatBot";
import { flag, optional, type RecordOf, record, text } from "../../foundation/record";

/** A bot among several to choose from. */
export const BotChipItem = record("BotChipItem.bot", {
  botUid: text,
  botName: text,
  selected: flag,
  botAvatar: optional(text),
  detail: optional(ChatBot),
});
export type BotChipItem = RecordOf<typeof BotChipItem>;
