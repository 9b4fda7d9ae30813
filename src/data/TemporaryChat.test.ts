/*
 * Runs a sign-out against an in-memory database and checks what remains. An incognito conversation
 * and an ordinary one each get a bot message with a picture, then the account ends. The test then
 * looks at the mode, at the addresses handed to the fake image cache and at both tables, where the
 * ordinary conversation and its message must still be.
 */
import { expect, test } from "vitest";
import { currentAccount } from "../foundation/account";
import { registerFakeServices } from "../foundation/fakeServices";
import { replaceService } from "../foundation/services";
import { Database } from "./Database";
import { memoryConnection } from "./memoryConnection";
import { textMessageDataInit } from "./records/messageDataInit";
import { ChatItemStore } from "./stores/ChatItemStore";
import { ConversationRepository } from "./stores/ConversationRepository";
import { TemporaryChat } from "./TemporaryChat";
import type { CoreTables } from "./tables/coreTables";
import { coreSchema } from "./worker/coreSchema";

test("signing out ends the mode, and all of it is gone before the account's database closes", async () => {
  const account = registerFakeServices();
  const connection = await memoryConnection(coreSchema);
  // Closing does nothing here, because the queries at the end still need the connection after the
  // account has disposed of the database.
  const database = new Database<CoreTables>(() => ({ ...connection, close: async () => {} }));
  const conversations = new ConversationRepository(database);
  const removed: string[] = [];
  // TemporaryChat takes its database and repository from the services while it is constructed, so
  // they are replaced before that.
  replaceService("coreDatabase", () => database);
  replaceService("conversationRepository", () => conversations);
  replaceService("imageCache", () => ({ removeFile: async (key: string) => removed.push(key) }) as never);
  const leaving = currentAccount.value;
  leaving.services.set("coreDatabase", database); // which disposes of it

  const mode = new TemporaryChat(leaving);
  await mode.setTemporaryChat(true);
  for (const isIncognito of [true, false]) {
    const conversation = conversations.createNewConversationEntity("tessor", isIncognito, { id: String(isIncognito) });
    await conversations.insertConversationEntity(conversation);
    // The search for addresses stops at the question mark, so the key expected below ends in
    // "pot.png", without the signature.
    const message = `![A pot](https://${isIncognito}.example/pot.png?signature=1)`;
    const content = textMessageDataInit({ sender: "bot", message });
    const row = { sender: "b", receiver: "u1", talker: conversation.id, content };
    await new ChatItemStore(database).createMessageModelByContent(row);
  }

  account.activeUserUid = "";
  await leaving.end();
  expect([mode.isOn, removed]).toEqual([false, ["https://true.example/pot.png"]]);
  for (const sql of ["select id from conversation_entities", "select talker from message_entities"]) {
    expect((await connection.execute({ sql, parameters: [], inTransaction: false })).rows).toEqual([["false"]]);
  }
});
