/*
 * Tests the paged list of searches against a small service kept in memory. The mocked calls read
 * and change one shared `service` object, which each test adjusts to play a refusing service, a
 * missing total or a deletion from elsewhere. Before each test it is filled with 45 sessions, so a
 * full list takes three pages of 20, 20 and 5.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { UnsentText } from "../../data/UnsentText";
import { registerFakeServices } from "../../foundation/fakeServices";
import { ApiCodeException } from "../../foundation/requests/ApiClient";
import { RequestError } from "../../foundation/requests/RequestError";
import { replaceService } from "../../foundation/services";
import { SearchSessions } from "./SearchSessions";
import type { SearchSession } from "./searchSessionsApi";

/**
 * Vitest moves `vi.mock` calls above the imports, so the state that their factories use has to be
 * hoisted with them.
 */
const service = vi.hoisted(() => ({
  sessions: [] as SearchSession[],
  hasTotal: true,
  refuses: false,
  asked: [] as number[],
}));
vi.mock("../../ui/overlay/showToast", () => ({ showToast() {} }));
vi.mock("../agent/searchAgentApi", () => ({
  // A run is known as long as a session carries its id; otherwise the answer is a 404, by which
  // its unsent text can be recognised as orphaned.
  taskMessageList: async ({ taskId }: { taskId: string }) => ({
    error: service.sessions.some(({ oldVersionConvId }) => oldVersionConvId === taskId)
      ? undefined
      : new ApiCodeException(404, "gone"),
  }),
}));
vi.mock("./searchSessionsApi", () => {
  const answer = (data?: unknown) =>
    service.refuses
      ? { code: 503, msg: "no", error: new RequestError("badResponse", "no", { status: 503 }) }
      : { code: 0, msg: "", data };
  return {
    async listSessions({ limit, offset }: { limit: number; offset: number }) {
      service.asked.push(offset);
      const { sessions: all, hasTotal } = service;
      const sessions = all.slice(offset, offset + limit);
      // The reply is put together before the wait below, so a deletion that happens during the
      // wait isn't reflected in it. This is how an outdated page comes about.
      const reply = answer({ sessions, sentCount: sessions.length, ...(hasTotal && { total: all.length }) });
      await Promise.resolve();
      return reply;
    },
    async deleteSession({ sessionId }: { sessionId: string }) {
      const isThere = service.sessions.some(({ uid }) => uid === sessionId);
      // Deleting what isn't there gives a 404, even while the service accepts requests.
      const reply = isThere ? answer() : { code: 404, msg: "gone", error: new Error("gone") };
      if (!reply.error) service.sessions = service.sessions.filter(({ uid }) => uid !== sessionId);
      return reply;
    },
  };
});

beforeEach(() => {
  registerFakeServices();
  const sessions = Array.from({ length: 45 }, (_, index) => ({ uid: `${index}` }));
  // The fields are replaced inside the same object, because the mocks hold on to that object.
  Object.assign(service, { sessions, hasTotal: true, refuses: false, asked: [] });
});

test("searches come 20 at a time, and what was deleted meanwhile doesn't come back", async () => {
  const list = new SearchSessions(() => {});
  await list.refresh();
  expect([list.rows?.length, list.paging.footer]).toEqual([20, "idle"]);
  const loading = list.loadMore();
  // Deleting "3" moves all later sessions up by one while a page is under way. Going on from the
  // old offset would skip one, which the comparison with the 44 remaining sessions below would
  // reveal.
  await Promise.all([loading, list.remove({ uid: "3" })]);
  expect(list.rows?.some(({ uid }) => uid === "3")).toBe(false);
  while (list.paging.footer !== "noMore") await list.loadMore();
  expect(list.rows?.map(({ uid }) => uid)).toEqual(service.sessions.map(({ uid }) => uid));

  service.refuses = true;
  await list.remove({ uid: "4" });
  expect(list.rows?.some(({ uid }) => uid === "4")).toBe(true);

  service.refuses = false;
  service.sessions = service.sessions.filter(({ uid }) => uid !== "4"); // on another device
  await list.remove({ uid: "4" });
  // `remove` starts a refresh without waiting for it, so the row may vanish only some time after
  // the call has returned.
  await vi.waitFor(() => expect(list.rows?.some(({ uid }) => uid === "4")).toBe(false));
});

test("what was typed below a run goes with it, also when another device has deleted it", async () => {
  replaceService("temporaryChat", () => ({ isOn: false }) as never);
  service.sessions = service.sessions.map(({ uid }) => ({ oldVersionConvId: `run ${uid}` }));
  // Of the runs 0 to 44, the first page lists 0 to 19. Run 3 is listed, run 30 isn't but is still
  // known when asked for, and run 50 doesn't exist, so only its text goes. New objects are made at
  // each call to read what is stored now.
  const unsent = () => [3, 30, 50].map((number) => new UnsentText(`search/run ${number}`, ""));
  for (const text of unsent()) text.set("Typed");
  await new SearchSessions(() => {}).refresh(); // its first page lacks the second one
  await vi.waitFor(() => expect(unsent().map(({ value }) => value)).toEqual(["Typed", "Typed", ""]));
});

test("a list without a total has one page", async () => {
  service.hasTotal = false;
  const list = new SearchSessions(() => {});
  await list.refresh();
  // A missing total counts as 0, and 20 is not below 0, so no next offset is given and the service
  // is asked only once, at 0.
  expect([service.asked, list.rows?.length]).toEqual([[0], 20]);
});

test("a search counts as forgotten only when the service has answered", async () => {
  const list = new SearchSessions(() => {});
  service.refuses = true;
  // The code 503 is not negative, so it is the error that makes this false. No refresh follows,
  // since the list was never loaded.
  expect(await list.forget("1")).toBe(false);
  service.refuses = false;
  expect(await list.forget("1")).toBe(true);
});
