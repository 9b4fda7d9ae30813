/*
 * Checks the chat calls from outside: each test starts a service of its own, signs in a TestClient
 * and compares what it reads back with what went in. answerNext scripts the next reply, so it has
 * to come before the chat that it is meant for. Reading a reply to its end with text() makes a
 * test wait until the answer is complete.
 */
import { appendFile, mkdtemp, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterEach, expect, test } from "vitest";
import { localAccounts } from "../account/localAccounts";
import { type RunningService, startService } from "../startService";
import { itemsIn, TestClient, textIn } from "../testClient";

const services: RunningService[] = [];
// splice(0) empties the list while it hands out the services, so the next test doesn't close them
// again. The restart test closes its first service itself, so close has to bear a second call.
afterEach(() => Promise.all(services.splice(0).map((service) => service.close())));

async function start(stateFile?: string): Promise<RunningService> {
  const service = await startService({ port: 0, stateFile });
  services.push(service);
  return service;
}

const opening = {
  data: { type: "text", content: "" },
  item_id: "item:opening",
  item_type: "reply",
  parent_item_id: "_root_",
};

test("a conversation is a tree under the ids that were sent, for every device of its user", async () => {
  const service = await start();
  const client = await new TestClient(service).signIn();
  const question = {
    data: { type: "text", content: "Why is the sky blue?" },
    item_id: "item:question-1",
    item_type: "question",
    parent_item_id: "item:opening",
  };
  service.control.answerNext({ pace: Infinity });
  const answer = await (await client.chat("", 1, { items: [opening, question] })).text();
  expect(textIn(answer)).toContain("sky blue");
  expect(itemsIn(answer).at(-1)).toMatchObject({ text: "", finished: true });

  // Answering again sends the old reply under its id, with less in it than the service knows.
  service.control.answerNext({ text: "Because of the air.", pace: Infinity });
  // The service already holds item:reply-1 with its full text. The empty one sent here must not
  // overwrite it, so the list below still has the first answer under that id, and the new one as
  // item:reply-2.
  const replaced = { ...question, data: { type: "text", content: "" }, item_id: "item:reply-1", item_type: "reply" };
  await (
    await client.chat("", 2, { items: [replaced], pre_parent_item_id: "item:question-1", trigger_by: "answer_again" })
  ).text();

  const otherDevice = await new TestClient(service).signIn();
  const items = await otherDevice.items();
  expect(items.map((item: typeof opening) => [item.item_id, item.parent_item_id, item.data.content])).toEqual([
    ["item:opening", "_root_", ""],
    ["item:question-1", "item:opening", "Why is the sky blue?"],
    ["item:reply-1", "item:question-1", textIn(answer)],
    ["item:reply-2", "item:question-1", "Because of the air."],
  ]);
  const times = items.map((item: { created_at: string }) => item.created_at);
  // Dropping duplicates and sorting leaves the list unchanged only if no two times are equal and
  // they already ascend. ISO times sort as text in the order of time.
  expect([...new Set(times)].sort()).toEqual(times);

  const stranger = await new TestClient(service).signIn(localAccounts[1]);
  // The id is the same, but conversations are stored under the user's uid and the id together, so
  // this user has none to find.
  const request = { conversation_id: "conv:1", limit: 9999, offset: 0 };
  expect(await stranger.ask("/custom_bot/get_chat_item_list", request)).toMatchObject({ code: 404 });
});

test("a reply stops when its reader leaves, and keeps what was sent", async () => {
  const service = await start();
  const client = await new TestClient(service).signIn();
  // The pause leaves time to go away when two parts have arrived and the third isn't out yet.
  const parts = [{ text: "One" }, { text: ", two" }, { pause: 1000 }, { text: ", three" }];
  service.control.answerNext({ parts, pace: 50 });
  const leaving = new AbortController();
  const response = await client.chat("Count, please", 1, {}, leaving.signal);
  let received = "";
  for await (const chunk of response.body!.pipeThrough(new TextDecoderStream())) {
    received += chunk;
    if (itemsIn(received).length === 2) break;
  }
  leaving.abort();

  const seen = service.control.requests.at(-1)!;
  // The service notices the broken connection a little later than the client breaks it, so the
  // stored text is read only after that.
  await expect.poll(() => seen.clientLeftAt, { interval: 5 }).toBeDefined();
  expect((await client.items()).at(-1).data.content).toBe("One, two");
});

