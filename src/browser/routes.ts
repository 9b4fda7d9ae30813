import { queryFlag, queryMember, queryText, queryWithDefault } from "../ui/pages/query";
import type { RouteTable } from "../ui/pages/routes";
import { fade, rise } from "../ui/pages/transitions";
import { type BrowserPageArgs, PageAssistantKind } from "./page/BrowserPageArgs";

declare module "../ui/pages/routes" {
  interface Routes {
    /** A tab of the browser. */
    "/browser": { memory: BrowserPageArgs };
    /** Where one types an address or a question. It begins with a text, and its result is what was entered. */
    "/browser/search": {
      query: { currentUrl?: string };
      /** After a reload, and by its address alone, nobody may wait for the result. */
      memory: { typed?: string | undefined; isAwaited?: boolean };
      result: string;
    };
    /** All tabs. */
    "/browser/tabs": { query: { openFromBrowserPage?: boolean } };
    /** What an empty tab shows, and where browsing begins. */
    "/discovery": { query: { from?: PageAssistantKind } };
    /** All favourite websites. Above a page of the browser its result is the one to go to. */
    "/home/favorite_list": { query: { requestNewFavorite?: boolean }; result: BrowserPageArgs };
    /** The visited pages. Its result is the one to go to. */
    "/history": { result: BrowserPageArgs };
    "/home/settings_browser": unknown;
  }
}

const searchPage = () => import("./search/SearchPage");

export const browserRoutes: RouteTable = {
  "/browser": {
    page: () => import("./page/BrowserPage"),
    areas: ["browser", "launch"],
    restore: (kept) => kept as BrowserPageArgs | undefined,
    transition: fade(250, 250), // between the tabs and a page, its picture flies
  },
  "/browser/search": {
    page: searchPage,
    areas: ["browser", "launch"],
    query: { currentUrl: queryWithDefault(queryText, "") },
    restore: (kept) => ({ typed: kept as string | undefined }),
    transition: rise(300, 200, "cubic-bezier(0.42, 0, 0.58, 1)"),
  },
  "/browser/tabs": {
    page: () => import("./tabs/TabManagerPage"),
    areas: ["browser"],
    parent: "/home",
    query: { openFromBrowserPage: queryWithDefault(queryFlag, false) },
    transition: fade(250, 250),
  },
  "/discovery": {
    page: () => {
      searchPage().catch(() => {}); // it opens right above
      return import("./discover/DiscoverPage");
    },
    areas: ["browser"],
    parent: "/home",
    query: { from: queryWithDefault(queryMember(PageAssistantKind), PageAssistantKind.other) },
  },
  "/home/favorite_list": {
    page: () => import("./discover/FavoriteListPage"),
    areas: ["browser"],
    parent: "/home",
    query: { requestNewFavorite: queryWithDefault(queryFlag, false) },
  },
  "/history": { page: () => import("./history/HistoryPage"), areas: ["browser"], parent: "/home" },
  "/home/settings_browser": {
    page: () => import("./tabs/BrowserSettingsPage"),
    areas: ["browser"],
    parent: "/home",
  },
};
