import { registerAccountService, registerService } from "../foundation/services";
import { UnsentQuestions } from "./input/UnsentQuestions";
import { openChat } from "./openChat";

declare module "../foundation/services" {
  interface Services {
    openChat: typeof openChat;
    unsentQuestions: UnsentQuestions;
  }
}

registerService("openChat", () => openChat);
registerAccountService("unsentQuestions", () => new UnsentQuestions());
