/*
 * Runs ApiClient against a local HTTP server whose behaviour each test sets through one shared
 * handler. The tests follow a call from its headers and body through the reading of the reply to
 * the result, and check that failures come back as values. Several handlers change the session,
 * the account or the hiding of bodies before they reply, to show what happens to an answer that
 * comes too late. The log is collected as well, since it must hold no secrets.
 */
import { createServer, type IncomingMessage, type RequestListener, type ServerResponse } from "node:http";
import type { AddressInfo } from "node:net";
import { text as readText } from "node:stream/consumers";
import { afterAll, beforeEach, expect, test, vi } from "vitest";
import { type FakeAccountSession, registerFakeServices } from "../fakeServices";
import { hideBodies } from "../log/loggedBody";
import { addLogListener } from "../log/logger";
import { ApiClient } from "./ApiClient";
import { isCancelled } from "./RequestError";

vi.mock("../startRecord", () => ({
  startRecord: () => ({ version: "1.2.3", publicHosts: { production: { api: "api.example" } } }),
}));

let answer: RequestListener;
/**
 * Looks up the handler at each request, so a test can replace it without restarting the server.
 */
const server = createServer((request, response) => answer(request, response)).listen(0, "127.0.0.1");
await new Promise((resolve) => server.once("listening", resolve));
afterAll(() => server.closeAllConnections());
const client = new ApiClient(`http://127.0.0.1:${(server.address() as AddressInfo).port}/api`);

let account: FakeAccountSession;
const log: string[] = [];
addLogListener(({ message }) => log.push(message));

beforeEach(() => {
  account = registerFakeServices();
  // Emptied in place, because the listener above is added once and keeps pushing to this same
  // array.
  log.length = 0;
});

const json =
  (body: unknown): RequestListener =>
  (_, response) =>
    response.end(JSON.stringify(body));
/**
 * Throws a TypeError when data is null, which serves below as the converter that fails.
 */
const convert = (reply: Record<string, unknown>) => (reply.data as { n: number }).n;

// The expected code and msg show how far the reading got. Both start as -1 and "None", and code is
// set before msg is read: a reply with code 7 and no message gives 7 and "None", while one without
// a code keeps both defaults. A failing converter leaves code 0 beside an error, so callers must
// look at the error, not the code alone.
test.each<[string, RequestListener, object]>([
  ["success", json({ code: 0, msg: "ok", data: { n: 1 } }), { code: 0, msg: "ok", data: 1 }],
  ["a converter that fails", json({ code: 0, msg: "ok", data: null }), { code: 0, msg: "ok", error: /TypeError/ }],
  ["another code", json({ code: 7, msg: "no" }), { code: 7, msg: "no", error: /code: 7, msg: no/ }],
  ["a status of failure", (_, r) => r.writeHead(403).end(), { code: 403, msg: "unexpected status 403", error: /403/ }],
  ["a web page", (_, r) => r.end("<html>"), { code: -1, msg: "None", error: /Response is not a JSON/ }],
  ["a list", json([]), { code: -1, msg: "None", error: /Response is not a JSON/ }],
  ["no code", json({ msg: "ok" }), { code: -1, msg: "None", error: /expected a number/ }],
  ["a text as code", json({ code: "0", msg: "ok" }), { code: -1, msg: "None", error: /expected a number/ }],
  ["no message", json({ code: 7 }), { code: 7, msg: "None", error: /expected a text/ }],
  ["silence", () => {}, { code: -1, msg: "no answer within 0.2 s", error: /RequestError/ }],
  ["silence amid the body", (_, r) => r.write("{"), { code: -1, msg: "no answer within 0.2 s", error: /RequestError/ }],
  ["a lost connection", (_, r) => r.destroy(), { code: -1, msg: "fetch failed", error: /RequestError/ }],
  [
    "the host's word that the service can't be reached",
    (_, r) => r.writeHead(502, { "x-host-error": "unreachable" }).end(),
    { code: -1, msg: "The service can't be reached: unreachable", error: /RequestError/ },
  ],
])("%s", async (name, service, expected) => {
  answer = service;
  // Only the silent rows are meant to time out. The second of them sends its headers and one byte
  // first, so the limit must also cover the reading of the body.
  const timeout = name.startsWith("silence") ? 200 : 5000; // a busy machine takes its time
  const { error, ...result } = await client.executeRequest("POST", "/x", { convert, timeout });
  expect({ ...result, ...(error ? { error: String(error) } : {}) }).toEqual(
    "error" in expected ? { ...expected, error: expect.stringMatching(expected.error as RegExp) } : expected,
  );
  // None of these failures, not even the status 403, may sign the account out.
  expect(account.logouts).toEqual([]);
});

test("sends the query of a GET, the body of a POST, and who asks", async () => {
  const requests: [IncomingMessage, string][] = [];
  answer = async (request, response) => {
    requests.push([request, await readText(request)]);
    response.end(`{"code":0,"msg":""}`);
  };
  // The undefined field must vanish from the query instead of being sent as the text "undefined".
  await client.executeRequest("GET", "/list", { parameters: { page: 2, of: undefined }, convert });
  // Without parameters a POST still carries a JSON body, the word null.
  await client.executeRequest("POST", "/none", { convert });
  await client.executeRequest("POST", "/some", { parameters: { name: "ä" }, convert });
  expect(requests.map(([{ method, url }, body]) => `${method} ${url} ${body}`)).toEqual([
    "GET /api/list?page=2 ",
    "POST /api/none null",
    `POST /api/some {"name":"ä"}`,
  ]);
  expect(requests[0]?.[0].headers).toMatchObject({
    "x-session": "mark1",
    "x-client-type": "android",
    "x-client-version": "1.2.3",
    "x-client-locale": "en",
    "x-client-id": expect.stringMatching(/^[\da-f]{8}-/),
    "x-product-name": "tessor-app",
    "x-time-zone": expect.stringMatching(/^[\w/]+;-?\d+$/),
  });
});

