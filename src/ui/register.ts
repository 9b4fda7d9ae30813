import { registerService } from "../foundation/services";
import { toaster } from "./overlay/showToast";
import { WindowOrientationManager } from "./WindowOrientationManager";

declare module "../foundation/services" {
  interface Services {
    windowOrientationManager: WindowOrientationManager;
  }
}

registerService("toasts", () => toaster);
registerService("windowOrientationManager", () => new WindowOrientationManager());
