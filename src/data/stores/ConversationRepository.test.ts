import { beforeEach, describe, expect, test } from "vitest";
import { memoryStorageManager } from "../memoryConnection";
import { textMessageDataInit } from "../records/messageDataInit";
import { type ConversationEntity, chatBotEntities } from "../tables/coreTables";
import { ChatItemStore } from "./ChatItemStore";
import { ConversationRepository, type ConversationWithBot } from "./ConversationRepository";

const botConfig = {
  homeViewOptions: { welcomeMsgStreamTime: 2 },
  modelOptions: { usageModule: "chat" },
  uiOptions: {},
};

let storage: Awaited<ReturnType<typeof memoryStorageManager>>;
let repository: ConversationRepository;
beforeEach(async () => {
  storage = await memoryStorageManager();
  repository = new ConversationRepository(storage);
});

const row = (id: string, changes: Partial<ConversationEntity> = {}): ConversationEntity => ({
  ...repository.createNewConversationEntity("b1", false, { id, isLocal: false }),
  ...changes,
});

async function store(...rows: ConversationEntity[]) {
  expect(await repository.insertOrUpdateConversationEntities(rows)).toBe(true);
}

const storedIds = () =>
  storage.coreDatabase.run(async (sql) => {
    const rows = await sql.selectFrom("conversation_entities").select("id").orderBy("id").execute();
    return rows.map(({ id }) => id);
  });

describe("what the service lists", () => {
  test("joins what only the device knows", async () => {
    const extra = { localPdfPath: "/a.pdf", infoData: { readingInfo: { type: "pdf" } } };
    await store(row("c1", { isIncognito: true, title: "Kept", digest: "old", extra }));
    const listed = { conversationId: "c1", chatBotUid: "b2", lastMessage: "new", updatedAt: 7, isFavorite: true };
    await repository.insertOrUpdateConversationList([{ ...listed, title: "" }, { title: "without an id" }]);
    expect(await storedIds()).toEqual(["c1"]);
    expect(await repository.getConversationEntityById("c1")).toMatchObject({
      isIncognito: true,
      isFavorite: true,
      botUid: "b2",
      title: "Kept",
      digest: "new",
      updatedAtMs: 7,
      extra: { ...extra, readEnhanceArticle: { title: "", url: "" } },
    });
  });

  test("takes the place of what the service had listed before, and of nothing else", async () => {
    const others = [
      row("local", { isLocal: true }),
      row("mim", { botUid: "make_it_more_bot" }),
      row("temporary", { isIncognito: true }),
    ];
    await store(row("gone"), row("begun meanwhile", { updatedAtMs: Date.now() + 1000 }), ...others);
    expect(await repository.refreshAllConversationList([{ conversationId: "new" }])).toBe(true);
    expect(await storedIds()).toEqual(["begun meanwhile", "local", "mim", "new", "temporary"]);

    await store(row("gone"), row("open"), row("other", { botUid: "b2" }));
    await repository.replaceBotConversationList([{ conversationId: "new", chatBotUid: "b2" }], "b1", "open");
    expect(await storedIds()).toEqual(["local", "mim", "new", "open", "other", "temporary"]);
    expect((await repository.getConversationEntityById("new"))?.botUid).toBe("b1");
  });
});

test("the history and the last conversation leave out what is temporary, unused or unfinished", async () => {
  const bot = { uid: "b1", name: "B", hasKnowledgeBase: false, botConfig };
  await storage.coreDatabase.run((sql) =>
    sql
      .insertInto("chat_bot_entities")
      .values(chatBotEntities.insert({ botUid: "b1", json: bot, visitAt: 1 }))
      .execute(),
  );
  const told = { title: "T", digest: "D" };
  await store(
    row("old", { ...told, updatedAtMs: 1 }),
    row("untitled", { digest: "D", updatedAtMs: 2 }),
    row("temporary", { ...told, isIncognito: true, updatedAtMs: 3 }),
    row("mim", { ...told, botUid: "make_it_more_bot", updatedAtMs: 4 }),
    row("unused", { isLocal: true }),
    row("unsent", { isLocal: true, digest: "D" }),
  );
  const list = await new Promise<readonly ConversationEntity[]>((resolve) => repository.watchConversationList(resolve));
  expect(list.map(({ id }) => id)).toEqual(["unsent", "untitled", "old"]);
  const last = await new Promise<ConversationWithBot | undefined>((resolve) =>
    repository.watchLastConversation(resolve),
  );
  expect([last?.conversation.id, last?.bot?.json]).toEqual(["old", bot]);
});

test("a new chat takes up an unused one of the same kind", async () => {
  const ordinary = await repository.getNewConversationModel("b1");
  expect(ordinary).toMatchObject({ isLocal: true, isIncognito: false });
  expect(await repository.getNewConversationModel("b1")).toMatchObject({ id: ordinary.id });
  const temporary = await repository.getNewConversationModel("b1", { isIncognito: true });
  expect(temporary.id).not.toBe(ordinary.id);
  await repository.updateConversationModel(ordinary.id, { isLocal: false });
  expect((await repository.getNewConversationModel("b1")).id).not.toBe(ordinary.id);
  expect((await repository.getNewConversationModel("b1", { localOnly: false })).isIncognito).toBe(false);
});

test("an update adds a conversation that isn't stored yet", async () => {
  expect(await repository.updateConversationModel("c1", row("c1", { title: "T" }))).toBe(true);
  expect(await repository.updateConversationModel("c1", { digest: "D" })).toBe(true);
  expect(await repository.getConversationEntityById("c1")).toMatchObject({ title: "T", digest: "D" });
  expect(await repository.updateConversationModel("c2", { digest: "D" })).toBe(false);
});

test("conversations go with their messages", async () => {
  const messages = new ChatItemStore(storage);
  const conversations = [row("a"), row("b", { isFavorite: true }), row("c", { isLocal: true }), row("d")];
  await store(...conversations);
  for (const { id } of [...conversations, { id: "unlisted" }]) {
    const content = textMessageDataInit({ sender: "user", message: "Hi" });
    await messages.createMessageModelByContent({ sender: "u1", receiver: id, talker: id, content });
  }
  const withMessages = () =>
    storage.coreDatabase.run(async (sql) => {
      const rows = await sql.selectFrom("message_entities").select("talker").orderBy("talker").execute();
      return rows.map(({ talker }) => talker);
    });

  await repository.deleteConversationList("b1", { keepFavorites: true, openId: "d" });
  expect([await storedIds(), await withMessages()]).toEqual([
    ["b", "c", "d"],
    ["b", "c", "d", "unlisted"],
  ]);
  await repository.deleteFavoriteConversationList("b1");
  await repository.deleteConversationEntity("unlisted");
  expect([await storedIds(), await withMessages()]).toEqual([
    ["c", "d"],
    ["c", "d"],
  ]);
});

test("a database that fails reaches no caller", async () => {
  await storage.coreDatabase.close();
  const conversation = row("c1");
  expect(await repository.getConversationEntityById("c1")).toBeUndefined();
  expect(await repository.insertConversationEntity(conversation)).toBe(-1);
  expect(await repository.refreshAllConversationList([])).toBe(false);
  expect((await repository.getNewConversationModel("b1")).botUid).toBe("b1");
  expect(await new Promise((resolve) => repository.watchConversationList(resolve))).toEqual([]);
});
