import { list, record, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";

/** Publishes these messages as they are now, for everybody who has the link. */
export const createChatShare = serviceCall("POST", "/chat_share/create_share", {
  fields: { conversationId: text, itemIds: list(text) },
  reply: record("ChatShareInfo", { shareId: text }),
});
