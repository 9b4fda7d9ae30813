/*
 * Fetches one page of a conversation's messages, together with the conversation itself.
 */
import { integer, keyed, lenient, optional, record, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";
import { ChatItem } from "../records/ChatItem";
import { ConversationDetail } from "../records/ConversationListItem";
import { listById, sentCount } from "../records/listById";

/**
 * An unreadable message is missing from `itemList` but still counts in `sentCount`. With 20 sent
 * and one unreadable, 19 items arrive, yet the next offset lies 20 further on.
 */
const ChatItemListData = record("ChatItemListData", {
  chatItemList: record("ChatItemListPage", {
    itemList: optional(listById("item_id", ChatItem)),
    sentCount: keyed("item_list", sentCount),
    nextOffset: optional(integer),
    total: optional(integer),
  }),
  /** Nobody reads it, so it may lack something. */
  conversation: lenient(ConversationDetail),
});

export const getChatItemList = serviceCall("POST", "/custom_bot/get_chat_item_list", {
  fields: { conversationId: text, limit: integer, offset: integer },
  reply: ChatItemListData,
});
