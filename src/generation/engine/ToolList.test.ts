/*
 * Takes a ToolList through a failure, a success, a fresh hour and a stale one, against a fake file
 * store and a scripted fetch. The steps build on each other: the list stored by the second refresh
 * is what a new ToolList reads later, and the fetch calls are counted across the whole test.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { addLogListener } from "../../foundation/log/logger";
import { list, text } from "../../foundation/record";
import { replaceService } from "../../foundation/services";
import { ToolList } from "./ToolList";

const hour = 60 * 60 * 1000;
const fetch = vi.fn<() => Promise<string[] | undefined>>();
const source = {
  refreshName: "refreshTools",
  storedAs: "tools",
  codec: list(text),
  fetch,
  convert: (names: readonly string[]) => names,
  builtIn: () => ["built in"],
};

beforeEach(() => {
  const files = new Map<string, Blob>();
  registerFakeServices();
  replaceService("fileCache", () => {
    const [getFile, putFile] = [
      async (key: string) => files.get(key),
      async (key: string, file: Blob) => void files.set(key, file),
    ];
    return { getFile, putFile } as never;
  });
  // Vitest runs a function returned from beforeEach as the cleanup after the test.
  return () => vi.useRealTimers();
});

test("offers what is known at once, and asks again after a failure or an hour", async () => {
  // Only Date is faked, so promises and the polling of waitFor run on real time.
  vi.useFakeTimers({ toFake: ["Date"], now: hour });
  fetch.mockRejectedValueOnce("offline").mockResolvedValueOnce(["pen"]);
  const log: string[] = [];
  const stopListening = addLogListener(({ level, message }) => log.push(`${level} ${message}`));
  const tools = new ToolList(source);
  // The second call joins the first, so both together use up only the rejected answer.
  await Promise.all([tools.refresh(), tools.refresh()]);
  expect(tools.state.value).toMatchObject({ items: ["built in"], loading: false, hasError: true });
  await tools.refresh();
  // Within the hour and without an error nothing is fetched, so the count stays at 2.
  await tools.refresh();
  expect([tools.state.value.items, fetch.mock.calls.length]).toEqual([["pen"], 2]);
  stopListening();
  expect(log).toEqual([
    "3000 <ImageToolsProvider> refreshTools: start",
    "1000 <ImageToolsProvider> refreshTools: load from cache",
    "1000 <ImageToolsProvider> refreshTools: loading",
    "4000 <ImageToolsProvider> refreshTools: cache load failed, use default, e: Error: No cache",
    "5000 <ImageToolsProvider> refreshTools: fetch failed, error: offline",
    "3000 <ImageToolsProvider> refreshTools: start",
    "1000 <ImageToolsProvider> refreshTools: fetch success, models: 1",
    "1000 <ImageToolsProvider> refreshTools: loaded, lastUpdated: 1970-01-01T01:00:00.000Z",
  ]);

  // From here fetch never settles, so "pen" can only come from the stored list.
  fetch.mockReturnValue(new Promise(() => {}));
  expect(await new ToolList(source).ready()).toEqual(["pen"]);
  // The last answer came at one hour, so its age is now exactly one hour, which is no longer
  // fresh.
  vi.setSystemTime(2 * hour);
  void tools.refresh();
  await vi.waitFor(() => expect(fetch).toHaveBeenCalledTimes(4));
});
