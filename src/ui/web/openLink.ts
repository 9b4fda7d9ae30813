import { openUrlExternally, webAddress } from "../../foundation/requests/webAddresses";
import type { BrowserOpenOrigin } from "./neighbours";
import { openUrlInNewTab } from "./openUrlInNewTab";

/** Opens a tapped link of any text: web pages in the browser, a mail or a call outside. All others lead nowhere. */
export function openLink(address: string, origin: BrowserOpenOrigin): void {
  if (webAddress(address)) void openUrlInNewTab(address, origin);
  else openUrlExternally(address);
}
