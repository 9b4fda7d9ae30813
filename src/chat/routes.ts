import type { ChatBot } from "../data/records/ChatBot";
import type { ConversationEntity } from "../data/tables/coreTables";
import { services } from "../foundation/services";
import type { RouteTable } from "../ui/pages/routes";

/** What the user hands over for a question. */
export interface ChatInput {
  readonly text: string;
}

/** What a chat is opened with. */
export interface ChatRouteArgs {
  readonly conversation: ConversationEntity;
  /** Saves the look-up of the conversation's bot. */
  readonly bot?: ChatBot;
  /** Is sent as soon as the chat is there. */
  readonly initialInput?: ChatInput;
  readonly showKeyboard?: boolean;
}

/** What a chat page finds again after a reload. */
export interface KeptChat {
  /** Whose conversation it is. */
  readonly uid: string;
  readonly conversation: ConversationEntity;
}

declare module "../ui/pages/routes" {
  interface Routes {
    "/chat": { memory: ChatRouteArgs };
  }
}

export const chatRoutes: RouteTable = {
  "/chat": {
    page: async () => (await import("./page/ChatPage")).ChatPage,
    restore(kept) {
      const { uid, conversation } = (kept ?? {}) as Partial<KeptChat>;
      return conversation && uid === services.accountSession.activeUserUid ? { conversation } : undefined;
    },
  },
};
