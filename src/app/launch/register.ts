import { registerService } from "../../foundation/services";
import { ValueStream } from "../../platform/ValueStream";
import { chooseHomePageMode } from "../home/chooseHomePageMode";
import type { HomePageViewModel } from "../home/HomePageViewModel";
import { DeepLinkRouter } from "./DeepLinkRouter";
import { ToolLauncher } from "./ToolLauncher";

declare module "../../foundation/services" {
  interface Areas {
    launch: true;
  }
  interface Services {
    chooseHomePageMode: typeof chooseHomePageMode;
    /** The open home page's view model, or undefined. */
    currentHome: ValueStream<HomePageViewModel | undefined>;
    deepLinkRouter: DeepLinkRouter;
    toolLauncher: ToolLauncher;
  }
}

registerService("chooseHomePageMode", () => chooseHomePageMode);
registerService("currentHome", () => new ValueStream<HomePageViewModel | undefined>(undefined));
registerService("deepLinkRouter", () => new DeepLinkRouter());
registerService("toolLauncher", () => new ToolLauncher());
