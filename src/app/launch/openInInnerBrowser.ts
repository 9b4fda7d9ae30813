import { clientLocale } from "../../foundation/device/clientLocale";
import { isTrustedHost } from "../../foundation/requests/isTrustedHost";
import { localizeHelpUrl } from "../../foundation/requests/localizeHelpUrl";
import { openWebPage } from "../../ui/web/openWebPage";

/**
 * Shows a web page in the app, or outside where the host can't show it. The service's own pages come in the user's
 * language. `ledBy` is the web page that leads there.
 */
export function openInInnerBrowser(address: URL, ledBy?: string): void {
  let shown = address;
  if (isTrustedHost(address.hostname)) {
    shown = localizeHelpUrl(address);
    if (shown.pathname.split("/")[1] !== "help") shown.searchParams.set("locale", clientLocale());
    shown.searchParams.set("platform", "tessor_app");
  }
  openWebPage(shown.href, ledBy);
}
