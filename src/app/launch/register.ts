/*
 * Adds this area's services to the shared registry, in two halves that must agree: the interface
 * gives each name its type, and the registration below gives it a factory. Two of the services are
 * then read straight away, because they have to listen before anybody asks for them.
 */
import { registerService, services } from "../../foundation/services";
import { ValueStream } from "../../platform/ValueStream";
import { chooseHomePageMode } from "../home/chooseHomePageMode";
import type { HomePageViewModel } from "../home/HomePageViewModel";
import { DeepLinkRouter } from "./DeepLinkRouter";
import { HomeStateManager } from "./HomeStateManager";
import { NewFunctionConfigManager } from "./NewFunctionConfigManager";
import { PushNotificationService } from "./push/PushNotificationService";
import { ToolLauncher } from "./ToolLauncher";

declare module "../../foundation/services" {
  interface Areas {
    launch: true;
  }
  // Merges with the interface in the foundation module, so `services` gets these names without
  // that module importing this area.
  interface Services {
    chooseHomePageMode: typeof chooseHomePageMode;
    /** The open home page's view model, or undefined. */
    currentHome: ValueStream<HomePageViewModel | undefined>;
    deepLinkRouter: DeepLinkRouter;
    homeStateManager: HomeStateManager;
    newFunctionConfigManager: NewFunctionConfigManager;
    pushNotificationService: PushNotificationService;
    toolLauncher: ToolLauncher;
  }
}

// The factory returns the function itself, so users of the service call it and get a fresh choice
// each time.
registerService("chooseHomePageMode", () => chooseHomePageMode);
// Starts without a home page, so readers have to allow for undefined, as `returnHome` does.
registerService("currentHome", () => new ValueStream<HomePageViewModel | undefined>(undefined));
registerService("deepLinkRouter", () => new DeepLinkRouter());
registerService("homeStateManager", () => new HomeStateManager());
registerService("newFunctionConfigManager", () => new NewFunctionConfigManager());
registerService("pushNotificationService", () => new PushNotificationService());
registerService("toolLauncher", () => new ToolLauncher());
// Built at once, since they listen for home pages and for changes of the account.
void services.homeStateManager;
// Reading the property runs the constructor, which adds the listeners for sign-in, language and
// the app's return. It uses `accountManager`, so that service must be registered by now.
void services.pushNotificationService;
