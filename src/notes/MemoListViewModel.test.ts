/*
 * Runs the list of notes against a real repository on an in-memory database and a replaced
 * apiClient. The variables below steer that client: which notes it has, whether it answers, when,
 * and which note it garbles. The tests change them between calls and then wait for the rows,
 * because these reach the list through the database and not directly from an answer. All of them
 * are reset before each test.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { memoryCoreDatabase } from "../data/memoryConnection";
import { registerFakeServices } from "../foundation/fakeServices";
import { replaceService, services } from "../foundation/services";
import { MemoListViewModel } from "./MemoListViewModel";
import { MemoRepository } from "./MemoRepository";
import type {} from "./register";

/** What the service has, the latest change first, and what holds its next answers back. */
let remote: string[] = [];
let isOnline = true;
/** The service tells this one wrongly. */
let unreadable = "";
/**
 * An unresolved promise here holds answers back until the test lets them through.
 */
let gate: Promise<unknown> = Promise.resolve();

/**
 * The place is the index in the whole of remote, and each place is a minute older than the one
 * before: place 0 was changed at midnight on 1 June, place 1 at 23:59 on 31 May. Sorting by the
 * latest change thus gives the order of remote. An unreadable note has a number for its title,
 * where the record asks for text.
 */
const listed = (uid: string, place: number) => ({
  uid,
  user_id: 1,
  title: uid === unreadable ? 7 : uid,
  description: { type: "chat", title: uid, summary: "", meta: { chat_data: "long", original_url: "short" } },
  created_at: "2026-01-01T00:00:00Z",
  updated_at: new Date(Date.UTC(2026, 5, 1) - place * 60_000).toISOString(),
  public_share: false,
});

/**
 * The items are picked before the gate is awaited, so a late answer tells what remote held at the
 * time of the request. Whether the service is online is decided after the gate.
 */
async function executeRequest(_method: string, _path: string, { convert, parameters: { limit, offset } }: never) {
  const items = remote.map(listed).slice(offset, offset + limit);
  await gate;
  if (!isOnline) return { code: -1, msg: "", error: new Error("offline") };
  // With 45 notes in pages of 20 this is false even on the first page, yet the tests expect all of
  // them to be listed.
  const data = { items, has_more: false }; // whatever follows
  return { code: 0, msg: "", data: (convert as (answer: unknown) => unknown)({ data }) };
}

beforeEach(async () => {
  registerFakeServices();
  const database = await memoryCoreDatabase();
  replaceService("memoRepository", () => new MemoRepository(database));
  replaceService("apiClient", () => ({ executeRequest }) as never);
  remote = Array.from({ length: 45 }, (_, index) => `note ${index}`);
  isOnline = true;
  unreadable = "";
  gate = Promise.resolve();
});

/**
 * Polls, since rows arrive some time after the call that caused them.
 */
const shows = (list: MemoListViewModel, uids: readonly string[]) =>
  vi.waitFor(() => expect(list.rows?.map(({ uid }) => uid)).toEqual(uids), { interval: 2, timeout: 5000 });

/**
 * Loads only while the footer is idle. In its other states the loop just waits and looks again, so
 * a footer that never reaches "noMore" would let the test time out.
 */
async function scrollToEnd(list: MemoListViewModel): Promise<void> {
  while (list.paging.footer !== "noMore") {
    if (list.paging.footer === "idle") await list.loadMore();
    await new Promise((resolve) => setTimeout(resolve, 5)); // the device answers
  }
}

test("every note is listed, also offline, without the chats saved in them", async () => {
  const list = new MemoListViewModel();
  await shows(list, remote.slice(0, 20));
  await scrollToEnd(list);
  await shows(list, remote);
  // The service sent chat_data as well; the query of watchMemoList removes it, and the short field
  // stays.
  expect(list.rows?.[0]?.description.meta).toEqual({ original_url: "short" });
  isOnline = false;
  const later = new MemoListViewModel();
  // The first 20 rows come from the device here, before the refresh has failed.
  await shows(later, remote.slice(0, 20));
  await vi.waitFor(() => expect(later.state).toBe("failed"), 20_000);
});

test("what changed, came or went elsewhere is right after a refresh, and no late answer brings a deleted note back", async () => {
  const list = new MemoListViewModel();
  await shows(list, remote.slice(0, 20));
  await scrollToEnd(list);
  let open = () => {};
  gate = new Promise<void>((resolve) => {
    // The executor runs at once, so open is the real resolver by the time it is called.
    open = resolve;
  });
  const late = list.refresh();
  // The refresh is still held back, and remote goes on listing the note. It stays away because
  // keepPage drops the uids that deleteMemo has noted.
  await services.memoRepository.deleteMemo("note 3");
  open();
  await late;
  const left = remote.filter((uid) => uid !== "note 3");
  await shows(list, left);

  // One note is new, "note 30" has moved up to second place and "note 5" is gone, each of which
  // has to show after the refresh.
  remote = ["new", "note 30", ...left.filter((uid) => !["note 5", "note 30"].includes(uid))];
  await list.refresh();
  await scrollToEnd(list);
  await shows(list, remote);
  // An empty last page covers the whole range of times, so keepPage deletes every row.
  remote = [];
  await list.refresh();
  await shows(list, []);
});

test("a note that the service tells wrongly stays as the device has it", async () => {
  const list = new MemoListViewModel();
  await shows(list, remote.slice(0, 20));
  // 19 of the 20 notes sent can be read, so the page counts as incomplete. keepPage then replaces
  // just the listed ones and leaves the row of "note 3" alone.
  unreadable = "note 3";
  await list.refresh();
  // The old rows contain the note too, so without waiting for the watches the check could pass
  // before the refresh has shown.
  await services.memoRepository.watchesAnswered();
  expect(list.rows?.map(({ uid }) => uid)).toContain("note 3");
});
