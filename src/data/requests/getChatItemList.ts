import { integer, list, optional, type RecordOf, record } from "../../foundation/record";
import type { ApiResult } from "../../foundation/requests/ApiResult";
import { services } from "../../foundation/services";
import { ChatItem } from "../records/ChatItem";
import { ConversationDetail } from "../records/ConversationListItem";

const ChatItemListData = record("ChatItemListData", {
  chatItemList: record("ChatItemListPage", {
    itemList: optional(list(ChatItem)),
    nextOffset: optional(integer),
    total: optional(integer),
  }),
  conversation: ConversationDetail,
});
export type ChatItemListData = RecordOf<typeof ChatItemListData>;

/** All messages of a conversation, in one page. */
export function getChatItemList(conversationId: string): Promise<ApiResult<ChatItemListData>> {
  return services.apiClient.executeRequest("POST", "/custom_bot/get_chat_item_list", {
    parameters: { conversation_id: conversationId, limit: 9999, offset: 0 },
    convert: ({ data }) => ChatItemListData.read(data),
  });
}
