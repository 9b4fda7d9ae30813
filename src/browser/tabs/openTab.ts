/*
 * Brings the user to a tab: to the discover page if there is no tab or it stands at home,
 * otherwise to the browser page with the tab's id and current address.
 */
import type { TabEntity } from "../../data/tables/coreTables";
import { logInfo } from "../../foundation/log/logger";
import { pages } from "../../ui/pages/pages";
import { goToDiscoverPage } from "../page/goToDiscoverPage";
import { currentTabPage, homeAddress } from "./tabPages";

/** Shows a tab in place of the current page. */
export function openTab(tab: TabEntity | undefined): void {
  const url = tab && currentTabPage(tab).url;
  if (!tab || url === homeAddress) {
    goToDiscoverPage();
    return;
  }
  logInfo("BrowserTabViewModel", `open tab: ${tab.id}`);
  void pages.replace("/browser", { tab: tab.id, url });
}
