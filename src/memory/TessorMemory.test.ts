/*
 * Runs TessorMemory with its texts, items and suggestions against a fake `apiClient`, so that
 * requests go through their real definitions but reach no service. The tests fill `replies`, act
 * on the memory, and check its state or the parameters that `sent` finds among the recorded calls.
 * Answers held back with `lateReply` let a test choose whether a request ends before or after
 * something the user does. Time is faked too, so a pause in writing passes when a test advances
 * the clock.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { registerFakeServices } from "../foundation/fakeServices";
import { ApiCodeException } from "../foundation/requests/ApiClient";
import { replaceService } from "../foundation/services";
import { readSetting } from "../foundation/storage/readSetting";
import { TessorMemory } from "./TessorMemory";

vi.mock("../ui/overlay/showToast", () => ({ showToast: vi.fn() }));

type Reply = object | undefined;
const refusal = new ApiCodeException(404, "Gone");
/** What the service answers to the calls whose path has this in it. Nothing is a failure. */
let replies: Record<string, Reply | Promise<Reply> | ((parameters: never) => Reply | Promise<Reply>)>;
const executeRequest = vi.fn(async (_method: string, path: string, { parameters, convert }) => {
  // The first key that the path contains wins, so a short key can fit several calls:
  // `update_memory` matches the request for the two texts and also the one for a single item.
  const found = Object.entries(replies).find(([name]) => path.includes(name))?.[1];
  // A function gets the sent parameters, which lets an answer depend on the offset. A promise
  // keeps the request open until the test resolves it.
  const data = await (typeof found === "function" ? found(parameters as never) : found);
  // An empty object is truthy and passes as a success without fields. A path without a key ends
  // here, with code -1.
  if (!data) return { code: -1, msg: "None", error: new Error("no answer") };
  if (data instanceof ApiCodeException) return { code: data.code, msg: data.msg, error: data };
  // `convert` belongs to the request's definition, which is why the replies use raw names such as
  // `item_list`.
  return { code: 0, msg: "", data: convert({ data }) };
});
const sent = (name: string) =>
  executeRequest.mock.calls.filter(([, path]) => path.includes(name)).map(([, , { parameters }]) => parameters);

const item = (id: number) => ({ id, content: `Item ${id}`, updated_time: "2025-01-01T00:00:00.000Z" });
/**
 * Without ids the list is empty, but the instruction is still "Old".
 */
const items = (...ids: number[]) => ({ item_list: ids.map(item), instruction: "Old" });

beforeEach(() => {
  registerFakeServices();
  replaceService("apiClient", () => ({ executeRequest }) as never);
  // The mock is shared by the tests. Clearing it drops the recorded calls and keeps the
  // implementation.
  executeRequest.mockClear();
  // There is no key for saving a text, so that fails until a test adds one.
  replies = { get_memory_v2: items(1, 2, 3), get_memory_suggestions: {} };
  vi.useFakeTimers();
  // Vitest calls the returned function after the test, which brings the real timers back.
  return () => vi.useRealTimers();
});

function lateReply() {
  let resolve: (reply: Reply) => void = () => {};
  const promise = new Promise<Reply>((resolveReply) => {
    // A promise runs its executor at once, so `resolve` is already the real one when it is
    // returned below.
    resolve = resolveReply;
  });
  return { promise, resolve };
}

test("a text is saved as its writer pauses, one save after the other, and no older answer replaces it", async () => {
  const memory = new TessorMemory();
  const { instruction } = memory;
  await memory.load();
  const [older, first] = [lateReply(), lateReply()];
  replies = { ...replies, get_memory_v2: older.promise, update_memory: first.promise };
  // This load is asked for before anything is written, so its "Old" must not win later.
  const loading = memory.load();
  for (const text of ["N", "Ne", "New"]) instruction.write(text);
  await vi.advanceTimersByTimeAsync(600);
  instruction.write("Newest");
  await vi.advanceTimersByTimeAsync(600);
  // "Newest" has had its pause as well, but it waits because the save of "New" is still open.
  expect(sent("update_memory")).toEqual([{ instruction: "New" }]);
  first.resolve({});
  // Advancing by nothing still lets the waiting promises run, and with them the second save.
  await vi.advanceTimersByTimeAsync(0);
  older.resolve(items());
  await loading;
  expect(sent("update_memory").at(-1)).toEqual({ instruction: "Newest" });
  expect([instruction.text, instruction.saved, instruction.draft]).toEqual(["Newest", "Newest", undefined]);
});

