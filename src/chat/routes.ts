import type { ConversationEntity } from "../data/tables/coreTables";
import { services } from "../foundation/services";
import type { RouteTable } from "../ui/pages/routes";

/** What a chat page finds again after a reload. */
export interface KeptChat {
  /** Whose conversation it is. */
  readonly uid: string;
  readonly conversation: ConversationEntity;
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
