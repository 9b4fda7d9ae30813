import { text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";
import { ConversationDetail } from "../records/ConversationListItem";

/** One conversation as the service knows it. `conversationRowFromInfo` makes a row of it. */
export const getConversationInfo = serviceCall("POST", "/custom_bot/get_conversation_info", {
  fields: { conversationId: text },
  reply: ConversationDetail,
});
