/*
 * Registers the browser's services and the function by which the rest of the app opens an address
 * in a new tab. Tabs, bookmarks, answers, searches and history are registered per account, while
 * the opening function isn't and therefore looks up the tabs at each call. It tries the app's own
 * links first, then creates the tab, and shows the browser page last.
 */
import { registerAccountService, registerService, services } from "../foundation/services";
import { pages } from "../ui/pages/pages";
import { showNotStored } from "../ui/showNotStored";
import { mapSearchShareLink } from "../ui/web/searchAddresses";
import { SearchQueryService } from "./agent/SearchQueryService";
import { Bookmarks } from "./discover/Bookmarks";
import { PublishedAnswers } from "./discover/PublishedAnswers";
import { VisitHistory } from "./history/VisitHistory";
import { openOwnLink } from "./page/openOwnLink";
import { BrowserTabManager } from "./tabs/BrowserTabManager";
import { BrowserTabRepository } from "./tabs/BrowserTabRepository";
import { TabPictures } from "./tabs/TabPictures";
import { newTabPage } from "./tabs/tabPages";

/**
 * Adds these names to the shared Services type, so that services.browserTabs and the others are
 * typed wherever they are used.
 */
declare module "../foundation/services" {
  interface Services {
    bookmarks: Bookmarks;
    browserTabs: BrowserTabManager;
    publishedAnswers: PublishedAnswers;
    searchQueryService: SearchQueryService;
    visitHistory: VisitHistory;
  }
}

registerAccountService("browserTabs", ({ uid }) => {
  return new BrowserTabManager(new BrowserTabRepository(services.coreDatabase), new TabPictures(uid));
});
registerAccountService("bookmarks", () => new Bookmarks(services.coreDatabase));
registerAccountService("publishedAnswers", () => new PublishedAnswers());
registerAccountService("searchQueryService", () => new SearchQueryService());
registerAccountService("visitHistory", () => new VisitHistory(services.coreDatabase));
registerService("openBrowserTab", () => async (address, origin, ledBy) => {
  // An own link opens its place in the app, and no tab is created for it.
  if (await openOwnLink(address, ledBy)) return;
  const { browserTabs } = services;
  // A shared search link is mapped to another address; where there is no mapping, the address
  // stays as it is.
  const url = mapSearchShareLink(address) ?? address;
  // Merely a head start: a failure is ignored here, because the route imports the same module
  // itself.
  import("./page/BrowserPage").catch(() => {}); // it loads meanwhile
  const tab = await browserTabs.createBrowserTab([newTabPage(url, { ledBy })]);
  // The account may have changed while the tab was being created. The tab then belongs to the
  // former one, so neither the page nor the notice is shown.
  if (browserTabs !== services.browserTabs) return;
  if (tab) await pages.push("/browser", { tab: tab.id, url, ledBy, origin });
  else showNotStored();
});
