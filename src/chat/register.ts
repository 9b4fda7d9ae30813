import { registerAccountService, registerService } from "../foundation/services";
import { UnsentQuestions } from "./input/UnsentQuestions";
import { MessageRatings } from "./MessageRatings";
import { openChat } from "./openChat";

declare module "../foundation/services" {
  interface Services {
    messageRatings: MessageRatings;
    openChat: typeof openChat;
    unsentQuestions: UnsentQuestions;
  }
}

registerService("openChat", () => openChat);
registerAccountService("messageRatings", () => new MessageRatings());
registerAccountService("unsentQuestions", () => new UnsentQuestions());