test("a refused session signs the account out before the caller hears of it", async () => {
  answer = json({ code: 30025, msg: "gone" });
  const result = await client.executeRequest("POST", "/x", { convert });
  // The client awaits checkSession before it returns the failure, so the sign-out is already noted
  // here.
  expect(account.logouts).toEqual([30025]);
  expect(result).toMatchObject({ code: 30025, msg: "gone" });
});

test("a reply hands over a new session", async () => {
  answer = (_, response) => response.setHeader("x-session", "mark2").end(`{"code":0,"msg":""}`);
  await client.executeRequest("POST", "/sign_in", { convert });
  expect(account.sessionMark).toBe("mark2");
});

test("a late reply of an earlier session neither signs out nor replaces the present one", async () => {
  answer = (_, response) => {
    // Changes the session while the request is under way, so the reply belongs to the earlier one.
    // Its code still reaches the caller, but its header must not overwrite the new mark.
    account.sessionMark = "of another account";
    response.setHeader("x-session", "mark2").end(`{"code":403,"msg":""}`);
  };
  expect(await client.executeRequest("POST", "/x", { convert })).toMatchObject({ code: 403 });
  expect(account.logouts).toEqual([]);
  expect(account.sessionMark).toBe("of another account");
});

test("an answer for an account that has been left reaches nobody", async () => {
  answer = (_, response) => {
    // The switch happens before the reply. executeRequest took hold of the account at the start,
    // sees that it has ended and returns the cancelled result in place of the data.
    account.activeUserUid = "u2";
    response.end('{"code":0,"msg":"ok","data":{"n":1}}');
  };
  const { data, error } = await client.executeRequest("POST", "/x", { convert });
  expect([data, isCancelled(error)]).toEqual([undefined, true]);
});

test("logs the remote address and bodies without secrets, even where the line is cut", async () => {
  answer = json({ code: 0, msg: "", token: "new secret", data: "x".repeat(3000) });
  // The 1890 letters push the password close to the 2000 characters at which logLine cuts. Masking
  // has to come before the cut, or half a secret without its closing quote could slip past it.
  const parameters = { auth_code: "old secret", text: "x".repeat(1890), password: "cut secret", rest: "x".repeat(99) };
  await client.executeRequest("POST", "/sign_in", { parameters, convert: () => 1 });
  await client.executeRequest("GET", "/list", { parameters: { page: 2 }, convert: () => 1 });
  expect(log.join("\n")).not.toMatch(/secret|127\.0\.0\.1/);
  const [request, reply, get] = log.filter((line) => /RE(Q|SP)\[/.test(line));
  expect(request).toMatch(
    /^<network> REQ\[\d+\| POST\] => https:\/\/api\.example\/api\/sign_in\{\} DATA: \{"auth_code"/,
  );
  // The cut applies to the line alone; the logger puts its "<network> " in front afterwards.
  expect(request).toHaveLength("<network> ".length + 2000);
  expect(reply).toMatch(/^<network> RESP\[\d+\| 200\] <= https:\/\/api\.example\/api\/sign_in DATA: \{"code":0/);
  expect(get).toMatch(/\/list\{page: 2\}$/);
});

test.each([
  ["a temporary chat", true],
  ["the account", false],
])("what is answered after the end of %s stays out of the log", async (_, isTemporary) => {
  answer = (_, response) => {
    // Hiding ends before the reply is logged. The request took its loggedBody when it began, and
    // that one must still withhold the text.
    if (isTemporary) hideBodies(false);
    else account.activeUserUid = "u2";
    response.end('{"code":0,"msg":"","data":"private"}');
  };
  hideBodies(isTemporary);
  await client.executeRequest("POST", "/x", { convert });
  expect(log.join("\n")).not.toContain("private");
});

test("a silent service keeps four calls waiting at most, so that the browser can still load files", async () => {
  // Holds the replies unfinished, so that each call that reached the server keeps its turn.
  const open: ServerResponse[] = [];
  answer = (_, response) => void open.push(response);
  const calls = Array.from({ length: 6 }, () => client.executeRequest("POST", "/x", { convert: () => 1 }));
  await vi.waitFor(() => expect(open).toHaveLength(4));
  // Waits a little longer, since a fifth call might only be slow to arrive.
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(open).toHaveLength(4);
  const reply = `{"code":0,"msg":""}`;
  // A finished reply ends its request, which gives the turn to one of the two calls still waiting.
  open[0]?.end(reply);
  await vi.waitFor(() => expect(open).toHaveLength(5));
  // The sixth call arrives only once another turn is free, so from here on the server must answer
  // at once or that call would hang.
  answer = (_, response) => response.end(reply);
  for (const response of open) response.end(reply);
  expect((await Promise.all(calls)).map(({ code }) => code)).toEqual([0, 0, 0, 0, 0, 0]);
});
