/*
 * Searches and clears the signed-in user's conversations. A search gathers the conversations with
 * a matching message, joins them with those whose title matches, and cuts one page from the
 * result. Clearing walks over the same list of conversations and deletes by bot and favourite
 * mark.
 */
import type { Calls } from "./Call";
import { conversationInfo } from "./conversations";
import { envelope, ok } from "./envelope";
import { integer, optionalText, text } from "./fields";
import type { State, User } from "./State";
import { signedInUser } from "./sessions";
import { conversationsOf } from "./UserConversation";

/** The conversations in one of whose messages it stands. */
function findInMessages({ items }: State, user: User, keyword: string): ReadonlySet<string> {
  // Item keys begin with the user's uid, so the prefix keeps other users' messages out. The
  // keyword must arrive in lower case, because only the content is lowered here.
  const found = items
    .entries(`${user.uid}/`)
    .filter(([, { data }]) => String(data.content).toLowerCase().includes(keyword));
  // A set, so a conversation with several matching messages counts once.
  return new Set(found.map(([, { conversation_id }]) => conversation_id));
}

export const historyCalls: Calls = {
  "POST /custom_bot/search_conversation_v2": (call) => {
    const { service, body } = call;
    const [limit, offset] = [integer(body, "limit"), integer(body, "offset")];
    const botUid = optionalText(body, "chat_bot_uid");
    const keyword = text(body, "keyword").toLowerCase();
    const user = signedInUser(call);
    const inMessages = findInMessages(service.state, user, keyword);
    const found = conversationsOf(service.state, user)
      .filter(({ record }) => botUid === undefined || record.chat_bot_uid === botUid)
      .filter(({ record }) => !body.is_favorite || record.is_favorite)
      .filter(({ record: { conversation_id, title } }) => {
        return inMessages.has(conversation_id) || title.toLowerCase().includes(keyword);
      });
    // Only the page is turned into full records. With 45 found, offset 40 and limit 20, the page
    // holds 5 and both `next_offset` and `total` are 45.
    const page = found.slice(offset, offset + limit).map((conversation) => conversationInfo(service, conversation));
    return envelope({ items_list: page, next_offset: offset + page.length, total: found.length });
  },

  "POST /task/clear_conversation_list": (call) => {
    const [botUid, policy] = [text(call.body, "bot_uid"), text(call.body, "delete_policy")];
    for (const conversation of conversationsOf(call.service.state, signedInUser(call))) {
      const { chat_bot_uid, is_favorite } = conversation.record;
      // "all" takes every conversation of the bot and "favorite" only the favourites. Any other
      // policy takes those that aren't favourites.
      const isMeant = policy === "all" || is_favorite === (policy === "favorite");
      if (chat_bot_uid === botUid && isMeant) conversation.delete();
    }
    return ok;
  },
};
