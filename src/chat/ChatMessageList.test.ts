import { beforeEach, expect, test, vi } from "vitest";
import { memoryCoreDatabase } from "../data/memoryConnection";
import type { MessageData } from "../data/records/MessageContent";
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

/** What comes from the service has a number. */
async function add(itemId: string, parentItemId: string, id = -1): Promise<void> {
  const itemType = itemId.startsWith("q") ? "question" : "reply";
  const made = newMessage({ itemId, parentItemId, itemType, data: { type: "text", content: itemId } });
  const content = { ...made, co: { ...made.co, id } } as MessageData;
  const row = { sender: "u1", receiver: "c", talker: "c", type: made.type, timeStampMs: 1, msgUid: itemId, content };
  await services.chatItemStore.batchReplaceAllMessageEntitiesForConversation([row], false);
  await services.chatItemStore.watchesAnswered();
}

test("the newest branch shows at once, also where it begins before the messages that are read first", async () => {
  await add("opening", "_root_");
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
  expect(shown).toEqual([
    ["a1 again", "q2 again"],
    ["q1", "a1 again", "q2 again"],
  ]);
});

test("a chat opens where any device went on last, then another device's branch takes nobody from theirs", async () => {
  await add("q1", "_root_");
  await add("a1", "q1");
  const list = new ChatMessageList("c");
  await list.load();
  await add("a1 again, elsewhere", "q1", 1);
  expect(list.shownIds).toEqual(["q1", "a1 again, elsewhere"]);

  vi.spyOn(performance, "now").mockReturnValue(performance.now() + 60_000);
  await add("q2", "a1 again, elsewhere");
  await add("q2 elsewhere", "a1 again, elsewhere", 2);
  expect(list.shownIds).toEqual(["q1", "a1 again, elsewhere", "q2"]);
  expect(list.row("q2").versions).toEqual({ index: 0, count: 2 });
  await add("a2, from elsewhere", "q2", 3);
  expect(list.shownIds.at(-1)).toBe("a2, from elsewhere");
  await add("q2 edited", "a1 again, elsewhere");
  expect(list.shownIds.at(-1)).toBe("q2 edited");
});
