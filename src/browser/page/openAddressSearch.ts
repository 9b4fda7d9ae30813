/*
 * Takes an address or question from the search page into the browser's tab. The search page starts
 * with the present text, and what it returns goes through showTyped: first the app's own links get
 * their chance, then the tab loads the address and the visit is recorded.
 */
import { services } from "../../foundation/services";
import { pages } from "../../ui/pages/pages";
import { isSearchAgentAddress, isSearchAnswersAddress } from "../../ui/web/searchAddresses";
import { submitAddressInput } from "../../ui/web/submitAddressInput";
import { addressBarText } from "./addressBarText";
import type { BrowserViewModel } from "./BrowserViewModel";
import { openOwnLink } from "./openOwnLink";

const isSearch = (address: string) => isSearchAgentAddress(address) || isSearchAnswersAddress(address);

/**
 * A search is edited by its words, another page by its whole address. showTyped compares with the
 * same text to notice an unchanged search.
 */
const textToChange = (browser: BrowserViewModel) =>
  isSearch(browser.address) ? addressBarText(browser) : browser.address;

/** Lets the user type another address or question, and shows that in the tab. */
export async function openAddressSearch(browser: BrowserViewModel): Promise<void> {
  const typed = await pages.push("/browser/search", { currentUrl: textToChange(browser) });
  if (typed) await showTyped(browser, typed);
}

export async function showTyped(browser: BrowserViewModel, typed: string): Promise<void> {
  if (browser.disposed) return;
  // This holds for searches alone: a plain address that is entered again unchanged is loaded anew.
  if (isSearch(browser.address) && typed === textToChange(browser)) return; // it is on the screen
  browser.reporter.report("browser_address_bar_enter_click", { content: typed });
  const address = submitAddressInput(typed);
  if (await openOwnLink(address)) return;
  const shown = browser.load(address);
  void services.visitHistory.recordVisit(shown, typed);
}
