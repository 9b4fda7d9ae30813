/*
 * Checks which branch of a conversation ChatMessageList shows, using a real ChatItemStore on a
 * database in memory. Messages form a tree by their parents' ids, and a second answer to a
 * question begins another branch.
 */
import { beforeEach, expect, test } from "vitest";
import { memoryCoreDatabase } from "../data/memoryConnection";
import { ChatItemStore } from "../data/stores/ChatItemStore";
import { registerFakeServices } from "../foundation/fakeServices";
import { replaceService, services } from "../foundation/services";
import { ChatMessageList } from "./ChatMessageList";
import { newMessage } from "./newMessage";

beforeEach(async () => {
  registerFakeServices();
  const database = await memoryCoreDatabase();
  replaceService("chatItemStore", () => new ChatItemStore(database));
});

/**
 * An id that starts with "q" makes a question, any other a reply. All rows bear the same time, so
 * time can't tell which is newest. Waiting for the watches lets a list take in the change before
 * the test goes on.
 */
async function add(itemId: string, parentItemId: string): Promise<void> {
  const itemType = itemId.startsWith("q") ? "question" : "reply";
  const content = newMessage({ itemId, parentItemId, itemType, data: { type: "text", content: itemId } });
  const row = { sender: "u1", receiver: "c", talker: "c", type: content.type, timeStampMs: 1, msgUid: itemId, content };
  await services.chatItemStore.batchReplaceAllMessageEntitiesForConversation([row], false);
  await services.chatItemStore.watchesAnswered();
}

test("the newest branch shows at once, also where it begins before the messages that are read first", async () => {
  await add("opening", "_root_");
  // Thirty messages lie between the first question and its second answer, so the first read
  // doesn't reach back to "q1".
  for (let turn = 1; turn <= 15; turn++) {
    await add(`q${turn}`, turn > 1 ? `a${turn - 1}` : "opening");
    await add(`a${turn}`, `q${turn}`);
  }
  // The first answer again, and how the conversation goes on from there.
  await add("a1 again", "q1");
  await add("q2 again", "a1 again");

  const list = new ChatMessageList("c");
  const shown: (readonly string[])[] = [];
  list.subscribe(() => shown.push(list.shownIds));
  await list.load();
  // The list tells its listeners twice: first the end of the branch, then the same with the
  // earlier question in front.
  expect(shown).toEqual([
    ["a1 again", "q2 again"],
    ["q1", "a1 again", "q2 again"],
  ]);
});

test("a new message leads to its branch, wherever it was said, and a change of an older one leads nowhere", async () => {
  await add("q1", "_root_");
  await add("a1", "q1");
  const list = new ChatMessageList("c");
  await list.load();
  await add("a1 again, elsewhere", "q1");
  expect(list.shownIds).toEqual(["q1", "a1 again, elsewhere"]);
  list.showBranchOf("a1");
  // Only the time of an older message changes, so the branch chosen just before must stay.
  await services.chatItemStore.updateMessageByItemId("q1", { timeStampMs: 2 });
  await services.chatItemStore.watchesAnswered();
  expect(list.shownIds).toEqual(["q1", "a1"]);
  await add("q2 elsewhere", "a1 again, elsewhere");
  expect(list.shownIds).toEqual(["q1", "a1 again, elsewhere", "q2 elsewhere"]);
});
