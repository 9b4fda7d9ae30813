import { anyJson, integer, list, optional, type RecordOf, record, text } from "../../foundation/record";
import type { ApiResult } from "../../foundation/requests/ApiResult";
import { services } from "../../foundation/services";
import { ConversationListItem } from "../records/ConversationListItem";

const ConversationListRequest = record("ConversationListRequest", {
  chatBotUid: optional(text),
  /** 1 asks for favourites only. */
  isFavorite: optional(anyJson),
  keyword: optional(text),
  limit: integer,
  offset: integer,
});
export type ConversationListRequest = RecordOf<typeof ConversationListRequest>;

export const ConversationListPage = record("ConversationListPage", {
  itemsList: optional(list(ConversationListItem)),
  nextOffset: optional(integer),
  total: optional(integer),
});
export type ConversationListPage = RecordOf<typeof ConversationListPage>;

export function getConversationList(request: ConversationListRequest): Promise<ApiResult<ConversationListPage>> {
  return services.apiClient.executeRequest("POST", "/custom_bot/get_conversation_list", {
    parameters: ConversationListRequest.write(request) as object,
    convert: ({ data }) => ConversationListPage.read(data),
  });
}
