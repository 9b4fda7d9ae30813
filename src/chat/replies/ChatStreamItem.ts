import { AgentStatusItem } from "../../data/records/AgentStatusItem";
import { MessageError } from "../../data/records/MessageError";
import { MessageSource } from "../../data/records/MessageSource";
import { flag, list, optional, type RecordOf, record, text } from "../../foundation/record";

/** One line of a streamed reply. */
export const ChatStreamItem = record("ChatStreamItem", {
  /** What the reply grows by. */
  text,
  error: optional(MessageError),
  /** The reply is complete, or only this part of it where `partialStart` stands beside. */
  finished: optional(flag),
  agentStatus: optional(AgentStatusItem),
  sources: optional(list(MessageSource)),
  suggestions: optional(list(text)),
  /** The reply goes on in a further message. */
  partialStart: optional(flag),
});
export type ChatStreamItem = RecordOf<typeof ChatStreamItem>;

/** Whether the reply is complete with this item. The connection may stay open all the same. */
export const isLastItem = ({ finished, partialStart }: ChatStreamItem): boolean => finished === true && !partialStart;
