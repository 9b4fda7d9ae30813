/*
 * Defines two requests that page through conversations, one that lists them and one that searches.
 * They share their fields and their reply.
 */
import { anyJson, integer, keyed, optional, record, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";
import { ConversationListItem } from "../records/ConversationListItem";
import { listById, sentCount } from "../records/listById";

const ConversationListPage = record("ConversationListPage", {
  itemsList: optional(listById("conversation_id", ConversationListItem)),
  sentCount: keyed("items_list", sentCount),
  nextOffset: optional(integer),
  total: optional(integer),
});

/**
 * Used by both requests, so a field added here is accepted by both. Only `limit` and `offset` have
 * to be given.
 */
const page = {
  fields: {
    chatBotUid: optional(text),
    /** 1 asks for favourites only. */
    isFavorite: optional(anyJson),
    keyword: optional(text),
    limit: integer,
    offset: integer,
  },
  reply: ConversationListPage,
};

/**
 * Spreads `page` into a new object, so that `inBackground` applies to this request and not to the
 * search.
 */
export const getConversationList = serviceCall("POST", "/custom_bot/get_conversation_list", {
  ...page,
  inBackground: true,
});

/** Looks for the keyword in titles and messages. */
export const searchConversationList = serviceCall("POST", "/custom_bot/search_conversation_v2", page);
