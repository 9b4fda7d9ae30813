import { logWarning } from "../../foundation/log/logger";
import { openUrlExternally, webAddress } from "../../foundation/requests/webAddresses";
import { text } from "../../l10n/texts";
import { showConfirmDialog } from "../overlay/showConfirmDialog";
import { pages } from "../pages/pages";
import { isTrustedHost } from "./isTrustedHost";

/** Shows a web page: the service's own within the app, others outside, for which the browser needs a tap. */
export function openInNewBrowserTab(url: string): void {
  const address = webAddress(url);
  if (!address) {
    logWarning("share", "this is no web address");
    return;
  }
  if (isTrustedHost(address.hostname)) {
    void pages.push("/webview", { path: address.pathname, url: address.href });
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
