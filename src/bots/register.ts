/*
 * Puts the functions and the manager of this area into the shared `services`, where other areas
 * reach them without importing them.
 */
import { registerAccountService, registerService } from "../foundation/services";
import { openBotEditor } from "./editor/openBotEditor";
import { showCapabilitiesSheet } from "./editor/showCapabilitiesSheet";
import { showBotPicker } from "./picker/showBotPicker";
import { UserBotsManager } from "./UserBotsManager";

declare module "../foundation/services" {
  interface Areas {
    /**
     * The name that routes give in `areas`.
     */
    bots: true;
  }
  interface Services {
    openBotEditor: typeof openBotEditor;
    showCapabilitiesSheet: typeof showCapabilitiesSheet;
    /** Lets the user choose a bot to mention in a chat with the given bot. */
    showBotPicker: typeof showBotPicker;
    userBotsManager: UserBotsManager;
  }
}

// The registry takes a function that supplies the service, hence the arrow around what is itself a
// function.
registerService("openBotEditor", () => openBotEditor);
registerService("showCapabilitiesSheet", () => showCapabilitiesSheet);
registerService("showBotPicker", () => showBotPicker);
registerAccountService("userBotsManager", () => new UserBotsManager());
