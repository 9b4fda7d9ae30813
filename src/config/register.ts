/*
 * Registers how the two config managers are built and adds their names to the registry's types.
 */
import { registerAccountService, registerService } from "../foundation/services";
import { AppConfigManager } from "./AppConfigManager";
import { AppContentConfigManager } from "./AppContentConfigManager";

declare module "../foundation/services" {
  interface Areas {
    config: true;
  }
  interface Services {
    appConfigManager: AppConfigManager;
    appContentConfigManager: AppContentConfigManager;
  }
}

registerAccountService("appConfigManager", () => new AppConfigManager());
// Not registered for an account, as its values are stored for everybody.
registerService("appContentConfigManager", () => new AppContentConfigManager());
