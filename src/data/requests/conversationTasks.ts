import { openEnum, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";

/** Gives a conversation its name. */
export const updateConversation = serviceCall("POST", "/task/update_conversation", {
  fields: { conversationId: text, title: text },
});

/** Deletes a conversation with all of its messages. */
export const deleteConversation = serviceCall("POST", "/task/del_conversation", { fields: { conversationId: text } });

/** The favourites, all others, or all. */
export const ClearConversationListCmdDeletePolicy = {
  favorite: "favorite",
  excludeFavorite: "exclude_favorite",
  all: "all",
} as const;

/** Deletes several of a bot's conversations. */
export const clearConversationList = serviceCall("POST", "/task/clear_conversation_list", {
  fields: { botUid: text, deletePolicy: openEnum(ClearConversationListCmdDeletePolicy) },
});
