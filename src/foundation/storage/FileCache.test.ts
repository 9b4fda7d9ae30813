/*
 * Runs FileCache against a map that plays the file system and a clock that the tests set. Files go
 * in by putFile or by a stubbed fetch, then the tests look at what getFile returns or at how many
 * entries the map holds. A second FileCache over the same map stands for the next run of the app.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { FileCache } from "./FileCache";

/**
 * vi.mock is moved above the imports, so the map that it uses must be hoisted, too.
 */
const stored = vi.hoisted(() => new Map<string, File>());
vi.mock("../../platform/files", () => ({
  files: {
    read: async (path: string) => stored.get(path),
    write: async (path: string, data: Blob) =>
      void stored.set(path, new File([data], path, { lastModified: Date.now() })),
    remove: async (path: string) => void stored.delete(path),
    list: async (folder: string) =>
      [...stored.keys()].filter((path) => path.startsWith(folder)).map((path) => path.slice(folder.length + 1)),
  },
}));

const day = 24 * 60 * 60 * 1000;
const picture = (text: string) => new Blob([text], { type: "image/png" });

beforeEach(() => {
  // Only Date is faked: ages follow setSystemTime, while setTimeout still waits in real time.
  vi.useFakeTimers({ toFake: ["Date"], now: 100 * day });
  vi.stubGlobal("location", { origin: "https://app.example" });
});
afterEach(() => {
  stored.clear();
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test("a file comes back with its type until it is too old, and leaves the disk in the next run", async () => {
  const cache = new FileCache("pictures", { maxDays: 7 });
  await cache.putFile("https://a.example/ä?b=1", picture("one"));
  const found = await cache.getFile("https://a.example/ä?b=1");
  expect([found?.type, await found?.text()]).toEqual(["image/png", "one"]);
  vi.setSystemTime(107 * day + 1);
  expect(await cache.getFile("https://a.example/ä?b=1")).toBeUndefined();
  // A new cache starts without room, so its first write cleans: the file that is 7 days and 1 ms
  // old goes, and "other" alone is left.
  await new FileCache("pictures", { maxDays: 7 }).putFile("other", picture("two"));
  expect(stored.size).toBe(1);
});

test("a file whose writing was cut off at its first byte counts as missing", async () => {
  const cache = new FileCache("pictures", { maxDays: 7 });
  await cache.putFile("picture", picture("one"));
  // An empty file is shorter than the 100 bytes that hold the type, so it can't be a whole one.
  for (const path of stored.keys()) stored.set(path, new File([], path, { lastModified: Date.now() }));
  expect(await cache.getFile("picture")).toBeUndefined();
});

test("never holds more files than allowed and gives up the oldest ones first", async () => {
  const cache = new FileCache("pictures", { maxDays: 7, maxFiles: 10 });
  // Ten writes use up the room. The eleventh finds 10 files, keeps the newest floor(10 * 0.9) = 9
  // and adds its own, and so on, which leaves keys 15 to 24. One millisecond between the files
  // gives them their order.
  for (let number = 0; number < 25; number++) {
    vi.setSystemTime(100 * day + number);
    await cache.putFile(`key ${number}`, picture(String(number)));
    expect(stored.size).toBeLessThanOrEqual(10);
  }
  expect(await cache.getFile("key 24")).toBeDefined();
  expect(await cache.getFile("key 17")).toBeDefined();
  expect(await cache.getFile("key 10")).toBeUndefined();
});

test("downloads a file once for all who ask, through the app's host, and again after a failure", async () => {
  const fetch = vi.fn(async (_address: string) => new Response("no", { status: 502 }));
  vi.stubGlobal("fetch", fetch);
  const cache = new FileCache("pictures", { maxDays: 7 });
  const ask = () => cache.fetchFile("https://a.example/x.png?size=2", "https://a.example/x.png");
  await expect(ask()).rejects.toThrow("502");
  // The failed download is forgotten a little after its promise fails, so asking at once may still
  // get the same 502.
  await vi.waitFor(async () => {
    fetch.mockImplementation(async () => new Response("picture", { headers: { "content-type": "image/png" } }));
    expect(await (await ask()).text()).toBe("picture");
  });
  const isKept = async () => expect(await cache.getFile("https://a.example/x.png")).toBeDefined();
  await vi.waitFor(isKept);
  fetch.mockClear();
  await cache.removeFile("https://a.example/x.png");
  // Both miss the cache, and the second joins the download that the first began. The later ask()
  // finds the copy, so one request is recorded.
  const answers = await Promise.all([ask(), ask()]);
  expect(await Promise.all(answers.map((file) => file.text()))).toEqual(["picture", "picture"]);
  await vi.waitFor(isKept);
  await ask();
  expect(fetch.mock.calls).toEqual([
    ["/media?url=https%3A%2F%2Fa.example%2Fx.png%3Fsize%3D2", { cache: "no-store" }], // what is removed here is gone
  ]);
});

test.each(["during", "right after"])("a file that is removed %s its download stays away", async (time) => {
  const cache = new FileCache("pictures", { maxDays: 7 });
  const remove = () => cache.removeFile("https://a.example/x.png");
  vi.stubGlobal("fetch", async () => {
    // Removed during the download, the key is marked and no copy is written. Removed right after,
    // removeFile first waits for the write under way, then deletes its file.
    if (time === "during") await remove();
    return new Response("broken");
  });
  await cache.fetchFile("https://a.example/x.png");
  if (time === "right after") await remove();
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(stored.size).toBe(0);
});
