import { expect, test } from "vitest";
import { currentAccount } from "../foundation/account";
import { registerFakeServices } from "../foundation/fakeServices";
import { replaceService } from "../foundation/services";
import { Database } from "./Database";
import { memoryConnection } from "./memoryConnection";
import { ConversationRepository } from "./stores/ConversationRepository";
import { TemporaryChat } from "./TemporaryChat";
import type { CoreTables } from "./tables/coreTables";
import { coreSchema } from "./worker/coreSchema";

test("signing out ends the mode, and its conversations go before the account's database closes", async () => {
  const account = registerFakeServices();
  const connection = await memoryConnection(coreSchema);
  const database = new Database<CoreTables>(() => ({ ...connection, close: async () => {} }));
  const conversations = new ConversationRepository(database);
  replaceService("conversationRepository", () => conversations);
  currentAccount.value.services.set("coreDatabase", database); // which disposes of it
  const mode = new TemporaryChat(currentAccount.value);
  await mode.setTemporaryChat(true);
  await conversations.insertConversationEntity(conversations.createNewConversationEntity("tessor", true));
  const kept = conversations.createNewConversationEntity("tessor", false);
  await conversations.insertConversationEntity(kept);

  const leaving = currentAccount.value;
  account.activeUserUid = "";
  await leaving.end();
  expect(mode.isOn).toBe(false);
  const statement = { sql: "select id from conversation_entities", parameters: [], inTransaction: false };
  expect((await connection.execute(statement)).rows).toEqual([[kept.id]]);
});
