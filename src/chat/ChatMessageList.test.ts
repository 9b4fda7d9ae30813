import { expect, test } from "vitest";
import { memoryCoreDatabase } from "../data/memoryConnection";
import { ChatItemStore } from "../data/stores/ChatItemStore";
import { registerFakeServices } from "../foundation/fakeServices";
import { replaceService, services } from "../foundation/services";
import { ChatMessageList } from "./ChatMessageList";
import { newMessage } from "./newMessage";

test("the newest branch shows at once, also where it begins before the messages that are read first", async () => {
  registerFakeServices();
  const database = await memoryCoreDatabase();
  replaceService("chatItemStore", () => new ChatItemStore(database));
  const add = async (itemId: string, parentItemId: string) => {
    const itemType = itemId.startsWith("q") ? "question" : "reply";
    const content = newMessage({ itemId, parentItemId, itemType, data: { type: "text", content: itemId } });
    const row = {
      sender: "u1",
      receiver: "c",
      talker: "c",
      type: content.type,
      timeStampMs: 1,
      msgUid: itemId,
      content,
    };
    await services.chatItemStore.batchReplaceAllMessageEntitiesForConversation([row], false);
  };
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
