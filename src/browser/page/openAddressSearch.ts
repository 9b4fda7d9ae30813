import { services } from "../../foundation/services";
import { pages } from "../../ui/pages/pages";
import { isSearchAgentAddress, isSearchAnswersAddress } from "../../ui/web/searchAddresses";
import { submitAddressInput } from "../../ui/web/submitAddressInput";
import { addressBarText } from "./addressBarText";
import type { BrowserViewModel } from "./BrowserViewModel";

const isSearch = (address: string) => isSearchAgentAddress(address) || isSearchAnswersAddress(address);

/** Lets the user type another address or question, and shows that in the tab. */
export async function openAddressSearch(browser: BrowserViewModel): Promise<void> {
  const { address } = browser;
  const before = isSearch(address) ? addressBarText(browser) : address;
  const typed = await pages.push("/browser/search", { currentUrl: before });
  if (!typed || browser.disposed) return;
  if (isSearch(browser.address) && typed === before) return; // it is on the screen
  browser.reporter.report("browser_address_bar_enter_click", { content: typed });
  const shown = browser.load(submitAddressInput(typed));
  void services.visitHistory.recordVisit(shown, typed);
}
