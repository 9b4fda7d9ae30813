import { registerAccountService, registerService, services } from "../foundation/services";
import type { Database } from "./Database";
import { DatabaseAccess } from "./DatabaseAccess";
import { openCoreDatabase } from "./openCoreDatabase";
import { ChatItemStore } from "./stores/ChatItemStore";
import { ConversationRepository } from "./stores/ConversationRepository";
import { TemporaryChat } from "./TemporaryChat";
import type { AppTables } from "./tables/appTables";
import type { CoreTables } from "./tables/coreTables";

declare module "../foundation/services" {
  interface Services {
    /** What all accounts share. */
    appDatabase: Database<AppTables>;
    chatItemStore: ChatItemStore;
    conversationRepository: ConversationRepository;
    /** The account's own data. */
    coreDatabase: Database<CoreTables>;
    databaseAccess: DatabaseAccess;
    temporaryChat: TemporaryChat;
  }
}

registerService("databaseAccess", () => new DatabaseAccess());
registerService("appDatabase", () => services.databaseAccess.database({ path: "/app_db.db", schema: "app" }));
registerAccountService("coreDatabase", openCoreDatabase);
registerAccountService("chatItemStore", () => new ChatItemStore(services.coreDatabase));
registerAccountService("conversationRepository", () => new ConversationRepository(services.coreDatabase));
registerAccountService("temporaryChat", (account) => new TemporaryChat(account));
