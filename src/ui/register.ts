import { registerService } from "../foundation/services";
import { toaster } from "./overlay/showToast";
import { userMessages } from "./userMessages";
import { WindowOrientationManager } from "./WindowOrientationManager";

declare module "../foundation/services" {
  interface Services {
    windowOrientationManager: WindowOrientationManager;
  }
}

registerService("toasts", () => toaster);
registerService("userMessages", () => userMessages);
registerService("windowOrientationManager", () => new WindowOrientationManager());
