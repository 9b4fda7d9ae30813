import type { ChatItem } from "../data/records/ChatItem";
import type { MessageData } from "../data/records/MessageContent";
import { messageFromChatItem } from "../data/stores/messageFromChatItem";

type NewItem = Pick<ChatItem, "conversationId" | "itemId" | "itemType" | "parentItemId" | "data" | "userId">;

/** A message that the device makes, from what the service will know of it. */
export function newMessage({ itemId = newItemId(), userId = 0, ...given }: NewItem): MessageData {
  return messageFromChatItem({ ...given, itemId, userId, createdAt: Date.now(), id: -1, seq: -1, summary: "" });
}

export function newItemId(): string {
  return `item:${crypto.randomUUID()}`;
}
