/*
 * Drives the message store against a database in memory and a made-up service, and checks which
 * rows a conversation holds afterwards, and in which order. What is stored with say meets what
 * serviceHas lists, and whileAnswering lets something happen between the request and its answer.
 * The tests of loading then read the conversation back; the last three look at how watches are
 * woken and which indexes the queries use. The variables are shared, so they are set anew before
 * each test.
 */
import { afterEach, beforeEach, describe, expect, test } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { replaceService, resetServices } from "../../foundation/services";
import { Database } from "../Database";
import { memoryConnection, memoryCoreDatabase } from "../memoryConnection";
import type { TextMessageData } from "../records/MessageContent";
import { OwnErrorCode } from "../records/MessageError";
import { textMessageDataInit } from "../records/messageDataInit";
import type { CoreTables, MessageEntity } from "../tables/coreTables";
import { coreSchema } from "../worker/coreSchema";
import type { Statement } from "../worker/SqliteFile";
import { ChatItemStore } from "./ChatItemStore";
import { ConversationRepository } from "./ConversationRepository";

/** What the service answers to each path, and what happens while it does. */
let replies: Record<string, unknown>;
/**
 * Awaited before each reply is given, when the store has already noted what it knows but has no
 * answer yet. It runs once for each request, not once for each load.
 */
let whileAnswering: () => Promise<unknown>;
let store: ChatItemStore;
/** However many messages are asked for. */
const mostAtOnce = 2;

beforeEach(async () => {
  replies = {};
  whileAnswering = async () => {};
  registerFakeServices();
  // Gives a list in pages of two from the offset asked for, so three items take at least two
  // requests. A reply without chat_item_list, like the picture bot's, is given whole whatever the
  // offset, and a path without a reply fails.
  const executeRequest = async (_method: string, path: string, { convert, parameters: { offset } }: never) => {
    await whileAnswering();
    const reply = replies[path] as { chat_item_list?: { item_list: object[] } } | undefined;
    if (!reply) return { error: "lost", code: -1, msg: "" };
    const item_list = reply.chat_item_list?.item_list.slice(offset, offset + mostAtOnce);
    const data = item_list ? { ...reply, chat_item_list: { item_list } } : reply;
    return { code: 0, msg: "", data: (convert as (answer: unknown) => unknown)({ data }) };
  };
  replaceService("apiClient", () => ({ executeRequest }) as never);
  store = new ChatItemStore(await memoryCoreDatabase());
});
afterEach(resetServices);

/** A message that the app has stored, as it is before the service has numbered it. */
async function say(itemId: string, message: string, more: Partial<TextMessageData> = {}, talker = "c1") {
  const co = { itemId, conversationId: talker, parentItemId: "_root_" };
  const content = { ...textMessageDataInit({ sender: "bot", message, co }), ...more };
  const row = { sender: talker, receiver: "u1", talker, msgUid: itemId, content };
  expect(await store.createMessageModelByContent(row)).toBe(true);
}

/**
 * An id that begins with q makes a question, any other a reply. The times follow the order of the
 * arguments: 0, 1 and 2 ms after the epoch. The data is spread last and can replace type and
 * content, so a, Busy and the type error make an error item whose content is Busy.
 */
function serviceHas(...items: readonly (readonly [id: string, content: string, data?: object])[]) {
  replies["/custom_bot/get_chat_item_list"] = {
    chat_item_list: {
      item_list: items.map(([id, content, data], index) => ({
        item_id: id,
        item_type: id.startsWith("q") ? "question" : "reply",
        created_at: new Date(index).toISOString(),
        data: { type: "text", content, ...data },
      })),
    },
  };
}

/**
 * Hands out the very array that the service answers from, so a test can damage an item in place.
 */
const listedItems = () =>
  (replies["/custom_bot/get_chat_item_list"] as { chat_item_list: { item_list: object[] } }).chat_item_list.item_list;

async function rows(conversationId = "c1"): Promise<readonly MessageEntity[]> {
  return store.getNewestMessages(conversationId, 100);
}
const texts = async () => (await rows()).map(({ content }) => "message" in content && content.message);

