/*
 * Runs ConversationPages with a ConversationRepository on an in-memory database, so that only the
 * service is faked. A typical test fills `remote`, lets a list follow the device, refreshes,
 * scrolls to the end and compares the shown ids with those in `remote`. The switches below make
 * the service unreachable, sparing with fields or deaf to offsets. They are set back before each
 * test, whereas `remote` is not, so a test has to fill it itself.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { memoryCoreDatabase } from "../data/memoryConnection";
import type {} from "../data/register";
import { ConversationRepository } from "../data/stores/ConversationRepository";
import { registerFakeServices } from "../foundation/fakeServices";
import { replaceService, services } from "../foundation/services";
import { ConversationPages } from "./ConversationPages";

interface Listed {
  conversation_id: string;
  chat_bot_uid: string;
  is_favorite: boolean;
  updated_at: string;
  title?: unknown;
}

/** What the service has, the latest first, and whether it can be reached. */
let remote: Listed[] = [];
let isOnline = true;
/** However many are asked for. */
const mostAtOnce = 30;
/** The service leaves out all that it may. */
let isSparing = false;
/** Else the service lists the newest ones whatever it is asked for. */
let isPaged = true;

const day = 86_400_000;
const listed = (id: string, daysAgo: number, isFavorite = false): Listed => ({
  conversation_id: id,
  chat_bot_uid: "tessor",
  is_favorite: isFavorite,
  updated_at: new Date(Date.now() - daysAgo * day).toISOString(),
});

/**
 * The reply passes through the caller's own `convert`, so the reading of the service's records is
 * tested along with the list.
 */
const executeRequest = vi.fn(async (_method: string, _path: string, { convert, parameters }) => {
  if (!isOnline) return { code: -1, msg: "", error: new Error("offline") };
  const { limit, offset, is_favorite } = parameters;
  const wanted = remote.filter((each) => !is_favorite || each.is_favorite);
  const start = isPaged ? offset : 0;
  // Whoever asks for 1000 gets 30 at most and has to go on from offset 30 for the rest.
  const listed = wanted.slice(start, start + Math.min(limit, mostAtOnce));
  const items = isSparing ? listed.map(({ conversation_id }) => ({ conversation_id })) : listed;
  // Here `total` is the size of this page, not the number of all that match.
  return { code: 0, msg: "", data: convert({ data: { items_list: items, total: items.length } }) };
});

// Each test gets a database of its own, so nothing that an earlier one stored can show up in its
// lists.
beforeEach(async () => {
  registerFakeServices();
  const storage = await memoryCoreDatabase();
  replaceService("conversationRepository", () => new ConversationRepository(storage));
  replaceService("apiClient", () => ({ executeRequest }) as never);
  isOnline = true;
  isPaged = true;
  isSparing = false;
});

const idsIn = ({ rows }: ConversationPages) => rows?.map(({ id }) => id);
const allIds = () => remote.map(({ conversation_id }) => conversation_id);
const settled = (pages: ConversationPages) =>
  vi.waitFor(() => expect(pages.paging.footer).not.toBe("loading"), { interval: 2 });

/** Scrolls on as long as there is more. */
async function scrollToEnd(pages: ConversationPages): Promise<void> {
  // The bound of 20 steps ends the loop even if the footer stays "idle" for good; the comparison
  // after it then fails instead of the test hanging.
  for (let step = 0; step < 20 && pages.paging.footer === "idle"; step++) {
    await pages.loadMore();
    await new Promise((resolve) => setTimeout(resolve, 20)); // the device has answered
    await settled(pages);
  }
}