test("steps, sources, further messages and errors are kept as a device reads them", async () => {
  const service = await start();
  const client = await new TestClient(service).signIn();
  const step = { uid: "1", type: "web_search", text: "Searching" };
  const source = { key: "1", source_type: "web_search", data: { text: "[a](https://example.com)b" } };
  const parts = [
    { text: "one", agent_status: step, partial_start: true },
    { text: "two", sources: [source], partial_start: true },
    { text: "", error: { code: 1, msg: "Too busy" } },
  ];
  service.control.answerNext({ parts, pace: Infinity });
  expect(itemsIn(await (await client.chat("Hello")).text())).toEqual(parts);
  // The slice skips the question. Each further part becomes an item under the one before it, with
  // its number appended to the first id. The error gets an item of its own, and a single
  // agent_status is kept in a list.
  expect((await client.items()).slice(1)).toMatchObject([
    { item_id: "item:reply-1", data: { type: "text", content: "one", agent_status: [step] } },
    { item_id: "item:reply-1-1", parent_item_id: "item:reply-1", data: { content: "two", sources: [source] } },
    { item_id: "item:reply-1-2", parent_item_id: "item:reply-1-1", data: { type: "error", content: "Too busy" } },
  ]);
});

test("conversations are listed by their last message, found, renamed and deleted", async () => {
  const service = await start();
  const client = await new TestClient(service).signIn();
  // conv:1 comes twice, so it was made first but has the latest message. The order expected below
  // tells the two apart.
  for (const id of ["conv:1", "conv:2", "conv:3", "conv:1"]) {
    service.control.answerNext({ text: `An answer in ${id}`, pace: Infinity });
    await (await client.chat("How do I bake bread?", 1, { conversation_id: id })).text();
    service.control.answerNext({ text: `Another answer in ${id}`, pace: Infinity });
    await (await client.chat("And rolls?", id === "conv:1" ? Date.now() : 2, { conversation_id: id })).text();
  }
  const list = async (filter: object, path = "/custom_bot/get_conversation_list") => {
    const { data } = await client.ask(path, { limit: 2, offset: 0, ...filter });
    return [data.items_list.map((item: { conversation_id: string }) => item.conversation_id), data.total];
  };
  expect(await list({})).toEqual([["conv:1", "conv:3"], 3]);
  expect(await list({ offset: 2 })).toEqual([["conv:2"], 3]);

  const titleRequest = { task_uid: "task:2", task_type: "gen_title", language: "auto", locale: "en" };
  const title = await (
    await client.post("/generate/gen", { ...titleRequest, data: { conversation_id: "conv:2" } })
  ).text();
  expect(textIn(title)).toBe("Bake bread");
  // The same question about baking was asked in all three, yet only conv:2 has been given a title,
  // so this keyword is held against titles.
  expect(await list({ keyword: "bake" })).toEqual([["conv:2"], 1]);

  await client.ask("/task/update_conversation", { conversation_id: "conv:3", title: "Rolls" });
  await client.ask("/task/collect_conversation", { conversation_id: "conv:3", action: true });
  expect(await list({ is_favorite: 1 })).toEqual([["conv:3"], 1]);
  await client.ask("/task/del_conversation", { conversation_id: "conv:3" });
  expect(await list({})).toEqual([["conv:1", "conv:2"], 2]);

  // The later answer in conv:2 begins with “Another”, so only the first one has these words. The
  // search has to look further back than the last message.
  const inFirstAnswer = { keyword: "An answer in conv:2" };
  expect(await list(inFirstAnswer, "/custom_bot/search_conversation_v2")).toEqual([["conv:2"], 1]);
  await client.ask("/task/collect_conversation", { conversation_id: "conv:1", action: true });
  await client.ask("/task/clear_conversation_list", { bot_uid: "tessor", delete_policy: "exclude_favorite" });
  expect(await list({})).toEqual([["conv:1"], 1]);
});

test("a restart finds everything again, also after a crash in the middle of a write", async () => {
  const folder = await mkdtemp(join(tmpdir(), "tessor-service-"));
  const stateFile = join(folder, "state");
  const first = await start(stateFile);
  const client = await new TestClient(first).signIn();
  first.control.answerNext({ text: "Kept", pace: Infinity });
  await (await client.chat("Remember this")).text();
  first.control.answerNext({ pace: Infinity });
  // An incognito conversation must not outlast the restart: the total below is 1, though there
  // were two chats.
  await (await client.chat("Not this", 1, { conversation_id: "conv:2", is_incognito: true })).text();
  const items = await client.items();
  await first.close();
  // An unfinished line, as a crash during a write leaves it. The next start has to pass over it
  // and keep what came before.
  await appendFile(stateFile, '["items","half a li');

  const second = new TestClient(await start(stateFile));
  // The old cookie has to work with the new service, so this checks that sessions are kept too.
  second.cookie = client.cookie;
  expect(await second.items()).toEqual(items);
  expect((await second.ask("/custom_bot/get_conversation_list", { limit: 9, offset: 0 })).data.total).toBe(1);
  await rm(folder, { recursive: true });
});
