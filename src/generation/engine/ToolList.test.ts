import { beforeEach, expect, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { list, text } from "../../foundation/record";
import { replaceService } from "../../foundation/services";
import { ToolList } from "./ToolList";

const hour = 60 * 60 * 1000;
const fetch = vi.fn<() => Promise<string[] | undefined>>();
const source = {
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
  return () => vi.useRealTimers();
});

test("offers what is known at once, and asks again after a failure or an hour", async () => {
  vi.useFakeTimers({ toFake: ["Date"], now: 0 });
  fetch.mockResolvedValueOnce(undefined).mockResolvedValueOnce(["pen"]);
  const tools = new ToolList(source);
  await tools.refresh();
  expect(tools.state.value).toEqual({ items: ["built in"], loading: false, hasError: true });
  await tools.refresh();
  await tools.refresh();
  expect([tools.state.value.items, fetch.mock.calls.length]).toEqual([["pen"], 2]);

  fetch.mockReturnValue(new Promise(() => {}));
  expect(await new ToolList(source).ready()).toEqual(["pen"]);
  vi.setSystemTime(hour);
  void tools.refresh();
  await vi.waitFor(() => expect(fetch).toHaveBeenCalledTimes(4));
});
