import { expect, test, vi } from "vitest";
import { memoryCoreDatabase } from "../../../data/memoryConnection";
import { ChatItemStore } from "../../../data/stores/ChatItemStore";
import { ConversationRepository } from "../../../data/stores/ConversationRepository";
import { registerFakeServices } from "../../../foundation/fakeServices";
import { replaceService, services } from "../../../foundation/services";
import { MakeItMoreChatViewModel } from "./MakeItMoreChatViewModel";
import { answer } from "./steps";

vi.mock("../../../data/requests/untilNextQuestion", () => ({ untilNextQuestion: () => new Promise(() => {}) }));

test("a step goes on when the history leads back to its own conversation", async () => {
  registerFakeServices();
  const database = await memoryCoreDatabase();
  const paths: string[] = [];
  const executeRequest = async (_method: string, path: string) => {
    paths.push(path.split("/").at(-1)!);
    return { code: 0, msg: "", data: { status: "running", statusDetail: "" } };
  };
  replaceService("apiClient", () => ({ executeRequest }) as never);
  replaceService("eventTracker", () => ({ reportEvent: () => {} }) as never);
  replaceService("chatItemStore", () => new ChatItemStore(database));
  replaceService("conversationRepository", () => new ConversationRepository(database));
  const { id } = await services.conversationRepository.getNewConversationModel("make_it_more_bot");
  const row = { ...answer("task:1"), msgUid: "a", sender: id, receiver: "u1", talker: id, timeStampMs: 1 };
  await services.chatItemStore.batchReplaceAllMessageEntitiesForConversation([row], false);

  const chat = new MakeItMoreChatViewModel({ conversationId: id });
  await vi.waitFor(() => expect(chat.generating).toBe(true));
  await chat.switchConversation(id);
  expect([chat.generating, paths]).toEqual([true, ["loop_gen_image_task"]]);
});
