import { registerService, services } from "../foundation/services";
import { DatabaseAccess } from "./DatabaseAccess";
import { StorageManager } from "./StorageManager";
import { ChatItemStore } from "./stores/ChatItemStore";
import { ConversationRepository } from "./stores/ConversationRepository";
import { UserBotsStore } from "./stores/UserBotsStore";

declare module "../foundation/services" {
  interface Services {
    chatItemStore: ChatItemStore;
    conversationRepository: ConversationRepository;
    databaseAccess: DatabaseAccess;
    storageManager: StorageManager;
    userBotsStore: UserBotsStore;
  }
}

registerService("chatItemStore", () => new ChatItemStore(services.storageManager));
registerService("conversationRepository", () => new ConversationRepository(services.storageManager));
registerService("databaseAccess", () => new DatabaseAccess());
registerService("storageManager", () => new StorageManager(services.databaseAccess));
registerService("userBotsStore", () => new UserBotsStore(services.storageManager));
