import { clientLocale } from "../../foundation/device/clientLocale";
import { logWarning } from "../../foundation/log/logger";
import { isTrustedHost } from "../../foundation/requests/isTrustedHost";
import { openUrlExternally, webAddress } from "../../foundation/requests/webAddresses";
import { loadArea, services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { showConfirmDialog } from "../overlay/showConfirmDialog";
import { isShownInApp } from "./isShownInApp";
import type { BrowserOpenOrigin } from "./neighbours";
import { openWebPage } from "./openWebPage";

/**
 * Shows a web page in a new tab of the browser, or outside where the host can't show it. Browsers open nothing outside
 * without a tap just before, so without one the user is asked. As `pages.push`, it resolves when the tab's page is closed.
 * `ledBy` is the web page that leads there.
 */
export async function openUrlInNewTab(url: string, origin: BrowserOpenOrigin = "other", ledBy?: string): Promise<void> {
  const address = webAddress(url);
  if (!address) logWarning("share", "this is no web address");
  else if (!services.accountSession.sessionMark) openWebPage(url);
  else if (isShownInApp(address)) await openTab(address, origin, ledBy);
  else if (navigator.userActivation?.isActive) openUrlExternally(address.href);
  else {
    void showConfirmDialog({
      title: text("openOutsideQuestion"),
      content: address.href,
      confirmText: text("open"),
      confirmColor: "var(--colorBrandFill)",
      onConfirm: () => openUrlExternally(address.href),
    });
  }
}

async function openTab(address: URL, origin: BrowserOpenOrigin, ledBy: string | undefined): Promise<void> {
  if (isTrustedHost(address.hostname)) {
    address.searchParams.set("locale", clientLocale());
    address.searchParams.set("platform", "tessor_app");
  }
  await loadArea("browser");
  await services.openBrowserTab(address.href, origin, ledBy);
}
