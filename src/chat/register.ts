/*
 * Importing this module makes the chat's services known, both to the type checker, by merging into
 * the shared interfaces, and at run time, by handing over a factory for each.
 */
import { registerAccountService, registerService } from "../foundation/services";
import { ConversationSync } from "./ConversationSync";
import { UnsentQuestions } from "./input/UnsentQuestions";
import { MessageRatings } from "./MessageRatings";
import { openChat } from "./openChat";

declare module "../foundation/services" {
  interface Areas {
    chat: true;
  }
  interface Services {
    conversationSync: ConversationSync;
    messageRatings: MessageRatings;
    openChat: typeof openChat;
    unsentQuestions: UnsentQuestions;
  }
}

// The factory returns the function itself and doesn't call it; opening a chat is left to whoever
// uses the service.
registerService("openChat", () => openChat);
registerAccountService("conversationSync", () => new ConversationSync());
registerAccountService("messageRatings", () => new MessageRatings());
registerAccountService("unsentQuestions", () => new UnsentQuestions());
