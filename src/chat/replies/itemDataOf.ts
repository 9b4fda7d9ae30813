/*
 * Merges a message's current state back into the raw data of its item. Comparisons and replies get
 * their newer fields laid over the old ones, while a user's question and messages of other types
 * return their data as it is.
 */
import { AgentStatusItem } from "../../data/records/AgentStatusItem";
import { ChatItemData } from "../../data/records/ChatItemData";
import { jsonObject } from "../../data/records/jsonObject";
import type { MessageData } from "../../data/records/MessageContent";
import { sentErrorText } from "../../data/records/MessageError";
import { MessageSource } from "../../data/records/MessageSource";
import { ChatItemDataType, MessageSender, MessageType } from "../../foundation/enumerations";

/** An item's data with what the device has learnt since the item was made. */
export function itemDataOf(message: MessageData): Readonly<Record<string, unknown>> {
  const data = message.co?.data ?? {};
  if (message.type === MessageType.compare) return { ...data, ...jsonObject.read(ChatItemData.write(message.content)) };
  if (message.type !== MessageType.qaText || message.sender === MessageSender.user) return data;
  const { error, message: words, agentStatuses, sources, suggestions } = message;
  // An error takes the place of the content only if the reply has no words. A reply that broke off
  // after "Half an" keeps that text and doesn't become an error item.
  if (error && !words) return { ...data, type: ChatItemDataType.error, content: sentErrorText(error) };
  return {
    ...data,
    content: words,
    agent_status: agentStatuses?.map((step) => AgentStatusItem.write(step)),
    sources: sources?.map((source) => MessageSource.write(source)),
    suggestions: suggestions?.map((text) => ({ text })),
  };
}
