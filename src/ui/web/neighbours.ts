import type { PageHandle } from "../pages/StackEntry";
import type { WebFrame } from "./WebFrame";

/** Where a page of the service stands that asks the app for something. */
export interface PageView {
  readonly frame: WebFrame;
  /** The app's page around the frame. */
  readonly page: PageHandle;
}

export type PageMethod = (data: Readonly<Record<string, unknown>>, view: PageView) => unknown;
export type PageMethods = Readonly<Record<string, PageMethod>>;

/** Where a browser page was opened from. "Close" leads back to a chat. */
export type BrowserOpenOrigin = "chat" | "other";

declare module "../../foundation/services" {
  interface Areas {
    browser: true;
    pageMethods: true;
  }
  interface Services {
    /** Shows an address in a new tab of the browser. `ledBy` is the web page that leads there. */
    openBrowserTab: (address: string, origin: BrowserOpenOrigin, ledBy?: string) => Promise<void>;
    /** What every page of the service can ask of the app, by the bridge that it uses. */
    pageMethods: Readonly<Record<"JSBridge" | "TessorJSBridge", PageMethods>>;
  }
}
