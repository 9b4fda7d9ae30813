import { buffer } from "node:stream/consumers";
import { afterEach, expect, test, vi } from "vitest";
import { markOf } from "../sessions";
import { browse, listen, startTestHost } from "../testHost";
import { framePolicy } from "./framePolicy";
import { insertFirst } from "./insertFirst";

afterEach(() => {
  vi.useRealTimers();
});

type TestHost = Awaited<ReturnType<typeof startTestHost>>;

async function addressFor(host: TestHost, url: string, session: string): Promise<string> {
  const cookie = `s_${markOf(session)}=${session}`;
  const headers = { "content-type": "application/json", cookie, "x-session": markOf(session) };
  const response = await host.fetch("/pages", { method: "POST", body: JSON.stringify({ url }), headers });
  return ((await response.json()) as { address: string }).address;
}

const cookiesIn = (opened: Awaited<ReturnType<typeof browse>>) =>
  opened.cookies.map((cookie) => cookie.split(";")[0]).join("; ");

test("a page opens under its own host name with its session, its cookies and the bridge", async () => {
  const service = await listen((request, response) => {
    response.writeHead(200, {
      "content-type": "text/html",
      "x-frame-options": "DENY",
      "content-security-policy": "default-src 'self'; frame-ancestors 'none'",
      "set-cookie": "seen=1; Domain=example.com; SameSite=Lax",
    });
    response.end(`<!doctype html><p>${request.url} ${request.headers.cookie}</p>`);
  });
  const host = await startTestHost(service.url);
  const address = await addressFor(host, `${service.url}/feedback?locale=en`, "abc");
  const { origin } = new URL(address);
  expect(new URL(await addressFor(host, `${service.url}/feedback`, "abc")).origin).toBe(origin);
  expect(new URL(await addressFor(host, `${service.url}/feedback`, "other")).origin).not.toBe(origin);

  const opened = await browse(address);
  expect([opened.status, opened.headers.location]).toEqual([303, "/feedback?locale=en"]);
  for (const cookie of opened.cookies) expect(cookie).toMatch(/HttpOnly; SameSite=None; Secure; Partitioned$/);
  const cookie = cookiesIn(opened);

  const page = await browse(`${origin}/feedback?locale=en`, { cookie, "sec-fetch-dest": "iframe" });
  expect(page.body).toMatch(/^<!doctype html><script src="\/_host\/bridge.js" [^>]*><\/script><p>/);
  expect(page.body).toContain("<p>/feedback?locale=en session_id=abc</p>");
  expect(page.cookies).toEqual(["seen=1; SameSite=None; Secure; Partitioned"]);
  expect(page.headers["x-frame-options"]).toBeUndefined();
  expect(page.headers["content-security-policy"]).toBe(
    `default-src 'self' ${origin}/_host/bridge.js; frame-ancestors 'self' ${host.url}`,
  );

  expect((await browse(`${origin}/feedback`)).status).toBe(403);
  const elsewhere = origin.replace(/-\w+/, `-${"0".repeat(32)}`);
  expect((await browse(elsewhere + new URL(address).pathname)).status).toBe(403);
  vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 61_000 });
  expect((await browse(address)).status).toBe(403);
});

test.each([
  ["/terms", "none", 403, 403],
  ["/login?x=1", "none", 200, 200],
  ["/feedback", "session_id=abc", 200, 200],
])("what the scripts of %s may do: session %s, to the API %s, with POST %s", async (path, session, api, post) => {
  const service = await listen((request, response) => response.end(request.headers.cookie || "none"));
  const host = await startTestHost(service.url);
  const address = await addressFor(host, service.url + path, "abc");
  const { origin } = new URL(address);
  const cookie = cookiesIn(await browse(address));
  expect((await browse(origin + path, { cookie })).body).toBe(session);
  expect((await browse(`${origin}/api/user/me`, { cookie })).status).toBe(api);
  expect((await browse(origin + path, { cookie }, "POST")).status).toBe(post);
});

test("a page is still open after a restart, and a tab of its own opens at the public address", async () => {
  const service = await listen((_, response) => response.end("here"));
  const environment = { SECRET: "kept", PAGES_URL: "http://*.pages.example", PRODUCTION_HOSTS: "web=www.example.com" };
  const [first, second] = [
    await startTestHost(service.url, environment),
    await startTestHost(service.url, environment),
  ];
  const address = new URL(await addressFor(first, `${service.url}/terms`, "abc"));
  const at = (host: TestHost, path: string, headers = {}) =>
    browse(new URL(host.url).origin + path, { host: address.host, ...headers });
  const cookie = cookiesIn(await at(first, address.pathname));
  expect((await at(second, "/terms", { cookie })).body).toBe("here");
  const tab = await at(second, "/terms?x=1", { cookie, "sec-fetch-dest": "document" });
  expect([tab.status, tab.headers.location]).toEqual([303, "https://www.example.com/terms?x=1"]);
});

test("a frame tells the app that its page can't be had", async () => {
  const host = await startTestHost("http://127.0.0.1:1");
  const address = await addressFor(host, "http://127.0.0.1:1/terms", "abc");
  const cookie = cookiesIn(await browse(address));
  const page = await browse(`${new URL(address).origin}/terms`, { cookie, "sec-fetch-dest": "iframe" });
  expect([page.status, page.body]).toEqual([502, expect.stringContaining("data-failed")]);
});

test("only the service's own pages are shown", async () => {
  const host = await startTestHost("http://127.0.0.1:1");
  const response = await host.fetch("/pages", {
    method: "POST",
    body: JSON.stringify({ url: "https://elsewhere.example/" }),
    headers: { "content-type": "application/json" },
  });
  expect(response.status).toBe(400);
});

test.each([
  ["", "frame-ancestors 'self' A"],
  ["script-src 'none'; frame-ancestors x", "script-src B; frame-ancestors 'self' A"],
  ["default-src *; script-src-elem c", "default-src *; script-src-elem c B; frame-ancestors 'self' A"],
  ["img-src a, script-src b", "img-src a; frame-ancestors 'self' A, script-src b B; frame-ancestors 'self' A"],
])("the policy %j becomes %j", (policy, framed) => {
  expect(framePolicy(policy, "A", "B")).toBe(framed);
});

test.each([
  [["<!DOCT", "YPE html><html>"], "<!DOCTYPE html><x><html>"],
  [["\ufeff<!-- é --><!doctype html>", "é"], "\ufeff<!-- é --><!doctype html><x>é"],
  [["<p>", "no type"], "<x><p>no type"],
])("the tag comes first in %j", async (chunks, whole) => {
  const stream = insertFirst("<x>");
  for (const chunk of chunks) stream.write(chunk);
  stream.end();
  expect((await buffer(stream)).toString()).toBe(whole);
});
