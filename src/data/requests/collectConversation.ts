import { flag, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";

/** Keeps a conversation among the favourites, or no longer. */
export const collectConversation = serviceCall("POST", "/task/collect_conversation", {
  fields: { action: flag, conversationId: text },
});
