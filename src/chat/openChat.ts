import type { ConversationEntity } from "../data/tables/coreTables";
import { AppBotUid } from "../foundation/enumerations";
import { logInfo } from "../foundation/log/logger";
import { services } from "../foundation/services";
import { pages } from "../ui/pages/pages";
import type { ChatRouteArgs } from "./routes";

interface ChatToOpen extends Partial<Omit<ChatRouteArgs, "conversation">> {
  /** Whom a new conversation is with. */
  readonly botUid?: string;
  /** Without one a new conversation begins. */
  readonly conversation?: ConversationEntity;
  /** Takes the place of the current page. */
  readonly replace?: boolean;
}

/** The one way into a chat, from every area. Resolves when the chat is closed or couldn't be opened. */
export async function openChat(chat: ChatToOpen = {}): Promise<void> {
  const { botUid = AppBotUid.persona, conversation, replace, ...others } = chat;
  const args = {
    ...others,
    conversation: conversation ?? services.conversationRepository.createNewConversationEntity(botUid, false),
  };
  const { id, botUid: chatBotUid } = args.conversation;
  logInfo("chat_page", `${conversation ? "openChat" : "newChat"}: botId=${chatBotUid},  conId=${id}`);
  await (replace ? pages.replace("/chat", args) : pages.push("/chat", args));
}
