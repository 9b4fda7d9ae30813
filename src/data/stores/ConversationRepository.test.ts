/*
 * Runs the repository against a database in memory that is made anew for each test, so the
 * expected id lists show the whole table. Conversations enter through `row` and `store`, answers
 * of the service through `page`, and `storedIds` reads the table directly, past the repository's
 * own queries. The list tests turn on time: what a page may remove depends on when it was asked
 * for and when a conversation last changed. Other tests follow messages and unsent texts through a
 * deletion.
 */
import { beforeEach, describe, expect, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { replaceService } from "../../foundation/services";
import { memoryCoreDatabase } from "../memoryConnection";
import type { ConversationListItem } from "../records/ConversationListItem";
import { textMessageDataInit } from "../records/messageDataInit";
import { type ConversationEntity, chatBotEntities } from "../tables/coreTables";
import { UnsentText } from "../UnsentText";
import { ChatItemStore } from "./ChatItemStore";
import { ConversationRepository, type ConversationWithBot, type HistoryPart } from "./ConversationRepository";

const botConfig = {
  homeViewOptions: { welcomeMsgStreamTime: 2 },
  modelOptions: { usageModule: "chat" },
  uiOptions: {},
};

let storage: Awaited<ReturnType<typeof memoryCoreDatabase>>;
let repository: ConversationRepository;
beforeEach(async () => {
  registerFakeServices();
  storage = await memoryCoreDatabase();
  repository = new ConversationRepository(storage);
});

/**
 * Stands for a conversation that the service knows, unless the changes say otherwise. It needs the
 * current `repository`, so it can be called only once `beforeEach` has run.
 */
const row = (id: string, changes: Partial<ConversationEntity> = {}): ConversationEntity => ({
  ...repository.createNewConversationEntity("b1", false, { id, isLocal: false }),
  ...changes,
});

/**
 * This import doesn't note the ids as changed on the device, as `insertConversationEntity` would.
 * A noted change could protect rows that a test expects to vanish.
 */
async function store(...rows: ConversationEntity[]) {
  expect(await repository.insertOrUpdateConversationEntities(rows)).toBe(true);
}

/** The answer to a question that was just asked. */
const page = (...items: readonly ConversationListItem[]) => ({ items, askedAt: Date.now() + 1 });

const storedIds = () =>
  storage.run(async (sql) => {
    const rows = await sql.selectFrom("conversation_entities").select("id").orderBy("id").execute();
    return rows.map(({ id }) => id);
  });

describe("what the service lists", () => {
  test("joins what only the device knows", async () => {
    const extra = { localPdfPath: "/a.pdf", infoData: { readingInfo: { type: "pdf" } } };
    await store(row("c1", { isIncognito: true, title: "Kept", digest: "old", extra }));
    const listed = { conversationId: "c1", chatBotUid: "b2", lastMessage: "new", updatedAt: 7, isFavorite: true };
    // The empty title must not wipe out "Kept", while `lastMessage` does replace the digest "old".
    // The item without an id is passed over and doesn't fail the rest of the page.
    await repository.insertOrUpdateConversationList(page({ ...listed, title: "" }, { title: "without an id" }));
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
    // "gone" is older than the page's `askedAt`, which lies a millisecond ahead, so its absence
    // from the page counts as a deletion. "begun meanwhile" is dated a second ahead, after the
    // question, so the page can't speak for it.
    await store(row("gone"), row("begun meanwhile", { updatedAtMs: Date.now() + 1000 }), ...others);
    expect(await repository.refreshAllConversationList(page({ conversationId: "new" }))).toBe(true);
    expect(await storedIds()).toEqual(["begun meanwhile", "local", "mim", "new", "temporary"]);

    await store(row("gone"), row("open"), row("other", { botUid: "b2" }));
    // Watching "open" keeps it from being dropped until `close` is called, though the next page
    // doesn't name it. "other" stays for another reason: it belongs to b2.
    const close = repository.watchConversationEntity("open", () => {});
    // The item names b2, but the bot uid given as the argument wins.
    await repository.replaceBotConversationList(page({ conversationId: "new", chatBotUid: "b2" }), "b1");
    expect(await storedIds()).toEqual(["begun meanwhile", "local", "mim", "new", "open", "other", "temporary"]);
    expect((await repository.getConversationEntityById("new"))?.botUid).toBe("b1");
    close();
    await repository.replaceBotConversationList(page(), "b1");
    expect(await storedIds()).toEqual(["begun meanwhile", "local", "mim", "other", "temporary"]);
    // An import that drops something sets a new list instead of adding to the former one, so
    // "gone" no longer appears.
    expect(repository.deletedElsewhere.value).toEqual(["new", "open"]);
  });
});

test("what was being written about a conversation goes with it, wherever that is deleted", async () => {
  replaceService("temporaryChat", () => ({ isOn: false }) as never);
  const ids = ["here", "elsewhere", "kept"];
  const unsent = () => ids.map((id) => new UnsentText(`chat/${id}/message/1`, ""));
  for (const text of unsent()) text.set("Typed");
  await store(...ids.map((id) => row(id)));
  // The two deletions are announced by different streams, `deleted` and `deletedElsewhere`. Both
  // must lead to the unsent texts being forgotten.
  await repository.deleteConversationEntity("here");
  await repository.replaceBotConversationList(page({ conversationId: "kept" }), "b1");
  // The streams' subscribers start the forgetting without anyone awaiting it, so it may end after
  // the deletion has resolved.
  await vi.waitFor(() => expect(unsent().map(({ value }) => value)).toEqual(["", "", "Typed"]));
});

test("a list takes no question along that the service may never have seen, whatever a message holds", async () => {
  await store(row("answered"), row("asked in vain"), row("damaged"));
  const messages = new ChatItemStore(storage);
  // The order of the texts matters: "answered" ends with a filled message of the bot, "asked in
  // vain" with an empty one, and only the latter outlives the empty page.
  for (const [talker, ...texts] of [
    ["answered", "", "Hi"],
    ["asked in vain", "Hi", ""],
    ["damaged", "Hi"],
  ] as const) {
    for (const message of texts) {
      const content = textMessageDataInit({ sender: "bot", message });
      await messages.createMessageModelByContent({ sender: talker, receiver: "u1", talker, content });
    }
  }
  await storage.run((sql) =>
    sql.updateTable("message_entities").set({ content: "{no JSON" }).where("talker", "=", "damaged").execute(),
  );
  await repository.refreshAllConversationList(page());
  // Had the unreadable content made the import fail, its transaction would have left all three
  // rows.
  expect(await storedIds()).toEqual(["asked in vain"]);
});

test("full pages remove only what they would have listed, a late one nothing that changed since", async () => {
  const minute = 60_000;
  const favorite = { isFavorite: true, updatedAtMs: 600 * minute };
  const times = [100, 410, 420, 500, 700]; // the second one's answer took so long that the service has it on the next page
  await store(...times.map((at) => row(`at ${at}`, { updatedAtMs: at * minute })), row("favorite", favorite));
  const items = [
    { conversationId: "at 700", updatedAt: 700 * minute },
    { conversationId: "new", updatedAt: 400 * minute },
  ];
  // The page reaches down to minute 400 and more follow. "at 500" is missing from it and goes, "at
  // 410" and "at 420" are too close to its end to be judged yet, and "at 100" lies beyond it. The
  // unlisted favourite stays too.
  await repository.refreshAllConversationList({ ...page(...items), hasMore: true });
  expect(await storedIds()).toEqual(["at 100", "at 410", "at 420", "at 700", "favorite", "new"]);
  const next = [
    { conversationId: "at 410", updatedAt: 390 * minute },
    { conversationId: "at 100", updatedAt: 100 * minute },
  ];
  // This page continues below minute 400. "at 420" is missing here as well and goes now, while "at
  // 410" turns up with minute 390 and stays.
  await repository.refreshAllConversationList({ ...page(...next), behind: 400 * minute });
  expect(await storedIds()).toEqual(["at 100", "at 410", "at 700", "favorite", "new"]);

  // Ten milliseconds back puts the question before the two changes that follow, so the late answer
  // may neither undo the new title nor bring back "at 700".
  const askedAt = Date.now() - 10;
  await repository.updateConversationModel("new", { title: "Renamed" });
  await repository.deleteConversationEntity("at 700");
  await repository.refreshAllConversationList({ items: items.map((item) => ({ ...item, title: "Old" })), askedAt });
  expect(await storedIds()).toEqual(["favorite", "new"]);
  expect((await repository.getConversationEntityById("new"))?.title).toBe("Renamed");
});

test("the history and the last conversation leave out what is temporary, unused or unfinished", async () => {
  const bot = { uid: "b1", name: "B", hasKnowledgeBase: false, botConfig };
  await storage.run((sql) =>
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
  const list = async (part?: HistoryPart) => {
    const rows = await new Promise<readonly ConversationEntity[]>((resolve) =>
      repository.watchConversationList(resolve, part),
    );
    return rows.map(({ id }) => id);
  };
  // "unsent" carries the current time and so comes first. "unused" is local and has no digest,
  // which means that nothing was asked in it.
  expect(await list()).toEqual(["unsent", "untitled", "old"]);
  expect(await list({ limit: 2 })).toEqual(["unsent", "untitled"]);
  // With a bot uid only conversations known to the service count, so the local "unsent" is left
  // out.
  expect(await list({ botUid: "b1" })).toEqual(["untitled", "old"]);
  const last = await new Promise<ConversationWithBot | undefined>((resolve) =>
    repository.watchLastConversation(resolve),
  );
  // The last conversation needs both a title and a digest, so the newer "untitled" and "unsent"
  // are passed over.
  expect([last?.conversation.id, last?.bot?.json]).toEqual(["old", bot]);
});

test("a new chat takes up an unused one of the same kind", async () => {
  const ordinary = await repository.getNewConversationModel("b1");
  expect(ordinary).toMatchObject({ isLocal: true, isIncognito: false });
  expect(await repository.getNewConversationModel("b1")).toMatchObject({ id: ordinary.id });
  const temporary = await repository.getNewConversationModel("b1", { isIncognito: true });
  expect(temporary.id).not.toBe(ordinary.id);
  // Once it is no longer local, the chat counts as used and can't be taken up again.
  await repository.updateConversationModel(ordinary.id, { isLocal: false });
  expect((await repository.getNewConversationModel("b1")).id).not.toBe(ordinary.id);
  // Without `localOnly` several rows match and the query sets no order, so only the kind is
  // checked, not the id.
  expect((await repository.getNewConversationModel("b1", { localOnly: false })).isIncognito).toBe(false);
});

test("an update adds a conversation that isn't stored yet", async () => {
  expect(await repository.updateConversationModel("c1", row("c1", { title: "T" }))).toBe(true);
  expect(await repository.updateConversationModel("c1", { digest: "D" })).toBe(true);
  expect(await repository.getConversationEntityById("c1")).toMatchObject({ title: "T", digest: "D" });
  expect(await repository.updateConversationModel("c1", { digest: "E" }, ["title"])).toBe(true);
  expect(await repository.getConversationEntityById("c1")).toMatchObject({ title: undefined, digest: "E" });
  // A new row needs a `botUid`. The digest alone isn't enough, so nothing is stored.
  expect(await repository.updateConversationModel("c2", { digest: "D" })).toBe(false);
});

test("conversations go with their messages", async () => {
  const messages = new ChatItemStore(storage);
  const unsent = row("unsent", { isLocal: true, digest: "Hi" });
  const conversations = [row("a"), row("b", { isFavorite: true }), row("c", { isLocal: true }), unsent];
  await store(...conversations);
  // "unlisted" gets a message but no conversation row, to show that deleting by id clears such
  // messages too.
  for (const { id } of [...conversations, { id: "unlisted" }]) {
    const content = textMessageDataInit({ sender: "user", message: "Hi" });
    await messages.createMessageModelByContent({ sender: "u1", receiver: id, talker: id, content });
  }
  const withMessages = () =>
    storage.run(async (sql) => {
      const rows = await sql.selectFrom("message_entities").select("talker").orderBy("talker").execute();
      return rows.map(({ talker }) => talker);
    });

  // "b" stays as a favourite and "c" as a local chat without a digest, even though it has a
  // message. "unsent" is local too, but its digest marks it as used.
  await repository.deleteConversationList("b1", true);
  expect([await storedIds(), await withMessages()]).toEqual([
    ["b", "c"],
    ["b", "c", "unlisted"],
  ]);
  await repository.deleteFavoriteConversationList("b1");
  await repository.deleteConversationEntity("unlisted");
  expect([await storedIds(), await withMessages()]).toEqual([["c"], ["c"]]);
});

test("a database that fails reaches no caller", async () => {
  await storage.dispose();
  const conversation = row("c1");
  expect(await repository.getConversationEntityById("c1")).toBeUndefined();
  expect(await repository.insertConversationEntity(conversation)).toBe(-1);
  expect(await repository.refreshAllConversationList(page())).toBe(false);
  // The fallback is the fresh conversation, which is returned without having been stored.
  expect((await repository.getNewConversationModel("b1")).botUid).toBe("b1");
  expect(await new Promise((resolve) => repository.watchConversationList(resolve))).toEqual([]);
});
