import { registerService } from "../foundation/services";
import { openChat } from "./openChat";

declare module "../foundation/services" {
  interface Services {
    openChat: typeof openChat;
  }
}

registerService("openChat", () => openChat);