test("every conversation is listed, whatever else the device has, and what is gone elsewhere goes here", async () => {
  // Gives c0 to c109, each a day older than the one before, so `remote` is sorted with the latest
  // first. The last ten are the favourites, far behind the first page.
  remote = Array.from({ length: 110 }, (_, index) => listed(`c${index}`, index, index >= 100));
  const { conversationRepository } = services;
  // This one exists on the device only. The service never lists it, and still no refresh may take
  // it away.
  const unsent = conversationRepository.createNewConversationEntity("tessor", false, { id: "unsent" });
  await conversationRepository.insertConversationEntity({ ...unsent, digest: "Asked without a network" });
  const pages = new ConversationPages();
  pages.follow();
  await pages.refresh();
  await scrollToEnd(pages);
  expect(idsIn(pages)).toEqual(["unsent", ...allIds()]);

  // Takes away c3, c50 and the favourite c105, which lie far apart in the list. The database still
  // has all three, so the second list has to find out about each of them.
  remote = remote.filter((_, index) => ![3, 50, 105].includes(index));
  const again = new ConversationPages();
  again.follow();
  await again.refresh();
  await scrollToEnd(again);
  expect(idsIn(again)).toEqual(["unsent", ...allIds()]);
});

test("a conversation that the service tells wrongly stays as the device has it, and hides no other", async () => {
  remote = Array.from({ length: 45 }, (_, index) => listed(`c${index}`, index));
  // The first round stores all 45. After it the title of c3 becomes a number, so the second round
  // has to show c3 as stored, and the others beside it.
  for (let time = 0; time < 2; time++) {
    const pages = new ConversationPages();
    pages.follow();
    await pages.refresh();
    await scrollToEnd(pages);
    expect(idsIn(pages)).toEqual(allIds());
    remote = remote.map((each, index) => (index === 3 ? { ...each, title: 7 } : each));
  }
});

test("a conversation that goes while one scrolls takes no other one with it", async () => {
  remote = Array.from({ length: 45 }, (_, index) => listed(`c${index}`, index));
  const pages = new ConversationPages();
  pages.follow();
  await pages.refresh();
  await scrollToEnd(pages); // the device knows them all
  const again = new ConversationPages();
  again.follow();
  await again.refresh();
  // Goes after the first page has been fetched, so what follows moves up one place at the service.
  // If that page held c0 to c19, c20 now stands at offset 19, and a page from offset 20 would
  // begin with c21. The missing c20 must not be taken for deleted.
  remote = remote.filter((_, index) => index !== 3);
  await scrollToEnd(again);
  expect(idsIn(again)).toEqual(allIds());
});

test("what the service leaves out stays as the device knows it, and takes no conversation with it", async () => {
  remote = Array.from({ length: 45 }, (_, index) => listed(`c${index}`, index, index % 10 === 0));
  const pages = new ConversationPages();
  pages.follow();
  await pages.refresh();
  await scrollToEnd(pages);
  const before = pages.rows;
  expect(before).toHaveLength(45);
  isSparing = true;
  // Both a list that already shows everything and a new one are refreshed with replies that hold
  // nothing but ids. Times and favourites must come out as they were stored.
  for (const each of [pages, new ConversationPages()]) {
    each.follow();
    await each.refresh();
    await scrollToEnd(each);
    expect(each.rows).toEqual(before);
  }
});

test("a list ends where the service sends the same again and again, and nothing of the device goes", async () => {
  remote = Array.from({ length: 45 }, (_, index) => listed(`c${index}`, index));
  const pages = new ConversationPages();
  pages.follow();
  await pages.refresh();
  await scrollToEnd(pages);
  // From now on the service answers any offset with the newest ones. Scrolling has to end at that,
  // and the older conversations, which no longer come, must stay on the device.
  isPaged = false;
  await pages.refresh();
  await scrollToEnd(pages);
  expect([pages.paging.footer, idsIn(pages)]).toEqual(["noMore", allIds()]);
});

test("a history that is on its way never looks empty", async () => {
  remote = [listed("c0", 0)];
  const pages = new ConversationPages();
  const seen: unknown[] = [];
  // Subscribes before `follow`, so that an empty first answer of the device would be recorded too
  // if it were shown as loaded.
  pages.subscribe(() => seen.push([pages.state, idsIn(pages)]));
  pages.follow();
  await pages.refresh();
  expect(seen).not.toContainEqual(["loaded", []]);
  expect(seen.at(-1)).toEqual(["loaded", ["c0"]]);
});

