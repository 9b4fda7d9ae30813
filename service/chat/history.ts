/*
 * Searches a user's conversations by a keyword, and clears those of one bot. The search first
 * collects the ids of conversations with a matching message, then has listConversations keep those
 * and the ones whose title matches, so paging and the other filters work as in the plain list.
 */
import type { Calls } from "../Call";
import { ok } from "../envelope";
import { text } from "../fields";
import type { State, User } from "../State";
import { signedInUser } from "../sessions";
import { listConversations } from "./conversations";
import { conversationsOf } from "./UserConversation";

/** The conversations in one of whose messages it stands. */
function findInMessages({ items }: State, user: User, keyword: string): ReadonlySet<string> {
  // The slash ends the uid, so that user 12 doesn't get the messages of user 123. The keyword must
  // come in lower case, since only the content is lowered here.
  const found = items
    .entries(`${user.uid}/`)
    .filter(([, { data }]) => String(data.content).toLowerCase().includes(keyword));
  return new Set(found.map(([, { conversation_id }]) => conversation_id));
}

export const historyCalls: Calls = {
  "POST /custom_bot/search_conversation_v2": (call) => {
    const keyword = text(call.body, "keyword").toLowerCase();
    // Collected once beforehand, so that the filter below needs just a lookup for each
    // conversation.
    const inMessages = findInMessages(call.service.state, signedInUser(call), keyword);
    return listConversations(call, ({ record: { conversation_id, title } }) => {
      return inMessages.has(conversation_id) || title.toLowerCase().includes(keyword);
    });
  },

  "POST /task/clear_conversation_list": (call) => {
    const [botUid, policy] = [text(call.body, "bot_uid"), text(call.body, "delete_policy")];
    for (const conversation of conversationsOf(call.service.state, signedInUser(call))) {
      const { chat_bot_uid, is_favorite } = conversation.record;
      // "all" means every conversation and "favorite" the favourites; any other policy means those
      // that aren't favourites.
      const isMeant = policy === "all" || is_favorite === (policy === "favorite");
      if (chat_bot_uid === botUid && isMeant) conversation.delete();
    }
    return ok;
  },
};
