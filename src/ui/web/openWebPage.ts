import { openUrlExternally, webAddress } from "../../foundation/requests/webAddresses";
import { pages } from "../pages/pages";
import { isShownInApp } from "./isShownInApp";

/**
 * Shows a web page within the app, or outside where the host can't show it. The latter needs a tap just before. `ledBy`
 * is the web page that leads there.
 */
export function openWebPage(url: string, ledBy?: string): void {
  const address = webAddress(url);
  if (!address) return;
  if (isShownInApp(address)) void pages.push("/webview", { path: address.pathname, url: address.href, ledBy });
  else openUrlExternally(address.href);
}