test("a history that a full device can't keep doesn't look empty", async () => {
  remote = [listed("c0", 0)];
  // The service answers well, but storing its answer fails once. The second refresh reaches the
  // repository's own method again.
  vi.spyOn(services.conversationRepository, "refreshAllConversationList").mockResolvedValueOnce(false);
  const pages = new ConversationPages();
  pages.follow();
  await pages.refresh();
  expect(pages.state).toBe("failed");
  await pages.refresh();
  expect([pages.state, idsIn(pages)]).toEqual(["loaded", ["c0"]]);
});

test("without a network all that is stored shows, and its end tells of the failure, which can be tried again", async () => {
  remote = Array.from({ length: 50 }, (_, index) => listed(`c${index}`, index));
  const { conversationRepository } = services;
  // The device gets 45 of the 50, so the last five can appear only once the service has been
  // reached.
  const items = remote.slice(0, 45).map(({ conversation_id, updated_at }) => ({
    conversationId: conversation_id,
    updatedAt: Date.parse(updated_at),
  }));
  await conversationRepository.insertOrUpdateConversationList({ items, askedAt: Date.now() });
  isOnline = false;
  const pages = new ConversationPages();
  pages.follow();
  await vi.waitFor(() => expect(pages.rows).toHaveLength(20), { interval: 2 });
  await pages.refresh();
  await scrollToEnd(pages);
  expect([idsIn(pages)?.length, pages.state, pages.paging.footer]).toEqual([45, "failed", "failed"]);

  // A single further request after the failure has to be enough to bring in c45 to c49.
  isOnline = true;
  await pages.loadMore();
  await vi.waitFor(() => expect(idsIn(pages)).toEqual(allIds()), { interval: 2 });
  expect(pages.paging.footer).toBe("noMore");
});

test("nothing is lost when the end is asked for twice, and after a failure the newest are asked for, too", async () => {
  // The newest is a day old, which leaves the front free for the conversation added further down.
  remote = Array.from({ length: 20 }, (_, index) => listed(`c${index}`, index + 1));
  const pages = new ConversationPages();
  pages.follow();
  await pages.refresh();
  let loadingMore: Promise<void> | undefined;
  // Asks for more in the middle of the refresh. The replacement is used up by its first call, so
  // the inner call reaches the ordinary fake and doesn't run into itself.
  executeRequest.mockImplementationOnce((...request) => {
    loadingMore = pages.loadMore(); // the refresh is under way
    return executeRequest(...request);
  });
  await pages.refresh();
  await loadingMore;
  await services.conversationRepository.watchesAnswered();
  expect(idsIn(pages)).toEqual(allIds());

  isOnline = false;
  await pages.refresh();
  isOnline = true;
  // The new conversation stands in front of all that is listed. Going on behind the last row would
  // miss it, so `loadMore` has to ask for the newest again after a failed refresh.
  remote = [listed("new", 0), ...remote];
  await pages.loadMore();
  await services.conversationRepository.watchesAnswered();
  expect(idsIn(pages)).toEqual(allIds());
});

test("favourites stay however few the service lists at once", async () => {
  // With 40 favourites and at most 30 in a reply, one request can't bring them all.
  remote = Array.from({ length: 40 }, (_, index) => listed(`c${index}`, index, true));
  const pages = new ConversationPages();
  pages.follow();
  await pages.refresh();
  await scrollToEnd(pages);
  // Refreshes without scrolling on. The ten favourites beyond the first reply must not lose their
  // mark through it.
  await new ConversationPages().refresh();
  let favorites: unknown[] = [];
  services.conversationRepository.watchConversationList((rows) => (favorites = [...rows]), { onlyFavorites: true });
  await services.conversationRepository.watchesAnswered();
  expect(favorites).toHaveLength(40);
});
