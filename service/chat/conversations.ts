/*
 * Lists, shows, renames, marks and deletes the stored conversations of the signed-in user. Calls
 * about a single conversation find it through namedConversation by the id in the body, and
 * whatever is shown goes through conversationInfo, so lists and single views have the same form.
 * listConversations also serves the history search, which brings its own filter.
 */
import { botLabel } from "../bots/bots";
import type { Call, Calls, LocalService } from "../Call";
import { envelope, ok } from "../envelope";
import { flag, integer, optionalText, text } from "../fields";
import { signedInUser } from "../sessions";
import { conversationsOf, UserConversation } from "./UserConversation";

/**
 * Looks in service.state alone, whereas incognito chats are kept in temporaryState.
 */
function namedConversation(call: Call): UserConversation {
  return new UserConversation(call.service.state, signedInUser(call), text(call.body, "conversation_id"));
}

/**
 * The preview is the first 200 characters of the last item's content, or an empty text if that
 * item is missing. Both times of the last use are the same value.
 */
function conversationInfo(service: LocalService, conversation: UserConversation) {
  const { conversation_id, chat_bot_uid, title, is_favorite, createdAt, lastItemId, lastItemAt } = conversation.record;
  const updatedAt = new Date(lastItemAt).toISOString();
  return {
    conversation_id,
    ...botLabel(service, chat_bot_uid),
    title,
    is_favorite,
    created_at: new Date(createdAt).toISOString(),
    updated_at: updatedAt,
    last_message: String(conversation.item(lastItemId)?.data.content ?? "").slice(0, 200),
    last_message_time: updatedAt,
  };
}

/** The part of the user's conversations for which the request asks, the latest first. */
export function listConversations(call: Call, fits: (conversation: UserConversation) => boolean) {
  const { service, body } = call;
  const [limit, offset] = [integer(body, "limit"), integer(body, "offset")];
  const botUid = optionalText(body, "chat_bot_uid");
  // A missing chat_bot_uid lets all bots through. Without is_favorite, or with false, favourites
  // and others are both listed.
  const found = conversationsOf(service.state, signedInUser(call))
    .filter(({ record }) => botUid === undefined || record.chat_bot_uid === botUid)
    .filter(({ record }) => !body.is_favorite || record.is_favorite)
    .filter(fits);
  // The page is cut after all filters, so total counts every match. With 45 found, limit 20 and
  // offset 40, the page has 5 entries and next_offset is 45.
  const page = found.slice(offset, offset + limit).map((conversation) => conversationInfo(service, conversation));
  return envelope({ items_list: page, next_offset: offset + page.length, total: found.length });
}

export const conversationCalls: Calls = {
  "POST /custom_bot/get_conversation_list": (call) => {
    // Without a keyword this is an empty text, which every text includes, so the whole list comes
    // back.
    const keyword = optionalText(call.body, "keyword")?.toLowerCase() ?? "";
    return listConversations(call, (conversation) => {
      // Only the title and the shortened last message are searched here; the search in history
      // looks into all messages.
      const { title, last_message } = conversationInfo(call.service, conversation);
      return `${title}\n${last_message}`.toLowerCase().includes(keyword);
    });
  },

  "POST /custom_bot/get_conversation_info": (call) => envelope(conversationInfo(call.service, namedConversation(call))),

  "POST /custom_bot/get_chat_item_list": (call) => {
    const [limit, offset] = [integer(call.body, "limit"), integer(call.body, "offset")];
    const conversation = namedConversation(call);
    const { items } = conversation;
    const page = items.slice(offset, offset + limit);
    return envelope({
      chat_item_list: { item_list: page, next_offset: offset + page.length, total: items.length },
      conversation: conversationInfo(call.service, conversation),
    });
  },

  "POST /task/del_conversation": (call) => {
    namedConversation(call).delete();
    return ok;
  },

  "POST /task/update_conversation": (call) => {
    namedConversation(call).change({ title: text(call.body, "title") });
    return ok;
  },

  "POST /task/collect_conversation": (call) => {
    namedConversation(call).change({ is_favorite: flag(call.body, "action") });
    return ok;
  },
};
