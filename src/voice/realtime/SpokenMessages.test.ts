/*
 * Checks that spoken turns become one chain of stored rows in the order of the talk. The stores
 * run on a database in memory that is new for each test, so the tests read back what was really
 * written, while a mock of the sync keeps what `handOver` passes to it. The services must be in
 * place before a test starts, because a `SpokenMessages` takes its sync service while it's
 * constructed.
 */
import { beforeEach, expect, test, vi } from "vitest";
import type { ConversationSync } from "../../chat/ConversationSync";
import type {} from "../../chat/register";
import { memoryCoreDatabase } from "../../data/memoryConnection";
import type { MessageData } from "../../data/records/MessageContent";
import type {} from "../../data/register";
import { ChatItemStore } from "../../data/stores/ChatItemStore";
import { ConversationRepository } from "../../data/stores/ConversationRepository";
import { registerFakeServices } from "../../foundation/fakeServices";
import { replaceService, services } from "../../foundation/services";
import { SpokenMessages } from "./SpokenMessages";

vi.mock("../../chat/replies/streamTitle", () => ({ streamTitle: async function* () {} }));

const synced = vi.fn(async (_conversation: unknown, _messages: readonly MessageData[]) => true);

beforeEach(async () => {
  registerFakeServices();
  const storage = await memoryCoreDatabase();
  replaceService("chatItemStore", () => new ChatItemStore(storage));
  replaceService("conversationRepository", () => new ConversationRepository(storage));
  replaceService("temporaryChat", () => ({ isOn: false, subscribe: () => () => {} }) as never);
  replaceService("conversationSync", () => ({ sync: synced, settled: async () => {} }) as unknown as ConversationSync);
});

const newConversation = () => services.conversationRepository.createNewConversationEntity("tessor", false);
const wordsOf = (messages: readonly MessageData[]) => messages.map(({ co }) => co?.data?.content);

/** Returns the words in the order of their rows, and checks that each row hangs under the one before. */
async function storedWords(conversationId: string, above: string | undefined): Promise<unknown[]> {
  const rows = await services.chatItemStore.getNewestMessages(conversationId, 100);
  const messages = rows.map(({ content }) => content as MessageData);
  // Each row's parent is the id before it: ids a and b give [above, a, b], and the cut to two rows
  // leaves [above, a].
  const parents = [above, ...messages.map(({ co }) => co?.itemId)].slice(0, messages.length);
  expect(messages.map(({ co }) => co?.parentItemId)).toEqual(parents);
  return wordsOf(messages);
}

test("words stand in the order of the talk, however late they come, and a cough leaves nothing", async () => {
  const conversation = newConversation();
  const talk = new SpokenMessages(conversation, "item:typed");
  talk.add("question", true, "");
  talk.add("answer", false, "");
  for (const piece of ["Hel", "lo", " there"]) talk.grow("answer", piece);
  talk.finish("answer", "Hello there.");
  expect(await storedWords(conversation.id, "item:typed")).toEqual(["Hello there."]);
  // The question was added first but had no words, so the answer hung under `item:typed`. Now the
  // question takes that place, and the answer is written again with `item:question` as its parent.
  talk.finish("question", " Hi ");
  talk.add("cough", true, "");
  talk.finish("cough", " ");
  talk.add("cut off", false, "");
  for (const piece of [" Once", " upon", " a"]) talk.grow("cut off", piece);
  talk.add("unanswered", true, "");
  talk.finish("unanswered", "Stop!");
  // The turn is already finished, so `finish` finds no open item and ignores these words.
  talk.finish("unanswered", "Too late");
  await talk.handOver();
  expect(await storedWords(conversation.id, "item:typed")).toEqual(["Hi", "Hello there.", "Once upon a", "Stop!"]);
  // The talk is handed over up to its last answer, so "Stop!" is only stored.
  expect(wordsOf(synced.mock.lastCall![1])).toEqual(["Hi", "Hello there.", "Once upon a"]);
});

test("a new conversation hangs under an opening message, or the assistant's first words would count as one", async () => {
  const conversation = newConversation();
  const talk = new SpokenMessages(conversation, undefined);
  talk.add("first", false, "Good morning.");
  talk.save();
  // Finds the same words under the same parent, so neither row is written again.
  talk.save();
  expect(await storedWords(conversation.id, "_root_")).toEqual(["", "Good morning."]);
});

test("an answer is stored while it grows, since a page that is left can't do it any more", async () => {
  const conversation = newConversation();
  const talk = new SpokenMessages(conversation, "item:typed");
  talk.add("answer", false, "");
  for (const piece of ["Once", " upon"]) talk.grow("answer", piece);
  // Nothing calls `finish` or `save` here. The first piece starts a timer of 500 ms, the second
  // joins the wait, and `waitFor` repeats the check until the row is there.
  await vi.waitFor(async () => expect(await storedWords(conversation.id, "item:typed")).toEqual(["Once upon"]));
});