describe("a load from the service", () => {
  test("keeps what only the device has, each in its place", async () => {
    await say("intro", "intro");
    await say("a", "a");
    await say("mine", "mine");
    await say("b", "b");
    serviceHas(["q1", "earlier"], ["a", "a, longer"], ["b", "b"]);
    // Three items take at least two requests, so this message is stored more than once, each time
    // replacing the last under the same id. It wasn't there when the load began, so its absence
    // from the list proves nothing.
    whileAnswering = () => say("late", "late");
    expect(await store.loadRemoteMessages("c1", true)).toBe(true);
    expect(await texts()).toEqual(["intro", "earlier", "a, longer", "mine", "b", "late"]);
  });

  test("with replace-all drops what the service no longer has", async () => {
    serviceHas(["a", "a"], ["b", "b"]);
    await store.loadRemoteMessages("c1");
    serviceHas(["b", "b"]);
    await store.loadRemoteMessages("c1");
    expect(await texts()).toEqual(["a", "b"]);
    await store.loadRemoteMessages("c1", true);
    expect(await texts()).toEqual(["b"]);
  });

  test("with replace-all keeps what the others hang under, such as a chat that another device has deleted", async () => {
    const under = (parent_item_id: string) => ({ parent_item_id });
    serviceHas(["q1", "question"], ["r1", "answer", under("q1")], ["r2", "another answer", under("q1")]);
    await store.loadRemoteMessages("c1");
    // Neither q1 nor r1 is listed now, but q2 hangs under r1 and r1 under q1, so both stay.
    // Nothing hangs under r2, which goes.
    serviceHas(["q2", "more", under("r1")]);
    await store.loadRemoteMessages("c1", true);
    expect(await texts()).toEqual(["question", "answer", "more"]);
  });

  test.each([
    ["was cut off here later than there", ["a", "all that"]],
    ["failed, of which the service keeps the error alone", ["a", "Busy", { type: "error" }]],
  ] as const)("neither shortens nor completes a reply that %s", async (_, item) => {
    await say("a", "all that had arrived", { error: { code: -234, msg: "cut off" } });
    // In both cases the service's text is shorter than the stored one, so the stored text, its
    // error and even the co.id of 0 must remain.
    serviceHas(item);
    await store.loadRemoteMessages("c1", true);
    const [row] = await rows();
    expect(row?.content).toMatchObject({ message: "all that had arrived", error: { code: -234 }, co: { id: 0 } });
  });

  // Each row gives the stored text, its error code and the code expected after the load. The
  // service has the full text each time, so that is what remains, and of the three errors only the
  // user's own stop outlives it.
  test.each([
    ["that the user stopped stays stopped", "all that", OwnErrorCode.stopped, OwnErrorCode.stopped],
    ["that went on without the app is whole", "all that", OwnErrorCode.abandoned, undefined],
    ["that lost only its end mark is whole", "all that had arrived", OwnErrorCode.streamFailed, undefined],
  ])("of no less than the device has of a reply %s", async (_, text, code, expected) => {
    await say("a", text, { error: { code, msg: "stopped" } });
    serviceHas(["a", "all that had arrived"]);
    await store.loadRemoteMessages("c1", true);
    const content = (await rows())[0]!.content as TextMessageData;
    expect([content.message, content.error?.code]).toEqual(["all that had arrived", expected]);
  });

  test("writes nothing when nothing is new, and only the end when that is", async () => {
    serviceHas(["q1", "a"], ["r1", "b"]);
    await store.loadRemoteMessages("c1", true);
    const before = await rows();
    await store.loadRemoteMessages("c1", true);
    serviceHas(["q1", "a"], ["r1", "b"], ["q2", "c"]);
    await store.loadRemoteMessages("c1", true);
    // The two earlier rows are compared whole, their local numbers included. The added q2 is a
    // question, so the user is its sender and the conversation its receiver.
    const after = await rows();
    expect(after.slice(0, 2)).toEqual(before);
    expect(after[2]).toMatchObject({ sender: "u1", receiver: "c1", talker: "c1", type: 4 });
  });

  test.each([
    ["an item", { created_at: "never" }],
    ["an item's content", { data: { type: "text", content: 7 } }],
  ])("skips %s that can't be read, stores the others, and takes nothing away", async (_, damage) => {
    serviceHas(["a", "a"], ["b", "b"]);
    await store.loadRemoteMessages("c1", true);
    serviceHas(["a", "a"], ["b", "b"], ["c", "c"]);
    // Replaces the time, or the whole data, of b. The answer no longer counts as whole then, so
    // replace-all may not remove the stored b, while the new c still comes in.
    Object.assign(listedItems()[1]!, damage);
    expect(await store.loadRemoteMessages("c1", true)).toBe(true);
    expect(await texts()).toEqual(["a", "b", "c"]);
  });

  test("doesn't bring back a conversation that is deleted meanwhile", async () => {
    const database = await memoryCoreDatabase();
    store = new ChatItemStore(database);
    const conversations = new ConversationRepository(database);
    // The check for a deleted conversation applies only to one that was stored when the load
    // began, so this test needs a real row, which the other loads into c1 do without.
    await conversations.insertConversationEntity(conversations.createNewConversationEntity("b1", false, { id: "c1" }));
    serviceHas(["a", "a"]);
    whileAnswering = () => conversations.deleteConversationEntity("c1");
    await store.loadRemoteMessages("c1", true);
    expect(await rows()).toEqual([]);
  });

  test("that fails leaves everything as it is", async () => {
    await say("a", "a");
    expect(await store.loadRemoteMessages("c1", true)).toBe(false);
    expect(await texts()).toEqual(["a"]);
  });

  // Each row has an item type, the fields that its data adds, and what the stored content must
  // hold at least. In the first, the extension comes from the path, PNG, and not from the .d in
  // the query. Without a usable image or file the item becomes plain text, type 4. So does an
  // unknown type, whose suggestions are still read, the number 3 as an empty string.
  test.each([
    [
      "image",
      { content: "https://x/a/b.PNG?c=.d" },
      { type: 9, message: "", fileInfos: [{ fileName: "b.PNG", fileExt: "PNG" }] },
    ],
    [
      "image_with_text",
      { img_url: "https://x/a.png" },
      { type: 9, message: "text", fileInfos: [{ fileName: "a.png" }] },
    ],
    ["image_with_text", { img_url: "" }, { type: 4, message: "text" }],
    [
      "file_with_text",
      { file_infos: [{ file_name: "f" }] },
      { type: 9, message: "text", fileInfos: [{ fileName: "f" }] },
    ],
    ["file_with_text", {}, { type: 4, message: "text" }],
    ["compare", { compare_payload: [] }, { type: 10, content: { comparePayload: [] } }],
    ["video_summary", { video_summary_info: { highlights: [] } }, { type: 4, isVideoSummary: true, highlights: [] }],
    ["skill_card", { skill_card_info: { skill_type: "mind_map" } }, { type: 4, skillCardType: "mind_map" }],
    ["skill_card", { skill_card_info: { skill_type: "SkillCardType.mindMap" } }, { skillCardType: "mind_map" }],
    ["from_the_future", { suggestions: ["a", { text: "b" }, 3] }, { type: 4, suggestions: ["a", "b", ""] }],
  ])("reads the item type %s %#", async (type, data, content) => {
    serviceHas(["r1", "text", { type, ...data }]);
    await store.loadRemoteMessages("c1");
    expect((await rows())[0]?.content).toMatchObject(content);
  });

  test("takes no error for an answer", async () => {
    serviceHas(["r1", "Refused", { type: "error" }], ["r2", "Hello"]);
    await store.loadRemoteMessages("c1");
    expect((await rows()).map(({ extra }) => extra)).toEqual(['{"code":-233,"msg":"Refused"}', undefined]);
  });

  test("makes a question and an answer of each of the picture bot's tasks", async () => {
    const task = (uid: string, time: string) => ({
      ...{ id: 1, uid, created_at: time, seq: 0, task_type: "", status: "", result_code: 0, failed_reason: "" },
      data: { origin_input: `draw ${uid}`, prompt: "" },
      result: {},
    });
    const items = [task("new", "2024-01-02T00:00:00Z"), task("old", "2024-01-01T00:00:00Z")];
    replies["/artist_bot/list_items"] = { items, total: 2, hast_next: false };
    await store.loadRemoteMessages("conv:artist", true);
    await say("unsent", "draw more", {}, "conv:artist");
    await store.loadRemoteMessages("conv:artist", true);
    const messages = await rows("conv:artist");
    expect(messages.map(({ msgUid, type }) => [msgUid, type])).toEqual([
      ["old-prompt", 4],
      ["old", 5],
      ["new-prompt", 4],
      ["new", 5],
      ["unsent", 4],
    ]);
    // Shortens the array that the reply already holds. Both rows of the old task go, which leaves
    // new-prompt, new and unsent.
    items.pop();
    await store.loadRemoteMessages("conv:artist", true);
    expect(await rows("conv:artist")).toHaveLength(3);
    // With hast_next set the list is only a part, so the absence of new takes nothing away: three
    // rows stay and newest adds two.
    replies["/artist_bot/list_items"] = { items: [task("newest", "2024-01-03T00:00:00Z")], total: 1, hast_next: true };
    await store.loadRemoteMessages("conv:artist", true);
    expect(await rows("conv:artist")).toHaveLength(5);
  });
});

