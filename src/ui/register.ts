/*
 * Registers a factory for each of three services and adds their types to the shared Services
 * interface by declaration merging. It works by being imported, and a name must match in both
 * places.
 */
import { registerService } from "../foundation/services";
import { PermissionHelper } from "./permissions/PermissionHelper";
import { WindowOrientationManager } from "./WindowOrientationManager";
import { FaviconManager } from "./web/FaviconManager";

declare module "../foundation/services" {
  interface Services {
    faviconManager: FaviconManager;
    permissionHelper: PermissionHelper;
    windowOrientationManager: WindowOrientationManager;
  }
}

registerService("faviconManager", () => new FaviconManager());
registerService("permissionHelper", () => new PermissionHelper());
registerService("windowOrientationManager", () => new WindowOrientationManager());
