import { openEnum, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";

/** Gives a conversation its name. */
export const updateConversation = serviceCall("POST", "/task/update_conversation", {
  fields: { conversationId: text, title: text },
});

/** Deletes a conversation with all of its messages. */
export const deleteConversation = serviceCall("POST", "/task/del_conversation", { fields: { conversationId: text } });

/** Which of a bot's conversations are deleted. */
export const ClearConversationListCmdDeletePolicy = {
  favorite: "favorite",
  excludeFavorite: "exclude_favorite",
  all: "all",
} as const;

export const clearConversationList = serviceCall("POST", "/task/clear_conversation_list", {
  fields: { botUid: text, deletePolicy: openEnum(ClearConversationListCmdDeletePolicy) },
});
