import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { askHost, siteOf } from "./frameRequests";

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
  expect([await ask(), await ask(), await ask()]).toEqual([undefined, "https://shop.test", "https://shop.test"]);
});
