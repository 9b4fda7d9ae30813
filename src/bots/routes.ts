import { optionalQuery, queryFlag, queryMember, queryWithDefault } from "../ui/pages/query";
import type { RouteTable } from "../ui/pages/routes";
import { rise } from "../ui/pages/transitions";
import { EditBotFrom, EditBotType } from "./editor/BotEditorRequest";
import type { KeptEditor } from "./editor/CreateBotViewModel";

declare module "../ui/pages/routes" {
  interface Routes {
    /** The catalogue of all bots. */
    "/bot_explore": unknown;
    /** The user's bots: used last, made by them, and favourites. */
    "/my_bot_list": unknown;
    /** With `own` the page first searches the user's favourites and the bots used last. */
    "/bot_search": { query: { own?: boolean }; memory: { typed?: string | undefined } };
    /** Lists the bots that know about what a photo shows, and takes a photo for the chosen one. */
    "/home/identify": unknown;
    /** The service's web page for making a bot. The form then opens with what was made there. */
    "/new_bot": unknown;
    /** The form for a bot. Its address says only why it opens and from where; the bot itself comes in `memory`. */
    "/create_bot": { query: { editBotType?: EditBotType; editBotFrom?: EditBotFrom }; memory: Partial<KeptEditor> };
  }
}

export const botRoutes: RouteTable = {
  "/bot_explore": { page: () => import("./page/BotExplorePage"), areas: ["bots"] },
  "/my_bot_list": { page: () => import("./page/MyBotsPage"), areas: ["bots"] },
  "/bot_search": {
    page: () => import("./search/BotSearchPage"),
    areas: ["bots"],
    query: { own: queryWithDefault(queryFlag, false) },
    restore: (kept) => ({ typed: kept as string | undefined }),
  },
  "/home/identify": { page: () => import("./photos/PictureThisPage"), areas: ["bots", "files"], parent: "/home" },
  "/new_bot": { page: () => import("./editor/CreateBotWebPage"), areas: ["bots"], transition: rise(300, 300) },
  "/create_bot": {
    page: () => import("./editor/BotEditorPage"),
    areas: ["bots", "config", "files"],
    query: {
      editBotType: optionalQuery(queryMember(EditBotType)),
      editBotFrom: optionalQuery(queryMember(EditBotFrom)),
    },
    restore: (kept) => (kept ?? {}) as Partial<KeptEditor>,
  },
};
