import type { RouteTable } from "../ui/pages/routes";
import { fade } from "../ui/pages/transitions";

interface BotConversationHistoryArgs {
  readonly botUid: string;
  /** The one that the chat shows. */
  readonly currentConversationId: string;
}

declare module "../ui/pages/routes" {
  interface Routes {
    /** The conversations with one bot. It answers the id of the chosen one. */
    "/home/conversation/history": { memory: BotConversationHistoryArgs; result: string };
    /** Looks through all conversations, and the user's bots. */
    "/home/drawer_history": unknown;
  }
}

export const historyRoutes: RouteTable = {
  "/home/conversation/history": {
    page: () => import("./bot/BotConversationHistoryPage"),
    restore: (kept) => kept as BotConversationHistoryArgs | undefined,
  },
  "/home/drawer_history": {
    page: () => import("./search/HistorySearchPage"),
    areas: ["bots"],
    parent: "/home",
    transition: fade(300, 300),
  },
};
