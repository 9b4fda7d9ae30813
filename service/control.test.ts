/*
 * Tries out the faults that a test can order from the service: wrong replies, late or missing
 * ones, and broken connections. All tests share one running service and one signed-in client, so
 * each fault has to be used up by the test that ordered it, or it would hit a later one.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import type { Fault } from "./Control";
import { type RunningService, startService } from "./startService";
import { itemsIn, TestClient } from "./testClient";

let service: RunningService;
let client: TestClient;
// Port 0 lets the system pick a free port, so that test runs don't get in each other's way.
beforeAll(async () => {
  service = await startService({ port: 0 });
  client = await new TestClient(service).signIn();
});
afterAll(() => service.close());

// Each row holds a name, the fault, and the status, content type and body that are expected of it.
test.each<[string, Fault, number, string, string]>([
  ["a status", { status: 503 }, 503, "text/html", ""],
  ["a page in place of the reply", { body: "<h1>Hello</h1>" }, 200, "text/html", "<h1>Hello</h1>"],
  ["no JSON", { body: "oops", type: "application/json" }, 200, "application/json", "oops"],
  ["an envelope of another kind", { body: { code: "0" } }, 200, "application/json", '{"code":"0"}'],
])("a call can answer %s, once", async (_name, fault, status, type, body) => {
  service.control.failNext("/user/me", fault);
  const response = await client.fetch("/api/user/me");
  expect([response.status, await response.text()]).toEqual([status, body]);
  expect(response.headers.get("content-type")).toContain(type);
  // The second call gets the usual reply, which shows that the fault was good for one call only.
  expect(await client.get("/user/me")).toMatchObject({ code: 0 });
});

test("a call can come late, never or break", async () => {
  // Part of a path is enough: "/user/" also hits "/user/me".
  service.control.failNext("/user/", { latency: 60 });
  const start = performance.now();
  expect(await client.get("/user/me")).toMatchObject({ code: 0 });
  // The limit is a little below the 60 ms ordered, as timers aren't exact.
  expect(performance.now() - start).toBeGreaterThan(55);

  // The service never replies, so the client's own time limit has to end the call.
  service.control.failNext("/user/me", { silence: true });
  await expect(client.fetch("/api/user/me", { signal: AbortSignal.timeout(60) })).rejects.toThrow("timeout");

  // The last argument orders the fault for two calls, and the loop uses up both.
  service.control.failNext("/user/me", { cutAfter: 0 }, 2);
  for (const _ of [1, 2]) await expect(client.get("/user/me")).rejects.toThrow("terminated");
});

test("a stream can break after some lines, and the service knows that its reader didn't leave", async () => {
  service.control.failNext("/custom_bot/chat", { cutAfter: 3 });
  const response = await client.chat("Hello");
  let received = "";
  const read = async () => {
    for await (const chunk of response.body!.pipeThrough(new TextDecoderStream())) received += chunk;
  };
  // The text is gathered outside of read, so what came before the break can still be counted after
  // the rejection.
  await expect(read()).rejects.toThrow("terminated");
  expect(itemsIn(received)).toHaveLength(3);
  expect(service.control.requests.at(-1)?.clientLeftAt).toBeUndefined();
});