test("a growing reply wakes the conversation's watch only when it is done", async () => {
  await say("q", "question");
  await say("a", "");
  const answers: (readonly MessageEntity[])[] = [];
  store.loadMessagesForConversation("c1", (messages) => answers.push(messages));
  const content = textMessageDataInit({ sender: "bot", message: "grown" });
  expect(await store.saveGrowingReply("a", { content })).toBe(true);
  expect(await store.saveGrowingReply("deleted", { content })).toBe(false);
  expect(await texts()).toEqual(["question", "grown"]);
  expect(answers).toHaveLength(1);
  await store.updateMessageByItemId("a", { content, extra: "{}" });
  // The result isn't used: awaiting this read gives the watch's own one time to arrive before the
  // answers are counted.
  await rows();
  expect(answers).toHaveLength(2);
  expect(answers[1]?.[1]?.content).toEqual(content);
  expect(answers[1]?.[0]).toBe(answers[0]?.[0]); // what hasn't changed needn't be drawn again
});

test("the watch of a conversation adds what comes, and moves what is stored anew", async () => {
  for (const id of ["a", "b", "c"]) await say(id, id);
  const answers: (string | undefined)[][] = [];
  store.loadMessagesForConversation("c1", (messages) => answers.push(messages.map(({ msgUid }) => msgUid)));
  await say("d", "d");
  // Storing b under the same id gives it the highest local number, so it moves from second place
  // to last and abcd becomes acdb. Rewriting all rows in their order then leaves acdb.
  await say("b", "b again");
  await store.batchReplaceAllMessageEntitiesForConversation(await rows(), true);
  await rows();
  expect(answers.map((uids) => uids.join(""))).toEqual(["abc", "abcd", "acdb", "acdb"]);
});

