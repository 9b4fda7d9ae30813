import { request } from "node:http";
import { buffer, text } from "node:stream/consumers";
import { afterEach, expect, test, vi } from "vitest";
import { markOf } from "../sessions";
import { listen, startTestHost } from "../testHost";
import { framePolicy } from "./framePolicy";
import { insertFirst } from "./insertFirst";

afterEach(() => {
  vi.useRealTimers();
});

/** Asks as a browser does that resolves every name below "localhost" to this machine. */
async function open(address: string, headers: Record<string, string> = {}) {
  const { host, port, pathname, search } = new URL(address);
  return new Promise<{ status: number; cookies: string[]; headers: Record<string, unknown>; body: string }>(
    (resolve, reject) => {
      request({ host: "127.0.0.1", port, path: pathname + search, headers: { host, ...headers } }, async (answer) => {
        const { statusCode, headers } = answer;
        resolve({ status: statusCode!, cookies: headers["set-cookie"] ?? [], headers, body: await text(answer) });
      })
        .on("error", reject)
        .end();
    },
  );
}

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
  const addressFor = async (session: string) => {
    const response = await host.fetch("/pages", {
      method: "POST",
      body: JSON.stringify({ url: `${service.url}/terms?locale=en` }),
      headers: {
        "content-type": "application/json",
        cookie: `s_${markOf(session)}=${session}`,
        "x-session": markOf(session),
      },
    });
    return ((await response.json()) as { address: string }).address;
  };

  const address = await addressFor("abc");
  const { origin } = new URL(address);
  expect(new URL(await addressFor("abc")).origin).toBe(origin);
  expect(new URL(await addressFor("other")).origin).not.toBe(origin);

  const opened = await open(address);
  expect([opened.status, opened.headers.location]).toEqual([303, "/terms?locale=en"]);
  for (const cookie of opened.cookies) expect(cookie).toMatch(/HttpOnly; SameSite=None; Secure; Partitioned$/);
  const cookie = opened.cookies.map((cookie) => cookie.split(";")[0]).join("; ");

  const page = await open(`${origin}/terms?locale=en`, { cookie, "sec-fetch-dest": "iframe" });
  expect(page.body).toMatch(/^<!doctype html><script src="\/_host\/bridge.js" [^>]*><\/script><p>/);
  expect(page.body).toContain("<p>/terms?locale=en session_id=abc</p>");
  expect(page.cookies).toEqual(["seen=1; SameSite=None; Secure; Partitioned"]);
  expect(page.headers["x-frame-options"]).toBeUndefined();
  expect(page.headers["content-security-policy"]).toBe(
    `default-src 'self' ${origin}/_host/bridge.js; frame-ancestors 'self' ${host.url}`,
  );

  expect((await open(`${origin}/terms`)).status).toBe(403);
  const elsewhere = origin.replace(/\/\/\w+/, `//${"0".repeat(32)}`);
  expect((await open(elsewhere + new URL(address).pathname)).status).toBe(403);
  vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 61_000 });
  expect((await open(address)).status).toBe(403);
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
