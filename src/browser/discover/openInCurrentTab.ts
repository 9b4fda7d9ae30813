import { logInfo, logWarning } from "../../foundation/log/logger";
import { services } from "../../foundation/services";
import { pages } from "../../ui/pages/pages";
import { showNotStored } from "../../ui/showNotStored";
import { mapSearchShareLink } from "../../ui/web/searchAddresses";
import type { PageAssistantKind } from "../page/BrowserPageArgs";
import { newTabPage } from "../tabs/tabPages";

/** The current tab begins anew with this address, on a page of the browser above the one that asks. */
export async function openInCurrentTab(address: string, kind?: PageAssistantKind, videoId?: string): Promise<void> {
  const { browserTabs } = services;
  const url = mapSearchShareLink(address) ?? address; // else "back" would lead to the link's web page
  const tab = await browserTabs.tabToOpenIn();
  const isStored = tab && (await browserTabs.tabNavigationToNewPage(tab, newTabPage(url)));
  if (browserTabs !== services.browserTabs) return;
  if (!isStored) {
    logWarning("BrowserSearchPage", "tab navigation failed");
    return showNotStored();
  }
  logInfo("BrowserSearchPage", "tab navigation success");
  void pages.push("/browser", { tab: tab.id, url, kind, videoId });
}