test("no frequent query reads the whole table or sorts", async () => {
  const connection = await memoryConnection(coreSchema);
  const statements: Statement[] = [];
  const execute = (statement: Statement) => {
    statements.push(statement);
    return connection.execute(statement);
  };
  store = new ChatItemStore(new Database<CoreTables>(() => ({ ...connection, execute })));
  await say("a", "a");
  statements.length = 0;
  await rows();
  // Resolves at the watch's first answer, so its full read is recorded before b is stored. The
  // watch goes on and reads once more after that.
  await new Promise((resolve) => store.loadMessagesForConversation("c1", resolve));
  await say("b", "b");
  await store.getMessageCountByTalker("c1");
  await store.getMessageEntityByMsgUid("a");
  await store.saveGrowingReply("a", { extra: "" });
  const plans = await Promise.all(
    statements.map(async (statement) => {
      // Asks the connection directly, so these questions don't end up among the recorded
      // statements. The last column of each row describes the step in words.
      const { rows } = await connection.execute({ ...statement, sql: `explain query plan ${statement.sql}` });
      return rows.map((row) => row.at(-1)).join("; ");
    }),
  );
  const byTalker = "SEARCH message_entities USING INDEX messageEntityTalkerIndex (talker=?)";
  const byUid = "SEARCH message_entities USING INDEX messageEntityIndexesUnique (msg_uid=?)";
  const added = byTalker.replace("talker=?", "talker=? AND rowid>?");
  // In the order of the calls: the newest rows, the watch's full read, the insert, which has no
  // plan, the watch's read of added rows alone, the count, the lookup and the update. A scan or a
  // sorting step would show up as other words.
  expect(plans).toEqual([byTalker, byTalker, "", added, byTalker.replace("INDEX", "COVERING INDEX"), byUid, byUid]);
});
