import { queryFlag, queryWithDefault } from "../../ui/pages/query";
import type { RouteTable } from "../../ui/pages/routes";
import type { KeptMoreChat } from "./chat/MakeItMoreChatViewModel";
import type { MakeItMoreVideoProject } from "./film/MakeItMoreVideoProject";

declare module "../../ui/pages/routes" {
  interface Routes {
    /** A picture that grows with every message. */
    "/make_it_more": {
      query: { needRequestNotificationPermission?: boolean };
      memory: { kept?: KeptMoreChat | undefined };
    };
    /** Chooses what of a conversation becomes a film. */
    "/make_it_more/selection": { memory: FilmPlace };
    /** The film, before it is made. */
    "/make_it_more/preview": { memory: FilmPlace & { project?: MakeItMoreVideoProject } };
    /** Makes the film. */
    "/make_it_more/generating": { memory: { project: MakeItMoreVideoProject } };
    /** Earlier conversations of that kind. Its result is the id of the chosen one. */
    "/make_it_more/history": { memory: { currentConversationId?: string | undefined }; result: string };
  }
}

/** Where the device keeps the film. */
export interface FilmPlace {
  readonly conversationId: string;
}
const restore = (kept: unknown) => kept as FilmPlace | undefined;

export const makeItMoreRoutes: RouteTable = {
  "/make_it_more": {
    page: () => import("./chat/MakeItMorePage"),
    areas: ["launch"],
    parent: "/home",
    query: { needRequestNotificationPermission: queryWithDefault(queryFlag, false) },
    restore: (kept) => ({ kept: kept as KeptMoreChat | undefined }),
  },
  "/make_it_more/selection": {
    page: () => import("./film/MakeItMoreSelectionPage"),
    restore,
  },
  "/make_it_more/preview": {
    page: () => import("./film/MakeItMorePreviewPage"),
    restore,
  },
  "/make_it_more/generating": {
    page: () => import("./film/MakeItMoreGeneratingPage"),
    restore: () => undefined,
  },
  "/make_it_more/history": {
    page: () => import("./history/MakeItMoreHistoryPage"),
    parent: "/make_it_more",
    restore: () => ({}),
  },
};
