import type { ChatBot } from "../data/records/ChatBot";
import type { ConversationEntity } from "../data/tables/coreTables";
import type { RouteTable } from "../ui/pages/routes";
import type { Artifact } from "./artifacts/artifactCalls";
import type { ChatInput } from "./input/ChatInput";
import type { ConversationToShare } from "./share/ConversationShareViewModel";

/** What a chat is opened with. */
export interface ChatRouteArgs {
  readonly conversation: ConversationEntity;
  /** Saves the look-up of the conversation's bot. */
  readonly bot?: ChatBot;
  /** Is sent as soon as the chat is there. */
  readonly initialInput?: ChatInput;
  readonly showKeyboard?: boolean;
  /** Where the chat stands, for the usage events. Without it, on its own page. */
  readonly scene?: "browser";
  /** The user has just made the bot. */
  readonly isNewBot?: boolean;
  /** The first artifact opens by itself. */
  readonly opensArtifact?: boolean;
}

/** How a chat is asked for. */
export interface ChatToOpen extends Partial<ChatRouteArgs> {
  /** Whom a new conversation is with, which begins when none is given. */
  readonly botUid?: string;
}

declare module "../ui/pages/routes" {
  interface Routes {
    "/chat": { memory: ChatToOpen };
    "/home/conversation/share": { memory: ConversationToShare };
    "/artifact_detail": { memory: { artifact: Artifact } };
    /** The starred artifacts. */
    "/collected_artifacts": unknown;
  }
}

export const chatRoutes: RouteTable = {
  "/artifact_detail": {
    page: () => import("./artifacts/ArtifactDetailPage"),
    restore: (kept) => kept as { artifact: Artifact } | undefined,
  },
  "/collected_artifacts": { page: () => import("./artifacts/CollectedArtifactsPage"), parent: "/home" },
  "/chat": {
    page: () => import("./page/ChatPage"),
    areas: ["bots", "config", "files", "voice"],
    restore: (kept) => kept as ChatToOpen | undefined,
  },
  "/home/conversation/share": {
    page: () => import("./share/ConversationSharePage"),
    areas: ["bots"],
    restore: (kept) => kept as ConversationToShare | undefined,
  },
};
