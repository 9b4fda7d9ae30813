/*
 * Registers the factories of three per-account services and declares their types.
 */
import { registerAccountService, services } from "../../foundation/services";
import { TemporaryChat } from "../TemporaryChat";
import { ChatItemStore } from "./ChatItemStore";
import { ConversationRepository } from "./ConversationRepository";

/**
 * Merges into the interfaces of the services module, so that the names below are typed; it does
 * nothing at run time.
 */
declare module "../../foundation/services" {
  interface Areas {
    stores: true;
  }
  interface Services {
    chatItemStore: ChatItemStore;
    conversationRepository: ConversationRepository;
    temporaryChat: TemporaryChat;
  }
}

// The database is looked up when the factory runs, not when this module loads.
registerAccountService("chatItemStore", () => new ChatItemStore(services.coreDatabase));
registerAccountService("conversationRepository", () => new ConversationRepository(services.coreDatabase));
registerAccountService("temporaryChat", (account) => new TemporaryChat(account));
