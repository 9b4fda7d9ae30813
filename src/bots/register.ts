import { registerAccountService, registerService } from "../foundation/services";
import { showBotPicker } from "./picker/showBotPicker";
import { UserBotsManager } from "./UserBotsManager";

declare module "../foundation/services" {
  interface Areas {
    bots: true;
  }
  interface Services {
    /** Lets the user choose a bot to address in a chat with the given one. */
    showBotPicker: typeof showBotPicker;
    userBotsManager: UserBotsManager;
  }
}

registerService("showBotPicker", () => showBotPicker);
registerAccountService("userBotsManager", () => new UserBotsManager());
