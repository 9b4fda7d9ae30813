import { logWarning } from "../../foundation/log/logger";
import { openUrlExternally, webAddress } from "../../foundation/requests/webAddresses";
import { text } from "../../l10n/texts";
import { showConfirmDialog } from "../overlay/showConfirmDialog";
import { isShownInApp } from "./isShownInApp";
import { openWebPage } from "./openWebPage";

/** Shows a web page that no tap in the app has asked for. What has to open outside needs one first. */
export function openInNewBrowserTab(url: string): void {
  const address = webAddress(url);
  if (!address) {
    logWarning("share", "this is no web address");
    return;
  }
  if (isShownInApp(address)) {
    openWebPage(url);
    return;
  }
  void showConfirmDialog({
    title: text("openOutsideQuestion"),
    content: address.href,
    confirmText: text("open"),
    confirmColor: "var(--colorBrandFill)",
    onConfirm: () => openUrlExternally(address.href),
  });
}
