import { once } from "node:events";
import type { ServerResponse } from "node:http";
import { connect } from "node:net";
import { expect, test } from "vitest";
import { WebSocket, WebSocketServer } from "ws";
import { markOf } from "./sessions";
import { listen, startTestHost } from "./testHost";

const encode = (text: string) => new TextEncoder().encode(text);

test("each line of a reply arrives when it is sent, and a cut reply fails", async () => {
  let reply!: ServerResponse;
  const service = await listen((_, response) => {
    reply = response;
    response.writeHead(200, { "content-type": "text/event-stream" }).flushHeaders();
  });
  const host = await startTestHost(service.url);

  const reader = (await host.fetch("/api/chat", { method: "POST", body: "{}" })).body!.getReader();
  for (const line of ['data:{"n":1}\n', 'data:{"n":2}\n']) {
    reply.write(line);
    expect((await reader.read()).value).toEqual(encode(line));
  }
  reply.destroy();
  await expect(reader.read()).rejects.toThrow();
});

test("the service sees at once that the browser went away", async () => {
  let reply!: ServerResponse;
  const service = await listen((_, response) => {
    reply = response;
    response.write("first\n");
  });
  const host = await startTestHost(service.url);

  const cancel = new AbortController();
  await host.fetch("/api/chat", { signal: cancel.signal });
  cancel.abort();
  await once(reply, "close", { signal: AbortSignal.timeout(500) });
});

test("a service that is down is a failed connection at once, and is asked again when it is back", async () => {
  const { server, url } = await listen((_, response) => response.end("here"));
  const host = await startTestHost(url);
  await new Promise((resolve) => server.close(resolve));
  const failed = await host.fetch("/api/x");
  expect([failed.status, failed.headers.get("x-host-error")]).toEqual([502, "unreachable"]);

  await listen((_, response) => response.end("back"), Number(new URL(url).port));
  expect(await (await host.fetch("/api/x")).text()).toBe("back");
});

test("an answer can't act for the app's origin", async () => {
  const service = await listen((_, response) => {
    response
      .writeHead(200, { "content-type": "text/html", "clear-site-data": '"*"', "x-host-error": "forged" })
      .end("<p>");
  });
  const host = await startTestHost(service.url);
  const { headers } = await host.fetch("/api/page");
  expect(headers.get("content-security-policy")).toContain("sandbox");
  expect([headers.get("clear-site-data"), headers.get("x-host-error")]).toEqual([null, null]);
});

test("requests of other pages are refused", async () => {
  const service = await listen((_, response) => response.end("secret"));
  const host = await startTestHost(service.url);
  const port = new URL(host.url).port;
  const cases: [Record<string, string>, number][] = [
    [{ origin: host.url }, 200],
    [{ "sec-fetch-site": "same-origin" }, 200],
    [{ origin: "https://evil.example" }, 403],
    [{ origin: `http://0123456789abcdef0123456789abcdef.localhost:${port}` }, 403],
    [{ "sec-fetch-site": "same-site" }, 403],
    [{ "sec-fetch-site": "same-origin", "sec-fetch-dest": "script" }, 403],
    [{}, 403],
  ];
  for (const path of ["/api/x", "/service/web/x"]) {
    for (const [headers, status] of cases) {
      expect([headers, (await fetch(host.url + path, { headers })).status]).toEqual([headers, status]);
    }
  }
});

test("a websocket passes both ways with its session, messages and close code", async () => {
  const service = await listen(() => {});
  const sockets = new WebSocketServer({ server: service.server });
  const seen: unknown[] = [];
  sockets.on("connection", (socket, { url, headers }) => {
    seen.push([url, headers.cookie]);
    socket.on("message", (message) => socket.close(4001, `got ${message}`));
  });
  const host = await startTestHost(service.url);
  const [id, mark] = ["session+1", markOf("session+1")];

  async function talk(path: string, origin: string): Promise<unknown[]> {
    const socket = new WebSocket(host.url.replace("http", "ws") + path, {
      origin,
      headers: { cookie: `s_${mark}=${id}` },
    });
    await once(socket, "open");
    socket.send("hello");
    const [code, reason] = await once(socket, "close");
    return [code, String(reason)];
  }
  expect(await talk(`/api/realtime?token=${mark}&v=1`, host.url)).toEqual([4001, "got hello"]);
  expect(await talk(`/service/agent/socket.io/?rid=7&token=${mark}&EIO=3`, host.url)).toEqual([4001, "got hello"]);
  await expect(talk("/api/realtime", "https://evil.example")).rejects.toThrow("403");
  expect(seen).toEqual([
    ["/api/realtime?v=1", `session_id=${id}`],
    ["/socket.io/?rid=7&token=session%2B1&EIO=3", `session_id=${id}`],
  ]);
});

test("a debug build leads the app's calls through the developer's proxy, a release build doesn't", async () => {
  const service = await listen((request, response) => response.end(String(request.headers["x-developer-proxy"])));
  const proxy = await listen(() => {});
  const seen: unknown[] = [];
  proxy.server.on("connect", ({ url }, socket) => {
    seen.push(url);
    socket.write("HTTP/1.1 200 OK\r\n\r\n");
    const tunnel = connect(Number(new URL(service.url).port), "127.0.0.1");
    socket.pipe(tunnel).pipe(socket);
  });
  for (const DEBUG_BUILD of ["0", "1"]) {
    const host = await startTestHost(service.url, { DEBUG_BUILD });
    const headers = { "x-developer-proxy": new URL(proxy.url).host };
    expect(await (await host.fetch("/api/x", { headers })).text()).toBe("undefined");
  }
  expect(seen).toEqual([new URL(service.url).host]);
});
