import type { ChatItem } from "../data/records/ChatItem";

type Given = Pick<ChatItem, "conversationId" | "itemId" | "itemType" | "parentItemId" | "data" | "userId">;

/** An item made on the device, before the service knows it. */
export function newChatItem({ userId = 0, ...given }: Given): ChatItem {
  return { ...given, createdAt: Date.now(), id: -1, seq: -1, summary: "", userId };
}
