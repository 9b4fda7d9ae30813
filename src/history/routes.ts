import type { RouteTable } from "../ui/pages/routes";
import { fade } from "../ui/pages/transitions";

interface BotConversationHistoryArgs {
  readonly botUid: string;
  /** The one that the chat shows. */
  readonly currentConversationId: string;
}

interface HistorySearchArgs {
  /** What stood in the search field before a reload. */
  readonly typed?: string | undefined;
}

declare module "../ui/pages/routes" {
  interface Routes {
    /** The conversations with one bot. Its result is the id of the chosen one. */
    "/home/conversation/history": { memory: BotConversationHistoryArgs; result: string };
    /** Looks through all conversations, and the user's bots. */
    "/home/history": { memory: HistorySearchArgs };
    /** The same page, as the drawer opens it. */
    "/home/drawer_history": { memory: HistorySearchArgs };
  }
}

const search = {
  page: () => import("./search/HistorySearchPage"),
  areas: ["bots"],
  parent: "/home",
  restore: (kept: unknown) => ({ typed: kept as string | undefined }),
} as const;

export const historyRoutes: RouteTable = {
  "/home/conversation/history": {
    page: () => import("./bot/BotConversationHistoryPage"),
    areas: ["bots"],
    restore: (kept) => kept as BotConversationHistoryArgs | undefined,
  },
  "/home/history": search,
  "/home/drawer_history": { ...search, transition: fade(300, 300) },
};