test("what couldn't be saved is there at the next start, and is saved then", async () => {
  const memory = new TessorMemory();
  await memory.load();
  memory.response.write("Short answers");
  // The save is tried and fails here, so the text stays behind as a draft and no time is stored
  // for it.
  await vi.advanceTimersByTimeAsync(600);
  expect(readSetting("updateTessorResponseTime")).toBeUndefined();
  memory.dispose();

  replies.update_memory = {};
  const next = new TessorMemory();
  expect(next.response.text).toBeUndefined();
  // The draft makes the constructor load, and the save follows without another pause in writing.
  await vi.advanceTimersByTimeAsync(0);
  expect([next.response.saved, readSetting("memoryResponseDraft")]).toEqual(["Short answers", undefined]);
});

test("a deleted memory goes at once, stays away from older answers, and comes back if it is refused", async () => {
  const memory = new TessorMemory();
  await memory.load();
  const ids = () => memory.items.all!.map(({ id }) => id);
  const [refused, older] = [lateReply(), lateReply()];
  replies.delete_memory_item = refused.promise;
  const removing = memory.items.remove(memory.items.all![0]!);
  // Checked before the service has answered: the item is gone as soon as `remove` is called.
  expect(ids()).toEqual([2, 3]);
  refused.resolve(undefined);
  await removing;
  expect(ids()).toEqual([1, 2, 3]);

  replies = { ...replies, delete_memory_item: {}, get_memory_v2: older.promise };
  const loading = memory.load();
  // The load above was asked for before this deletion, so its answer still contains item 1.
  await memory.items.remove(memory.items.all![0]!);
  older.resolve(items(1, 2, 3));
  await loading;
  expect(ids()).toEqual([2, 3]);
});

test("what another device has deleted goes from the list once it is touched, and new words for it aren't lost", async () => {
  const memory = new TessorMemory();
  await memory.load();
  const [first, second] = memory.items.all!;
  replies = { ...replies, get_memory_v2: items(2, 3), delete_memory_item: refusal, update_memory_item: refusal };
  await memory.items.remove(first!);
  expect(memory.items.all!.map(({ id }) => id)).toEqual([2, 3]);

  replies = { ...replies, get_memory_v2: items(3), add_memory_item: {} };
  // The refused update doesn't add anything by itself. It returns false, and the second call with
  // the same words saves them as a new item.
  expect(await memory.items.save("New words", second)).toBe(false);
  expect(await memory.items.save("New words", second)).toBe(true);
  expect(sent("add_memory_item")).toEqual([{ content: "New words" }]);
});

test("what the user has written in the place of a suggestion is remembered, also if another device has decided on that", async () => {
  replies.get_memory_suggestions = { suggestions: [1, 2].map((id) => ({ id, action: "add", new_content: "x" })) };
  const { suggestions } = new TessorMemory();
  await suggestions.refresh();
  const [first, second] = suggestions.rows!;
  replies = { ...replies, get_memory_suggestions: {}, accept_memory_suggestion: refusal, add_memory_item: {} };
  await suggestions.accept(suggestions.rewrite(first!, "My own words"));
  // This one has the service's own words, so its refusal must not add "x" to what is remembered.
  await suggestions.accept(second!);
  expect(sent("add_memory_item")).toEqual([{ content: "My own words" }]);
});

