/*
 * Runs the streaming client against a real HTTP server on this machine and compares the events
 * that a reader gets with what was sent. Each test that uses the server puts its handler in
 * `answer` before it starts a stream, as the request doesn't wait for a reader. The services are
 * fakes, fresh for each test. The last tests replace `fetch` and the clock, since they span 50 s.
 */
import { createServer, type RequestListener, type ServerResponse } from "node:http";
import type { AddressInfo } from "node:net";
import { setTimeout as wait } from "node:timers/promises";
import { afterAll, beforeEach, expect, test, vi } from "vitest";
import { type FakeAccountSession, registerFakeServices } from "../fakeServices";
import { type ChatStream, StreamingApiClient } from "./StreamingApiClient";

vi.mock("../startRecord", () => ({
  startRecord: () => ({ version: "1.2.3", publicHosts: { production: { api: "api.example" } } }),
}));

let answer: RequestListener;
const server = createServer((request, response) => answer(request, response)).listen(0, "127.0.0.1");
await new Promise((resolve) => server.once("listening", resolve));
afterAll(() => server.closeAllConnections());
const address = `http://127.0.0.1:${(server.address() as AddressInfo).port}/api`;
const client = new StreamingApiClient(address, 5000); // a busy machine takes its time
/**
 * For the cases of silence, which would take 5 s each with the other client.
 */
const hasty = new StreamingApiClient(address, 500);

let account: FakeAccountSession;
beforeEach(() => {
  account = registerFakeServices();
});

const start = (asked = client) => asked.streamRequest("/chat", { text: "hi" }, (json) => (json as { n: number }).n);

/** Items as they are, errors as texts. */
async function readAll(stream: ChatStream<number>): Promise<unknown[]> {
  const events: unknown[] = [];
  for await (const { item, error } of stream) events.push(error === undefined ? item : String(error));
  return events;
}

/**
 * The pause lets the pieces go out one by one, so that a cut within a line or a character reaches
 * the client.
 */
const body =
  (...pieces: (string | Buffer)[]): RequestListener =>
  async (_, response) => {
    for (const piece of pieces) {
      response.write(piece);
      await wait(5);
    }
    response.end();
  };
/**
 * Bytes 6 and 7 are the `ä`, so a cut at 7 parts them, and the decoder has to keep the first until
 * the second arrives.
 */
const umlaut = Buffer.from(`{"n":"ä"}\n`);

// Of the broken lines, `{"n":` fails in `JSON.parse`, whereas `null` parses and fails in the
// converter when it reads `n`. Both become error events, and the 2 after them still arrives.
// Status 204 counts as success for `fetch`, but the client accepts only 200.
test.each<[string, RequestListener, unknown[]]>([
  ["event lines", body(`data:{"n":1}\n\ndata: {"n":2}\r\n`), [1, 2]],
  ["event lines amid comments", body(`: alive\n\nevent: item\nid: 7\ndata: {"n":1}\n\n:`), [1]],
  ["bare lines, cut anywhere, the last one open", body(`{"n":1}\r`, `\n{"n"`, `:2}\n{"n":3}`), [1, 2, 3]],
  ["a character cut in two", body(umlaut.subarray(0, 7), umlaut.subarray(7)), ["ä"]],
  ["a broken line amid others", body(`{"n":1}\n{"n":\nnull\n{"n":2}\n`), [1, /SyntaxError/, /TypeError/, 2]],
  ["another status of success", (_, r) => r.writeHead(204).end(), [/request error: 204/]],
  ["a status of failure", (_, r) => r.writeHead(500).end(), [/unexpected status 500/]],
  ["silence", () => {}, [/no answer within 0.5 s/]],
  ["silence after an item", (_, r) => r.write(`{"n":1}\n`), [1, /no answer within 0.5 s/]],
  [
    "a connection that is cut",
    async (_, r) => {
      r.write(`{"n":1}\n`);
      await wait(20);
      r.destroy();
    },
    [1, /RequestError/],
  ],
])("%s", async (name, service, expected) => {
  answer = service;
  // The start of a case's name picks the client, so a new case of silence has to be named alike.
  expect(await readAll(start(name.startsWith("silence") ? hasty : client))).toEqual(
    expected.map((event) => (event instanceof RegExp ? expect.stringMatching(event) : event)),
  );
});

