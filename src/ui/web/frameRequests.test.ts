/*
 * Checks how requests to the host end when it is slow, gone or failing, and what they carry. Each
 * test puts its own `fetch` beneath the functions under test. Fake timers let long waits pass at
 * once, and both they and the stubbed globals are undone after each test.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { askForPage, askHost, siteOf } from "./frameRequests";

vi.mock("./pageEnvironment", () => ({ pageEnvironment: async () => undefined }));

beforeEach(() => {
  registerFakeServices();
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test.each([
  { host: "that can be reached", isThere: true, end: "answered" },
  { host: "that is gone", isThere: false, end: "given up" },
])("a host $host and begins its process for 50 s: $end", async ({ isThere, end }) => {
  // `HEAD` tells whether the host is there. The `POST` takes 50 s, less than the 65 s that
  // `askHost` allows, so here just an abort ends it early.
  vi.stubGlobal("fetch", (_: string, { method, signal }: RequestInit) => {
    if (method === "HEAD") return isThere ? Promise.resolve(new Response()) : Promise.reject(new TypeError());
    return new Promise((resolve, reject) => {
      setTimeout(resolve, 50_000, new Response());
      signal!.addEventListener("abort", reject);
    });
  });
  const answer = askHost("POST", "/pages", {}).then(
    () => "answered",
    () => "given up",
  );
  await vi.advanceTimersByTimeAsync(50_000);
  expect(await answer).toBe(end);
});

test("a site that the host couldn't tell is asked for again", async () => {
  const answers = [new Response(null, { status: 502 }), Response.json({ site: "https://shop.test" })];
  vi.stubGlobal("fetch", async () => answers.shift());
  const ask = () => siteOf("https://name.pages.test");
  // Two answers serve three questions: the failure is dropped from the map, the site is kept, so
  // the third must not fetch.
  expect([await ask(), await ask(), await ask()]).toEqual([undefined, "https://shop.test", "https://shop.test"]);
});

const endless: { self?: unknown } = {};
endless.self = endless;

test.each([
  ["a short one", { page: 2 }, { page: 2 }],
  ["a long one", "x".repeat(2_000_000), undefined],
  ["one that ends in itself", endless, undefined],
])("a page is asked for again whatever it has kept in its history: %s", async (_, state, sent) => {
  const fetch = vi.fn(async (..._: [string, RequestInit]) => Response.json({ origin: "https://a.example" }));
  vi.stubGlobal("fetch", fetch);
  await askForPage({ url: "https://shop.example/", restore: { state, y: 5 } });
  // `toEqual` takes a missing `state` for undefined: in the last two rows just `y` is sent.
  expect(JSON.parse(String(fetch.mock.calls[0]![1].body)).restore).toEqual({ state: sent, y: 5 });
});
