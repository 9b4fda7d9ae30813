import type { MessageData } from "../../data/records/MessageContent";
import { ChatItemCmdItemType, MessageSender } from "../../foundation/enumerations";
import { logError } from "../../foundation/log/logger";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { parentItemIdOf } from "../messageTree";
import type { OpenConversation } from "../OpenConversation";
import { syncChatItems } from "../requests/syncChatItems";
import { itemDataOf } from "./itemDataOf";

/**
 * Gives the service an answer that it hasn't kept by itself, with all that was said before. Nothing of a temporary chat
 * goes there. A failure needs no word: the next question brings along what the service may lack.
 */
export async function syncMessages({ record }: OpenConversation, messages: readonly MessageData[]): Promise<void> {
  if (record.isIncognito) return;
  const items = messages.map((message) => ({
    itemType: message.sender === MessageSender.user ? ChatItemCmdItemType.question : ChatItemCmdItemType.reply,
    itemId: message.co?.itemId ?? "",
    parentItemId: parentItemIdOf(message.co),
    type: "",
    summary: message.co?.summary ?? "",
    data: itemDataOf(message),
  }));
  const reply = await syncChatItems({ conversationId: record.id, items });
  if (commonHandleRespError(reply, false)) logError("message", "syncChatItems error", reply.error);
}
