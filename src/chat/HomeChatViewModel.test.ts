import { beforeEach, expect, test, vi } from "vitest";
import { memoryStorageManager } from "../data/memoryConnection";
import type {} from "../data/register";
import { ConversationRepository } from "../data/stores/ConversationRepository";
import type { ConversationEntity } from "../data/tables/coreTables";
import { type FakeAccountSession, registerFakeServices } from "../foundation/fakeServices";
import { registerService, services } from "../foundation/services";
import { HomeChatViewModel } from "./HomeChatViewModel";

vi.mock("../ui/pages/pages", () => ({ pages: {} }));

/** The service knows 40 conversations. */
const executeRequest = vi.fn(async (_method: string, _path: string, { convert, parameters }) => {
  const { limit, offset } = parameters;
  const all = Array.from({ length: 40 }, (_, index) => ({ conversation_id: `c${index}` }));
  return { code: 0, msg: "", data: convert({ data: { items_list: all.slice(offset, offset + limit) } }) };
});

let account: FakeAccountSession;
beforeEach(async () => {
  account = registerFakeServices();
  const storage = await memoryStorageManager();
  registerService("conversationRepository", () => new ConversationRepository(storage));
  registerService("apiClient", () => ({ executeRequest }) as never);
});

const countStored = async () => {
  const { conversationRepository } = services;
  const rows = await new Promise<readonly ConversationEntity[]>((resolve) =>
    conversationRepository.watchConversationList(resolve),
  );
  return rows.length;
};

test("the service's conversations come page by page", async () => {
  const home = new HomeChatViewModel();
  expect(home.paging.footer).toBe("noMore");
  await home.refreshAllConversations();
  expect(await countStored()).toBe(15);
  while (home.paging.footer !== "noMore") await home.loadMoreConversations();
  expect(await countStored()).toBe(40);
  expect(executeRequest).toHaveBeenCalledTimes(4);
});

test("a list that comes after another sign-in is dropped", async () => {
  const refreshed = new HomeChatViewModel().refreshAllConversations();
  account.activeUserUid = "u2";
  await refreshed;
  expect(await countStored()).toBe(0);
});
