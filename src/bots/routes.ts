import { queryFlag, queryWithDefault } from "../ui/pages/query";
import type { RouteTable } from "../ui/pages/routes";

declare module "../ui/pages/routes" {
  interface Routes {
    /** The catalogue of all bots. */
    "/bot_explore": unknown;
    /** The user's bots: used last, made by them, and favourites. */
    "/my_bot_list": unknown;
    /** `own` looks through the user's favourites and last used bots first. */
    "/bot_search": { query: { own?: boolean } };
  }
}

export const botRoutes: RouteTable = {
  "/bot_explore": { page: () => import("./page/BotExplorePage"), areas: ["bots"] },
  "/my_bot_list": { page: () => import("./page/MyBotsPage"), areas: ["bots"] },
  "/bot_search": {
    page: () => import("./search/BotSearchPage"),
    areas: ["bots"],
    query: { own: queryWithDefault(queryFlag, false) },
  },
};
