/*
 * Runs `HistoryList` against a pretended service that `executeRequest` plays. What it has and how
 * it answers lies in the variables below, which `beforeEach` sets back; a test changes them
 * between two calls, as if runs came or went elsewhere. The tests then compare the numbers of the
 * runs shown, and the state of the list and its paging.
 */
import { beforeEach, expect, test } from "vitest";
import { currentAccount } from "../../foundation/account";
import { registerFakeServices } from "../../foundation/fakeServices";
import { RequestError } from "../../foundation/requests/RequestError";
import { replaceService, services } from "../../foundation/services";
import { ImageGenerationTaskManager } from "../engine/ImageGenerationTaskManager";
import { HistoryList } from "./HistoryList";

const start = Date.parse("2026-03-01T12:00:00Z");
/** What the service has, by numbers that grow: the newest one first. */
let kept: number[];
/** How many runs it gives at once, at the most. */
let pageLength: number;
/** It tells the newest ones whatever it is asked for. */
let ignoresOffset: boolean;
/** One that can't be read. */
let broken: number | undefined;
let answers: "all" | "none" | "no deletion";

/**
 * A greater number is a second younger, so the order by `createdAt` is also the order by number.
 */
const wire = (id: number) => ({
  ...{ id: String(id), user_id: 1, category: "image", task_type: "text_to_image", updated_at: "", result_code: 0 },
  ...{ created_at: new Date(start + id * 1000).toISOString(), result: { cdn_url: `https://cdn.example/${id}.jpg` } },
  create_info: { seed: id % 10 ? String(id) : id }, // another client may write a number where a text belongs
  ...(id === broken && { user_id: "?" }),
});

interface Call {
  readonly parameters: { readonly offset: number; readonly limit: number; readonly image_tools_id?: string };
  convert(reply: object): unknown;
}

/**
 * A refusal returns without calling `convert`. A good reply goes through the caller's own
 * `convert`, so a run that can't be read is met where the replies are read.
 */
async function executeRequest(_method: string, path: string, { parameters, convert }: Call) {
  const isDeletion = path.endsWith("delete_item");
  if (answers === "none" || (answers === "no deletion" && isDeletion)) {
    return { code: 500, msg: "", error: new RequestError("badResponse", "", { status: 500 }) };
  }
  const { limit, image_tools_id: deleted } = parameters;
  const offset = ignoresOffset ? 0 : parameters.offset;
  if (isDeletion) kept = kept.filter((id) => id !== Number(deleted));
  const data = isDeletion ? {} : { history_list: kept.slice(offset, offset + Math.min(limit, pageLength)).map(wire) };
  return { code: 0, msg: "", data: convert({ data }) };
}

/**
 * Counts down with both ends included: `numbers(103, 101)` gives 103, 102, 101.
 */
const numbers = (from: number, to: number) => Array.from({ length: from - to + 1 }, (_, index) => from - index);
const shown = (list: HistoryList) => list.runs.map(({ id }) => Number(id));

/**
 * Needs a service that answers: a failed load leaves the footer at "failed", and the loop would go
 * on while that lasts.
 */
async function loadAll(list: HistoryList): Promise<void> {
  while (list.paging.footer !== "noMore") await list.loadMore();
}

beforeEach(() => {
  registerFakeServices();
  replaceService("apiClient", () => ({ executeRequest }) as never);
  // Made outside the factory, so that the lists and the removal in the last test share one
  // manager.
  const manager = new ImageGenerationTaskManager(currentAccount.value);
  replaceService("imageGenerationTaskManager", () => manager);
  kept = numbers(100, 1);
  pageLength = 20;
  ignoresOffset = false;
  broken = undefined;
  answers = "all";
});

