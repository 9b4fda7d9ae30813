import { jsonObject } from "../../data/records/jsonObject";
import { list, optional, record, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";

const SyncChatItem = record("SyncChatItem", {
  itemType: text,
  itemId: text,
  parentItemId: optional(text),
  type: optional(text),
  summary: text,
  data: jsonObject,
});

/** Gives the service messages that it hasn't kept by itself. */
export const syncChatItems = serviceCall("POST", "/task/sync_chat_items", {
  fields: {
    /** The page that the conversation is about. */
    origin: optional(text),
    originPageTitle: optional(text),
    conversationId: text,
    botUid: optional(text),
    items: list(SyncChatItem),
  },
});
