import { queryFlag, queryWithDefault } from "../../ui/pages/query";
import type { RouteTable } from "../../ui/pages/routes";
import type { KeptMoreChat } from "./chat/MakeItMoreChatViewModel";
import type { MakeItMoreVideoProject } from "./film/MakeItMoreVideoProject";

declare module "../../ui/pages/routes" {
  interface Routes {
    /** A chat in which each message brings a stronger picture of the same thing. */
    "/make_it_more": {
      query: { needRequestNotificationPermission?: boolean };
      memory: { kept?: KeptMoreChat | undefined };
    };
    /** Lets the user choose which messages of a conversation become a film. */
    "/make_it_more/selection": { memory: FilmPlace };
    /** Shows the film before it's made. */
    "/make_it_more/preview": { memory: FilmPlace & { project?: MakeItMoreVideoProject } };
    /** Makes the film. */
    "/make_it_more/generating": { memory: { project: MakeItMoreVideoProject } };
    /** Earlier conversations of this kind. The result is the id of the chosen one. */
    "/make_it_more/history": { memory: { currentConversationId?: string | undefined }; result: string };
  }
}

/** The conversation of a film. The device keeps what the user has chosen for the film with it. */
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
