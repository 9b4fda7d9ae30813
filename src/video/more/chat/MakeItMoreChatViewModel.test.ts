/*
 * Runs the chat's view model on an in-memory database with stored messages, and checks what it
 * makes of them on opening: whether it resumes a step, and which suggestions it offers. Only the
 * requests, the event tracker and the wait between two questions are replaced here, so rows pass
 * through the real stores.
 */
import { expect, test, vi } from "vitest";
import { memoryCoreDatabase } from "../../../data/memoryConnection";
import { ChatItemStore } from "../../../data/stores/ChatItemStore";
import { ConversationRepository } from "../../../data/stores/ConversationRepository";
import { registerFakeServices } from "../../../foundation/fakeServices";
import { replaceService, services } from "../../../foundation/services";
import { MakeItMoreChatViewModel } from "./MakeItMoreChatViewModel";
import { answer, failedAnswer, question } from "./steps";

// This wait never ends, so a resumed step asks once and then stays under way for the rest of the
// test.
vi.mock("../../../data/requests/untilNextQuestion", () => ({ untilNextQuestion: () => new Promise(() => {}) }));

const paths: string[] = [];
const executeRequest = async (_method: string, path: string) => {
  paths.push(path.split("/").at(-1)!);
  // Already in the app's own form, with `statusDetail`, because this fake never calls the
  // request's `convert`.
  return { code: 0, msg: "", data: { status: "running", statusDetail: "" } };
};

/** Opens a conversation in which these steps have been stored. */
async function openChat(steps: readonly ReturnType<typeof question | typeof answer>[]) {
  registerFakeServices();
  const database = await memoryCoreDatabase();
  replaceService("apiClient", () => ({ executeRequest }) as never);
  replaceService("eventTracker", () => ({ reportEvent: () => {} }) as never);
  replaceService("chatItemStore", () => new ChatItemStore(database));
  replaceService("conversationRepository", () => new ConversationRepository(database));
  const { id } = await services.conversationRepository.getNewConversationModel("make_it_more_bot");
  // The index gives each row its own id and a rising time, so the steps keep their order: the
  // first has time 1, the second 2.
  const rows = steps.map((step, index) => ({
    ...step,
    ...{ msgUid: `${index}`, sender: id, receiver: "u1", talker: id, timeStampMs: index + 1 },
  }));
  // The rows must be stored before the view model exists, since its constructor starts to open the
  // conversation at once.
  await services.chatItemStore.batchReplaceAllMessageEntitiesForConversation(rows, false);
  const chat = new MakeItMoreChatViewModel({ conversationId: id });
  await vi.waitFor(() => expect(chat.isReady).toBe(true));
  return { id, chat };
}

test("a step goes on when the history leads back to its own conversation", async () => {
  const { id, chat } = await openChat([answer("task:1")]);
  await vi.waitFor(() => expect(chat.generating).toBe(true));
  await chat.switchConversation(id);
  // A single path proves that the switch returned early. Showing the conversation anew would have
  // cancelled the step and asked again.
  expect([chat.generating, paths]).toEqual([true, ["loop_gen_image_task"]]);
});

test.each([
  ["a picture", answer("task:1", { role: "assistant", content: "", imageUrl: "https://a.test/bull" }), 1],
  ["no picture", failedAnswer({ code: -1, msg: "No bulls" }), 0],
])("an example that brought %s has its next one to offer or not", async (_, reply, count) => {
  const { chat } = await openChat([question("Create a bull", "Create a bull"), reply]);
  expect(chat.suggestions).toHaveLength(count);
});