test.each([
  ["the session", "mark1", [403]],
  ["a former session", "of another account", []],
])("a refusal of %s", async (_, currentMark, logouts) => {
  answer = (_, response) => {
    // The request took its mark when it was made. If the account has another one by the time of
    // the refusal, nobody is signed out.
    account.sessionMark = currentMark;
    response.setHeader("content-type", "application/json; charset=utf-8").end(`{"code":403,"msg":"no"}`);
  };
  expect(await readAll(start())).toEqual([`Error: response content-type is application/json, {"code":403,"msg":"no"}`]);
  expect(account.logouts).toEqual(logouts);
});

test("a refusal of the session within a stream", async () => {
  answer = body(`{"n":1}\n{"n":2,"error":{"code":30025,"msg":"no"}}\n`);
  expect(await readAll(start())).toEqual([1, 2]);
  expect(account.logouts).toEqual([30025]);
});

test.each(["by cancel", "by a reader that leaves"])("the service sees the end %s", async (how) => {
  const closed = new Promise<void>((resolve) => {
    answer = (_, response) => {
      response.write(`{"n":1}\n{"n":2}\n`);
      response.on("close", resolve);
    };
  });
  const stream = start();
  for await (const { item } of stream) {
    expect(item).toBe(1);
    // Leaving the loop makes the generator run its `finally`, which ends the request. After
    // `cancel` the loop goes on, but the second line must not arrive, or the check for 1 fails.
    if (how !== "by cancel") break;
    stream.cancel();
  }
  await closed;
});

test("four streams run at once, the next waits for its turn, and who cancels meanwhile is never sent", async () => {
  const open: ServerResponse[] = [];
  answer = (_, response) => {
    response.write(`{"n":${open.push(response)}}\n`);
  };
  const streams = Array.from({ length: 7 }, () => start());
  await vi.waitFor(() => expect(open).toHaveLength(4));
  streams[4]?.cancel();
  expect(await readAll(streams[4]!)).toEqual([]);
  await wait(50);
  expect(open).toHaveLength(4);
  // The freed turn goes to the sixth stream, as the fifth has left the queue. The server sees it
  // as its fifth request, and `push` returns that count, hence the 5 below.
  streams[0]?.cancel();
  await vi.waitFor(() => expect(open).toHaveLength(5));
  open[4]?.end();
  expect(await readAll(streams[5]!)).toEqual([5]);
  await vi.waitFor(() => expect(open).toHaveLength(6));
  // The queue is shared by all clients, so a stream left open would keep its turn.
  for (const stream of streams) stream.cancel();
});

function speakHttp2() {
  vi.stubGlobal("location", { origin: "https://app.example" });
  const file = { name: "https://app.example/main.js", nextHopProtocol: "h2" } as never;
  return vi.spyOn(performance, "getEntriesByType").mockReturnValue([file]);
}

test("over HTTP/2 no stream waits", async () => {
  const loaded = speakHttp2();
  const open: ServerResponse[] = [];
  answer = (_, response) => void open.push(response);
  const streams = Array.from({ length: 6 }, () => start());
  await vi.waitFor(() => expect(open).toHaveLength(6));
  for (const stream of streams) stream.cancel();
  loaded.mockRestore();
  vi.unstubAllGlobals();
});

test.each([
  { host: "out of reach", isThere: false, end: [expect.stringMatching(/can't be reached/)] },
  { host: "that is there", isThere: true, end: [1] },
])("no answer for 50 s from a host $host", async ({ isThere, end }) => {
  vi.useFakeTimers();
  const loaded = speakHttp2();
  vi.stubGlobal("fetch", (_: string, { method, signal }: RequestInit) => {
    if (method === "HEAD") return isThere ? Promise.resolve(new Response()) : Promise.reject(new TypeError());
    return new Promise((resolve, reject) => {
      setTimeout(resolve, 50_000, new Response(`{"n":1}\n`));
      signal!.addEventListener("abort", () => reject(signal!.reason));
    });
  });
  const read = readAll(new StreamingApiClient().streamRequest("/chat", {}, (json) => (json as { n: number }).n));
  // This client allows 600 s of silence, so only the watch on the host can end the request early.
  // The error event follows the failure by 100 ms on the same fake clock, so the failure has to
  // come within 49.9 s.
  await vi.advanceTimersByTimeAsync(50_000);
  expect(await read).toEqual(end);
  loaded.mockRestore();
  vi.unstubAllGlobals();
  vi.useRealTimers();
});
