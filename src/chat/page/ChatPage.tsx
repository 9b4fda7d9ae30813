/*
 * Settles which conversation a chat is about and draws its page around the resulting view model.
 * The model function runs first and returns the ChatViewModel; ChatPage then puts it into
 * CurrentChat, from which the components below read it with useChat.
 */
import { AppBotUid } from "../../foundation/enumerations";
import { logInfo } from "../../foundation/log/logger";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import type { PageProps } from "../../ui/pages/routes";
import type { PageHandle } from "../../ui/pages/StackEntry";
import { ChatViewModel } from "../ChatViewModel";
import { takeChosenConversation } from "../openConversationHistory";
import type { ChatToOpen } from "../routes";
import { ChatAppBar } from "./ChatAppBar";
import { ChatContent } from "./ChatContent";
import styles from "./ChatPage.module.css";
import { CurrentChat } from "./CurrentChat";

export function model({ botUid = AppBotUid.persona, ...chat }: ChatToOpen, page: PageHandle): ChatViewModel {
  const { conversationRepository, temporaryChat } = services;
  // A conversation that is passed in wins, and botUid then has no effect. Otherwise a new entity
  // is made for botUid, with the temporary state as it is at this moment.
  const conversation =
    chat.conversation ?? conversationRepository.createNewConversationEntity(botUid, temporaryChat.isOn);
  logInfo("chat_page", `newChat: botId=${conversation.botUid},  conId=${conversation.id}`);
  const model = new ChatViewModel({ ...chat, conversation });
  takeChosenConversation(model, page);
  model.trackChatEvent("chat_detail_show");
  return model;
}

export default function ChatPage({ model: chat }: PageProps<"/chat", ChatViewModel>) {
  // As the key of ChatContent, the id makes a change of conversation mount the content afresh,
  // while ChatAppBar keeps its state.
  const conversationId = useNotifier(chat, ({ conversation }) => conversation.id);
  return (
    <CurrentChat value={chat}>
      <div className={styles.page}>
        <ChatAppBar />
        <ChatContent key={conversationId} />
      </div>
    </CurrentChat>
  );
}