test("a suggestion on a further page isn't taken for decided when the service refuses it for a moment", async () => {
  const pending = Array.from({ length: 25 }, (_, index) => ({ id: index + 1, action: "add", new_content: "x" }));
  // Offset 0 gives ids 1 to 20 and offset 20 gives 21 to 25. The last row is therefore not on the
  // first page, and its absence there proves nothing.
  replies.get_memory_suggestions = ({ offset }: { offset: number }) => ({
    suggestions: pending.slice(offset, offset + 20),
  });
  const { suggestions } = new TessorMemory();
  await suggestions.refresh();
  await suggestions.loadMore();
  replies = { ...replies, accept_memory_suggestion: new ApiCodeException(30001, "Too many"), add_memory_item: {} };
  await suggestions.accept(suggestions.rewrite(suggestions.rows!.at(-1)!, "My own words"));
  expect(sent("add_memory_item")).toEqual([]);
});

test("of 45 suggestions each is listed once, and each is decided once", async () => {
  let pending = Array.from({ length: 45 }, (_, index) => ({ id: index + 1, action: "add", new_content: "x" }));
  replies.get_memory_suggestions = ({ limit, offset }: { limit: number; offset: number }) => ({
    suggestions: pending.slice(offset, offset + limit),
    total: pending.length,
  });
  replies.reject_memory_suggestion = ({ suggestion_id }: { suggestion_id: number }) => {
    // Later rows move up by one. Once 10 is gone, offset 20 begins with id 22, and 21 would be
    // missed if the paging kept counting from the old list.
    pending = pending.filter(({ id }) => id !== suggestion_id);
    return {};
  };
  const { suggestions } = new TessorMemory();
  await suggestions.refresh();
  const loading = suggestions.loadMore();
  const tenth = suggestions.rows![9]!;
  // The same row is rejected twice while a page is loading, and the service may hear of it just
  // once.
  await Promise.all([suggestions.reject(tenth), suggestions.reject(tenth), loading]);
  await vi.waitFor(() => expect(suggestions.rows!.length).toBeGreaterThan(30));
  while (suggestions.paging.footer !== "noMore") await suggestions.loadMore();
  expect(sent("reject_memory_suggestion")).toHaveLength(1);
  expect(suggestions.rows!.map(({ id }) => id)).toEqual(pending.map(({ id }) => id));
  expect([suggestions.total, suggestions.rows!.length]).toEqual([44, 44]);
});

test.each([
  ["doesn't tell how many there are", {}],
  ["tells that only with the first page", { total: 45 }],
])("all suggestions are listed, also where the service %s", async (_, firstTold) => {
  const pending = Array.from({ length: 45 }, (_, index) => ({ id: index + 1 }));
  // The pages hold 20, 20 and 5 rows. Past the first one the spread adds nothing, so `total` is
  // absent there.
  replies.get_memory_suggestions = ({ offset }: { offset: number }) => ({
    suggestions: pending.slice(offset, offset + 20),
    ...(offset === 0 && firstTold),
  });
  const { suggestions } = new TessorMemory();
  await suggestions.refresh();
  // Two turns are enough to reach 45. The other two show that nothing is added after the end.
  for (let turn = 0; turn < 4; turn++) await suggestions.loadMore();
  expect([suggestions.rows!.length, suggestions.paging.footer]).toEqual([45, "noMore"]);
});

test("all suggestions are rejected, also while the service is still being told of one", async () => {
  replies.get_memory_suggestions = { suggestions: [1, 2].map((id) => ({ id, action: "add" })), total: 2 };
  const first = lateReply();
  replies.reject_memory_suggestion = first.promise;
  replies.reject_all = {};
  const { suggestions } = new TessorMemory();
  await suggestions.refresh();
  const rejecting = suggestions.reject(suggestions.rows![0]!);
  replies.get_memory_suggestions = {};
  expect(await suggestions.rejectAll()).toBe(true);
  // The single rejection ends after the list has been emptied, and must not take the total below
  // 0.
  first.resolve({});
  await rejecting;
  expect([suggestions.rows, suggestions.total]).toEqual([[], 0]);
});

test("a suggestion that is decided in its chat doesn't make the list seem empty before it is there", async () => {
  // The list itself has no answer here, so `rows` must stay undefined, which means unknown, and
  // not become an empty list.
  replies = { reject_memory_suggestion: {} };
  const { suggestions } = new TessorMemory();
  await suggestions.reject({ id: 1, action: "add" });
  expect(suggestions.rows).toBeUndefined();
});
