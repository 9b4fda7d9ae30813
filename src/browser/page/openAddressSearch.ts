import { services } from "../../foundation/services";
import { pages } from "../../ui/pages/pages";
import { isSearchAgentAddress, isSearchAnswersAddress } from "../../ui/web/searchAddresses";
import { submitAddressInput } from "../../ui/web/submitAddressInput";
import { addressBarText } from "./addressBarText";
import type { BrowserViewModel } from "./BrowserViewModel";

const isSearch = (address: string) => isSearchAgentAddress(address) || isSearchAnswersAddress(address);

const textToChange = (browser: BrowserViewModel) =>
  isSearch(browser.address) ? addressBarText(browser) : browser.address;

/** Lets the user type another address or question, and shows that in the tab. */
export async function openAddressSearch(browser: BrowserViewModel): Promise<void> {
  const typed = await pages.push("/browser/search", { currentUrl: textToChange(browser) });
  if (typed) showTyped(browser, typed);
}

export function showTyped(browser: BrowserViewModel, typed: string): void {
  if (browser.disposed) return;
  if (isSearch(browser.address) && typed === textToChange(browser)) return; // it is on the screen
  browser.reporter.report("browser_address_bar_enter_click", { content: typed });
  const shown = browser.load(submitAddressInput(typed));
  void services.visitHistory.recordVisit(shown, typed);
}
