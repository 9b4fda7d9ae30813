/*
 * Checks how `PublishedAnswers` pages through a fake service whose answers are numbered from 0,
 * some of them unpublished. The tests steer the fake through `service` and read in `asked` which
 * offsets were requested.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { PublishedAnswers } from "./PublishedAnswers";

/**
 * Vitest moves `vi.mock` above the imports, so what its factory uses has to be hoisted too.
 */
const service = vi.hoisted(() => ({ count: 0, isOff: false, isPaged: true, asked: [] as number[] }));
vi.mock("./discoverFeeds", () => ({
  discoverFeeds: async ({ offset: from, limit }: { offset: number; limit: number }) => {
    service.asked.push(from);
    // The limit of 20 requests makes an endless loop in the loader fail instead of hang.
    if (service.isOff || service.asked.length > 20) return { code: 0, msg: "", error: new Error("offline") };
    const offset = service.isPaged ? from : 0;
    const numbers = Array.from(
      { length: Math.min(limit, Math.max(0, service.count - offset)) },
      (_, at) => offset + at,
    );
    // The second page has nothing that is published.
    const feeds = numbers.map((number) => ({
      taskId: `x:${number}:1`,
      title: `${number}`,
      createdAt: 1,
      lang: "en",
      publish: number % 20 !== 3 && !(number >= 20 && number < 40),
    }));
    return { code: 0, msg: "", data: { feeds, sentCount: feeds.length } };
  },
}));
vi.mock("../../foundation/device/clientLocale", () => ({ clientLocale: () => "en" }));

beforeEach(() => Object.assign(service, { count: 65, isOff: false, isPaged: true, asked: [] }));

test("all that was published comes once, behind a page without any too, and a failure is no end", async () => {
  const list = new PublishedAnswers();
  await list.refresh();
  // The numbers 0 to 19 without 3.
  expect(list.rows).toHaveLength(19);
  expect(list.rows?.[0]).toMatchObject({ id: "0:1" });
  service.isOff = true;
  await list.loadMore();
  expect([list.paging.footer, list.rows?.length]).toEqual(["failed", 19]);
  expect(service.asked).toEqual([0, 19]); // behind those that are shown
  service.isOff = false;
  // From 19 come only 19, already shown, and 20 to 38, unpublished, so the same turn asks on from
  // 39.
  for (let turn = 0; turn < 9 && list.paging.footer !== "noMore"; turn++) await list.loadMore();
  expect(list.paging.footer).toBe("noMore");
  const wanted = Array.from({ length: 65 }, (_, at) => at).filter((at) => at % 20 !== 3 && !(at >= 20 && at < 40));
  expect(list.rows?.map(({ title }) => Number(title))).toEqual(wanted);
});

test("answers end where the service sends the same again and again", async () => {
  service.isPaged = false;
  const list = new PublishedAnswers();
  await list.refresh();
  await list.loadMore();
  // The repeated page is requested twice: the first time its ids are noted, the second time all
  // are known and the list ends.
  expect([list.rows?.length, list.paging.footer]).toEqual([19, "noMore"]);
});