// The first page holds 100 to 81, so `loadMore` asks from offset 19. With three new runs that
// gives 84 to 65, of which 80 to 65 are added. With five gone it gives 76 to 57, where no run is
// known, so it goes back to offset 0 and adds 80 to 76 first. New runs are left out, as only older
// ones are added here.
test.each([
  ["nothing happens", () => {}, numbers(100, 1)],
  ["some are made", () => kept.unshift(...numbers(103, 101)), numbers(100, 1)],
  ["more than a page is made", () => kept.unshift(...numbers(150, 101)), numbers(100, 1)],
  ["shown ones are deleted", () => kept.splice(0, 5), numbers(100, 1)],
  ["all shown ones are deleted", () => kept.splice(0, 30), [...numbers(100, 81), ...numbers(70, 1)]],
])("nothing is missing and nothing stands twice when meanwhile %s", async (_name, happen, expected) => {
  const list = new HistoryList("all");
  await list.refresh();
  happen();
  await loadAll(list);
  expect(shown(list)).toEqual(expected);
});

test("another look takes up what changed, and keeps what was loaded below", async () => {
  const list = new HistoryList("all");
  await list.refresh();
  await list.loadMore();
  // The next first page reaches from 103 down to 83. Beside it only known runs from 83 down are
  // kept, so 95 drops out while 62, the oldest one loaded, stays.
  kept = [103, 102, 101, ...kept.filter((id) => id !== 95)];
  broken = 103;
  await list.lookAgain();
  expect(shown(list)).toEqual([102, 101, ...numbers(100, 62).filter((id) => id !== 95)]);
  // An empty page shares no run with the list, so the list begins anew with nothing, which is
  // "ready" and not "failed".
  kept = [];
  await list.lookAgain();
  expect([shown(list), list.state]).toEqual([[], "ready"]);
});

test("a page that is shorter than asked for isn't the end", async () => {
  pageLength = 13;
  const list = new HistoryList("all");
  await list.refresh();
  await loadAll(list);
  // The page has 13 runs where 20 were asked for, so `lookAgain` also asks from offset 13. That
  // page isn't empty, so the older runs stay.
  await list.lookAgain();
  expect(shown(list)).toEqual(numbers(100, 1));
});

test("a list ends where the service sends the same again and again", async () => {
  ignoresOffset = true;
  const list = new HistoryList("all");
  await list.refresh();
  // Offset 19 brings nothing new, and offset 39 brings a page that begins with 100 once more. That
  // repetition ends the search, which would otherwise raise the offset for ever.
  await list.loadMore();
  expect([shown(list), list.paging.footer]).toEqual([numbers(100, 81), "noMore"]);
});

test("a refresh that another look overtakes ends with that", async () => {
  kept = [2, 1];
  const list = new HistoryList("all");
  await list.refresh();
  let answer = () => {};
  const late = new Promise<void>((resolve) => {
    answer = resolve;
  });
  // Holds the reply back until `answer` is called, so a request through this client can end after
  // one that began later.
  const executeLate = (...call: Parameters<typeof executeRequest>) => late.then(() => executeRequest(...call));
  replaceService("apiClient", () => ({ executeRequest: executeLate }) as never);
  list.paging.setHeader("refreshing");
  const refreshed = list.refresh();
  replaceService("apiClient", () => ({ executeRequest }) as never);
  await list.lookAgain();
  answer();
  await refreshed;
  expect(list.paging.header).toBe("completed");
});

test("a page that fails isn't the end, and what is shown stays", async () => {
  const list = new HistoryList("all");
  answers = "none";
  await list.refresh();
  expect(list.state).toBe("failed");
  answers = "all";
  await list.refresh();
  answers = "none";
  await list.loadMore();
  await list.refresh();
  // The failed refresh leaves the records alone, so the state is "ready" again, and the footer
  // still tells of the failed `loadMore`.
  expect([shown(list), list.state, list.paging.footer]).toEqual([numbers(100, 81), "ready", "failed"]);
  answers = "all";
  await loadAll(list);
  expect(shown(list)).toEqual(numbers(100, 1));
});

test("a run goes from all lists at once, and comes back when the service refuses", async () => {
  const lists = [new HistoryList("all"), new HistoryList("image")];
  await Promise.all(lists.map((list) => list.refresh()));
  answers = "no deletion";
  const removal = services.imageGenerationTaskManager.removeRun("99");
  // Checked before the removal is awaited: both lists must drop the run at once, not when the
  // service answers. They only filter it out of `runs`, so it can come back without another
  // request.
  expect(lists.map((list) => shown(list).includes(99))).toEqual([false, false]);
  await removal;
  expect(lists.map((list) => shown(list).includes(99))).toEqual([true, true]);
});
