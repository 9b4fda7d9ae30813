import { services } from "../../foundation/services";
import { pages } from "../../ui/pages/pages";
import { submitAddressInput } from "../../ui/web/submitAddressInput";
import { newTabPage } from "./tabPages";

/** Asks for an address or a question, and shows it in the current tab. */
export async function openSearchPage(): Promise<void> {
  const { browserTabs, visitHistory } = services;
  const typed = await pages.push("/browser/search");
  if (!typed) return;
  const tab = await browserTabs.getCurrentTabModel();
  if (!tab) return;
  const url = submitAddressInput(typed);
  void visitHistory.recordVisit(url, typed);
  if (await browserTabs.tabNavigationToNewPage(tab, newTabPage(url))) void pages.push("/browser", { tab: tab.id, url });
}
