import { text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";

/** Gives a conversation its name. */
export const updateConversation = serviceCall("POST", "/task/update_conversation", {
  fields: { conversationId: text, title: text },
});

/** Deletes a conversation with all of its messages. */
export const deleteConversation = serviceCall("POST", "/task/del_conversation", { fields: { conversationId: text } });

/** Deletes a bot's conversations: its favourites, or all but these. */
export const clearConversationList = serviceCall("POST", "/task/clear_conversation_list", {
  fields: { botUid: text, deletePolicy: text },
});
