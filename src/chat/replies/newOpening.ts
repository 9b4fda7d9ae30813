import type { ChatBot } from "../../data/records/ChatBot";
import type { MessageData } from "../../data/records/MessageContent";
import { ChatItemCmdItemType } from "../../foundation/enumerations";
import { rootId } from "../messageTree";
import { newMessage } from "../newMessage";

/** What the bot says before the first question, even if that is nothing: every conversation hangs under it. */
export function newOpening(conversationId: string, bot: ChatBot | undefined): MessageData {
  const data = { type: "text", content: bot?.welcomeMessage ?? "" };
  return newMessage({ conversationId, itemType: ChatItemCmdItemType.reply, parentItemId: rootId, data });
}
