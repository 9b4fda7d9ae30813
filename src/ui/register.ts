import { registerService } from "../foundation/services";
import { PermissionHelper } from "./permissions/PermissionHelper";
import { WindowOrientationManager } from "./WindowOrientationManager";

declare module "../foundation/services" {
  interface Services {
    permissionHelper: PermissionHelper;
    windowOrientationManager: WindowOrientationManager;
  }
}

registerService("permissionHelper", () => new PermissionHelper());
registerService("windowOrientationManager", () => new WindowOrientationManager());
