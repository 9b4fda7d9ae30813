/*
 * Puts the host between a small local service and a caller and checks what crosses over: streamed
 * replies, broken connections, headers, origins, sessions and websockets. A test usually starts
 * the service with `listen`, gives its address to `startTestHost` and asks through `host.fetch`.
 * Where the exact bytes or their order on one connection matter, it writes to a raw socket
 * instead. Tests that need an answer at a certain moment keep the service's response and end or
 * destroy it themselves. After a broken exchange several of them ask once more, to see that the
 * host still serves.
 */
import { once } from "node:events";
import type { ServerResponse } from "node:http";
import { type AddressInfo, connect, createServer } from "node:net";
import { text } from "node:stream/consumers";
import { setTimeout as wait } from "node:timers/promises";
import { expect, onTestFinished, test, vi } from "vitest";
import { WebSocket, WebSocketServer } from "ws";
import { heldHeaders } from "./HeldHeaders";
import { markOf } from "./sessions";
import { answerWithAddress, browse, hiddenRequest, listen, startTestHost } from "./testHost";

const encode = (text: string) => new TextEncoder().encode(text);

test("each line of a reply arrives when it is sent, and a cut reply fails", async () => {
  let reply!: ServerResponse;
  const service = await listen((_, response) => {
    reply = response;
    // Sends the head before there is a body, so that the fetch below resolves while the reply is
    // still open.
    response.writeHead(200, { "content-type": "text/event-stream" }).flushHeaders();
  });
  const host = await startTestHost(service.url);

  const response = await host.fetch("/api/chat", { method: "POST", body: "{}" });
  expect(response.headers.get("x-accel-buffering")).toBe("no"); // proxies would wait for its end
  const reader = response.body!.getReader();
  for (const line of ['data:{"n":1}\n', 'data:{"n":2}\n']) {
    // The second line is written after the first has been read. A host that gathered the reply
    // would leave the read waiting.
    reply.write(line);
    expect((await reader.read()).value).toEqual(encode(line));
  }
  // The reply is chunked and lacks its last chunk, so the reader must fail and not report a normal
  // end.
  reply.destroy();
  await expect(reader.read()).rejects.toThrow();
});

test("the service sees at once that the browser went away", async () => {
  let reply!: ServerResponse;
  const service = await listen((_, response) => {
    reply = response;
    // A first piece lets the fetch resolve, so that the abort hits a reply that is under way.
    response.write("first\n");
  });
  const host = await startTestHost(service.url);

  const cancel = new AbortController();
  await host.fetch("/api/chat", { signal: cancel.signal });
  cancel.abort();
  // Hangs until the test's time is up if the host keeps its own request open after the browser has
  // gone.
  await once(reply, "close");
});

test("what a page says as it is left reaches a silent service whole, and takes none of the browser's connections", async () => {
  const heard: string[] = [];
  // The service reads the body to its end and doesn't answer, so the 202 below is the host's own.
  const service = await listen(async (request) => heard.push(await text(request)));
  const host = await startTestHost(service.url);
  const headers = { "x-last-word": "1" };
  expect((await host.fetch("/api/event", { method: "POST", headers, body: "goodbye" })).status).toBe(202);
  await expect.poll(() => heard).toEqual(["goodbye"]);
});

test("a silent service has only so many requests open that nobody waits for", async () => {
  const { server, url } = await listen(() => {});
  const host = await startTestHost(url);
  const leave = () => host.fetch("/api/event", { method: "POST", headers: { "x-last-word": "1" }, body: "goodbye" });
  // Three rounds of 70 make 210 requests, ten more than the room for last words ever holds. They
  // come from one address.
  for (let at = 0; at < 3; at++) await Promise.all(Array.from({ length: 70 }, leave));
  const open = () => new Promise((resolve) => server.getConnections((_, count) => resolve(count)));
  await expect.poll(open).toBeLessThanOrEqual(200);
});

test("a body whose sender first wants to hear that it may come reaches the service", async () => {
  const service = await listen(async (request, response) => response.end(await text(request)));
  const host = await startTestHost(service.url);
  const { host: name, port, origin } = new URL(host.url);
  const lines = ["POST /api/x HTTP/1.1", `Host: ${name}`, `Origin: ${origin}`, "Connection: close"];
  const socket = connect(Number(port), "127.0.0.1");
  // The body follows without waiting for "100 Continue". The host still has to deal with the
  // expectation, or the words wouldn't reach the service.
  socket.write(`${lines.join("\r\n")}\r\nExpect: 100-continue\r\nTransfer-Encoding: chunked\r\n\r\n`);
  socket.write("5\r\nwords\r\n0\r\n\r\n");
  expect(await text(socket)).toContain("words");
});

test("a service that is down is a failed connection at once, and is asked again when it is back", async () => {
  const { server, url } = await listen((_, response) => response.end("here"));
  const host = await startTestHost(url);
  // The port must be given up first, so that the next call meets a refused connection.
  await new Promise((resolve) => server.close(resolve));
  const failed = await host.fetch("/api/x");
  // The header tells a failure of the host's connection from a 502 that the service itself might
  // send. The host drops a header of this name from the service's answers.
  expect([failed.status, failed.headers.get("x-host-error")]).toEqual([502, "unreachable"]);

  // The host keeps the address it was started with, so the service has to come back on the same
  // port.
  await listen((_, response) => response.end("back"), Number(new URL(url).port));
  expect(await (await host.fetch("/api/x")).text()).toBe("back");
});

test.each([
  ["an unknown state", "HTTP/1.1 000 none"],
  ["another protocol", "HTTP/1.1 101 Switching Protocols\r\nConnection: Upgrade\r\nUpgrade: x"],
  ["that it will come, again and again", Array(200).fill("HTTP/1.1 102 Processing").join("\r\n\r\n")],
])("%s is no answer, and the host lives on", async (_, answer) => {
  // A plain TCP server writes the status line as it stands, whatever was asked and before a
  // request is even read.
  const service = createServer((socket) => socket.write(`${answer}\r\n\r\n`)).listen(0, "127.0.0.1");
  onTestFinished(() => void service.close());
  await once(service, "listening");
  const url = `http://127.0.0.1:${(service.address() as AddressInfo).port}`;
  const host = await startTestHost(url);
  // Three ways by which the host asks another server. A fault in one of them mustn't leave its
  // caller waiting or end the process for the others.
  const answers = [
    host.fetch("/api/x"),
    host.fetch(`/media?url=${url}/a.png`),
    host.fetch(`/upload?url=${url}/a.log`, { method: "PUT", body: "log" }),
  ];
  expect((await Promise.all(answers)).map(({ status }) => status)).toEqual([502, 502, 502]);
});

test("a refused websocket that breaks off doesn't end the host", async () => {
  const host = await startTestHost("http://127.0.0.1:1");
  const { host: name, port } = new URL(host.url);
  // One path that would lead to the service and one that is none of its own, both asked from a
  // foreign origin.
  for (const path of ["/api/x", "/elsewhere"]) {
    const socket = connect(Number(port), "127.0.0.1").on("error", () => {});
    const lines = [`GET ${path} HTTP/1.1`, `Host: ${name}`, "Origin: https://evil.example"];
    socket.write(`${lines.join("\r\n")}\r\nConnection: Upgrade\r\nUpgrade: websocket\r\n\r\n`);
    await wait(20);
    // Sends a reset in place of a normal end. The wait before it gives the host time to refuse, so
    // the error strikes a socket that it is already done with, and an "error" without a listener
    // would end the process.
    socket.resetAndDestroy();
  }
  // No service listens there, so 502 is the answer of a host that is alive.
  expect((await host.fetch("/api/x")).status).toBe(502);
});

test("a fault's words stand in the log alone, and a log that can't be written doesn't end the host", async () => {
  const host = await startTestHost("http://127.0.0.1:1");
  // Keeps the log out of the test's output and records it for the check below.
  const told = vi.spyOn(process.stderr, "write").mockReturnValue(true);
  onTestFinished(() => told.mockRestore());
  const headers = { "content-type": "application/json", cookie: `s_${markOf("a")}=a` };
  const body = JSON.stringify({ from: "en", to: "de", texts: ["a"] });
  const answer = await host.fetch("/translation", { method: "POST", headers, body });
  expect([answer.status, await answer.text()]).toEqual([500, ""]);
  expect(String(told.mock.calls)).toContain("ECONNREFUSED");
  // Emitting "error" throws when nobody listens for it, so this passes only if a listener is in
  // place on stderr.
  expect(() => process.stderr.emit("error", new Error("The disk is full"))).not.toThrow();
});

test("the service hears the caller's address, from the connection or from the proxy that the settings name", async () => {
  const service = await listen(({ headers }, response) =>
    response.end(JSON.stringify([headers["x-forwarded-for"], headers["x-real-ip"] ?? null])),
  );
  const headers = { "x-forwarded-for": "1.1.1.1, 2.2.2.2", "x-real-ip": "1.1.1.1" };
  for (const [TRUSTED_PROXY, address] of [
    ["", "127.0.0.1"],
    ["10.0.0.1", "127.0.0.1"],
    ["127.0.0.0/8", "2.2.2.2"],
  ] as const) {
    const host = await startTestHost(service.url, { TRUSTED_PROXY });
    // The null stands for x-real-ip, which mustn't reach the service as the caller wrote it.
    expect(await (await host.fetch("/api/x", { headers })).json()).toEqual([address, null]);
  }
});

test("an answer can't act for the app's origin", async () => {
  const service = await listen((_, response) => {
    response
      .writeHead(200, { "content-type": "text/html", "clear-site-data": '"*"', "x-host-error": "forged" })
      .end("<p>");
  });
  const host = await startTestHost(service.url);
  const { headers } = await host.fetch("/api/page");
  // A sandboxed page gets an origin of its own, so scripts in the service's HTML can't use that of
  // the app.
  expect(headers.get("content-security-policy")).toContain("sandbox");
  expect([headers.get("clear-site-data"), headers.get("x-host-error")]).toEqual([null, null]);
});

test("a file's name arrives byte by byte, and no letter of it begins another header", async () => {
  // Cut to one byte, the letters U+010D and U+010A would become a carriage return and a line feed,
  // and "x:" would begin a new header. As UTF-8 they are the bytes C4 8D C4 8A, which `latin1`
  // holds as one character each.
  const name = Buffer.from('attachment; filename="a\u010d\u010ax: é"').toString("latin1");
  const service = await listen(({ socket }) => {
    // Written past `node:http`, so that the bytes of the name reach the host unchanged.
    socket.end(`HTTP/1.1 200 OK\r\ncontent-length: 0\r\ncontent-disposition: ${name}\r\n\r\n`, "latin1");
  });
  const host = await startTestHost(service.url);
  expect((await host.fetch("/api/file")).headers.get("content-disposition")).toBe(name);
});

test("a request in another one's body is no request, and the next user gets their own answer", async () => {
  const host = await startTestHost((await listen(answerWithAddress)).url);
  // The body is a stream, so it has no known length and goes out in chunks. If the host passed on
  // the body without what frames it, the service could read it as a second request, whose answer
  // would then go to whoever uses that connection next.
  const carry = (headers = {}) =>
    host.fetch("/api/carrier", {
      ...{ method: "DELETE", body: new Blob([hiddenRequest]).stream(), duplex: "half" },
      headers,
    });
  expect(await (await carry()).text()).toBe("/api/carrier");
  expect(await (await host.fetch("/api/next")).text()).toBe("/api/next");
  // What tells of the body comes behind all these.
  const many = Object.fromEntries(Array.from({ length: 1000 }, (_, at) => [`x-${at}`, ""]));
  // A request with this many headers is refused. The call after it checks that nothing of its body
  // was left behind for somebody else.
  expect((await carry(many)).status).toBe(431);
  expect(await (await host.fetch("/api/next")).text()).toBe("/api/next");
});

test("cookies may be long, since a page can set them for all names, and other headers may not", async () => {
  const host = await startTestHost((await listen(answerWithAddress)).url);
  const statusWith = async (name: string) =>
    (await host.fetch("/api/x", { headers: { [name]: "*".repeat(500_000) } })).status;
  // Half a million characters are far more than the 16 KiB that Node allows for a request's
  // headers by default, so the limit has to depend on the header's name.
  expect([await statusWith("cookie"), await statusWith("accept-encoding")]).toEqual([200, 431]);
});

test("a connection that asks for hundreds of things before its first answer is closed", async () => {
  let asked = 0;
  const { url } = await listen((_, response) => {
    asked++;
    response.end();
  });
  const host = await startTestHost(url);
  const { host: name, port } = new URL(host.url);
  const socket = connect(Number(port), "127.0.0.1").on("error", () => {});
  // All 300 are sent at once, without reading an answer in between.
  socket.write(`GET /api/x HTTP/1.1\r\nHost: ${name}\r\nOrigin: ${host.url}\r\n\r\n`.repeat(300));
  // A socket that nobody reads may not come to its "close", hence the `resume`.
  await new Promise((resolve) => socket.on("close", resolve).resume());
  expect(asked).toBeLessThan(300);
  // Closing that connection mustn't shut out the same caller's next one.
  expect((await host.fetch("/api/x")).status).toBe(200);
});

test("requests that ask for something odd wait no more than others", async () => {
  const host = await startTestHost((await listen(() => {})).url);
  const { host: name, port } = new URL(host.url);
  // Node treats these two apart from ordinary requests: an expectation that it doesn't know, and
  // an HTTP/1.1 request without a Host.
  for (const headers of [`Host: ${name}\r\nExpect: more\r\n`, "X-Host: none\r\n"]) {
    const socket = connect(Number(port), "127.0.0.1").on("error", () => {});
    onTestFinished(() => void socket.destroy());
    const isClosed = new Promise((resolve) => socket.on("close", () => resolve("closed")).resume());
    // The service doesn't answer this one, so the fifty behind it have to wait for their turn.
    socket.write(`GET /api/x HTTP/1.1\r\nHost: ${name}\r\nOrigin: ${host.url}\r\n\r\n`);
    socket.write(`GET /api/x HTTP/1.1\r\n${headers}\r\n`.repeat(50));
    // Two seconds are the limit for the host to close the connection. The headers stand on both
    // sides so that a failure shows which case it was.
    expect([headers, await Promise.race([isClosed, wait(2000)])]).toEqual([headers, "closed"]);
  }
});

test("a body of single letters arrives whole, and the service gets it in larger pieces", async () => {
  let pieces = 0;
  const { url } = await listen((request, response) => {
    let body = "";
    request.on("data", (piece) => {
      body += piece;
      pieces++;
    });
    // The digits 0 to 9 come round 5000 times. The first number is 50000 if nothing is lost, and
    // the second is 0 if nothing has changed places.
    request.on("end", () => response.end(`${body.length} ${body.replaceAll("0123456789", "").length}`));
  });
  const host = await startTestHost(url);
  const { host: name, port } = new URL(host.url);
  const socket = connect(Number(port), "127.0.0.1");
  onTestFinished(() => void socket.destroy());
  // A chunk for each digit: its length, 1, and then the digit itself.
  const letters = Array.from({ length: 50_000 }, (_, at) => `1\r\n${at % 10}\r\n`).join("");
  const ask = (origin: string) =>
    socket.write(
      `POST /api/x HTTP/1.1\r\nHost: ${name}\r\nOrigin: ${origin}\r\nTransfer-Encoding: chunked\r\n\r\n${letters}0\r\n\r\n`,
    );
  let answers = "";
  socket.on("data", (text) => {
    answers += text;
  });
  ask("https://evil.example"); // its body passes unread
  ask(host.url);
  // Both requests share one connection, so the 403 must come first, and the second request is
  // found only if the first one's body was read past correctly.
  await expect.poll(() => answers).toMatch(/^HTTP\/1.1 403 .*HTTP\/1.1 200 .*\r\n50000 0$/s);
  // The 50,000 chunks must have been joined on the way, at more than 50 letters a piece on
  // average.
  expect(pieces).toBeLessThan(1000);
});

test("what a connection asks ahead waits for its turn, and isn't begun when the connection has closed", async () => {
  const asked: ServerResponse[] = [];
  const { url } = await listen((_, response) => asked.push(response));
  const host = await startTestHost(url);
  const { host: name, port } = new URL(host.url);
  const socket = connect(Number(port), "127.0.0.1").on("error", () => {});
  // Three requests in one go, of which the service may see the second only once the first is
  // answered.
  socket.write(`GET /api/x HTTP/1.1\r\nHost: ${name}\r\nOrigin: ${host.url}\r\n\r\n`.repeat(3));
  await expect.poll(() => asked.length).toBe(1);
  asked[0]!.end();
  await expect.poll(() => asked.length).toBe(2);
  socket.destroy();
  await once(asked[1]!, "close");
  // Gives a third request the time to turn up, as the check below would otherwise pass too early.
  await wait(20);
  expect(asked).toHaveLength(2);
});

test("what waits on a connection hears that it has closed, also when a websocket was asked for behind it", async () => {
  const closed: string[] = [];
  // Stands in for the real `hold` and leaves the requests waiting. It notes the address of each
  // one whose answer is told of the close.
  const held = vi.spyOn(heldHeaders, "hold").mockImplementation((_, { url }, answer) => {
    answer.once("close", () => closed.push(url!));
  });
  onTestFinished(() => held.mockRestore());
  const host = await startTestHost((await listen(() => {})).url);
  const { host: name, port } = new URL(host.url);
  const socket = connect(Number(port), "127.0.0.1").on("error", () => {});
  const lines = (path: string) => `GET ${path} HTTP/1.1\r\nHost: ${name}\r\nOrigin: ${host.url}\r\n`;
  socket.write(`${lines("/api/1")}\r\n${lines("/api/2")}\r\n${lines("/api/3")}\r\n`);
  socket.write(`${lines("/none")}Connection: Upgrade\r\nUpgrade: websocket\r\n\r\n`);
  // The order in which they hear of it doesn't matter, hence the sorting. The test doesn't close
  // the socket itself.
  await expect.poll(() => closed.sort()).toEqual(["/api/1", "/api/2", "/api/3", "/none"]);
});

test("requests of other pages are refused", async () => {
  const service = await listen((_, response) => response.end("secret"));
  const host = await startTestHost(service.url);
  const port = new URL(host.url).port;
  // Either header can show that a request is the app's own. A foreign origin is refused even if it
  // is a name under localhost with the same port, and so is a request that says nothing of where
  // it comes from. A script is refused also from the same origin.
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
    // Another name for this machine has pages, too, and they ask for what is of their own origin.
    const url = host.url.replace("localhost", "127.0.0.1");
    // The browser's "same-origin" is true here, so the host must look at the name it was called by
    // as well.
    expect((await fetch(url + path, { headers: { "sec-fetch-site": "same-origin" } })).status).toBe(403);
  }
});

test("a page opened under a loopback name goes to the app's address, and one that can't be read home", async () => {
  const host = await startTestHost("http://127.0.0.1:1");
  const headers = { "sec-fetch-mode": "navigate" };
  const opened = await browse(`${host.url.replace("localhost", "127.0.0.1")}/home?x=1`, headers);
  // The path and the query have to survive the change of name.
  expect(opened.headers.location).toBe(`${host.url}/home?x=1`);
  expect((await browse(`${host.url}/home`, headers)).status).toBe(404);
  // The last escape lacks a digit, so the path can't be decoded. The page goes to the start and
  // doesn't get an error.
  expect((await browse(`${host.url}/home/chat/%E0%A4%A`, headers)).headers.location).toBe("/");
});

test("a websocket passes both ways with its session, messages and close code", async () => {
  const service = await listen(() => {});
  const sockets = new WebSocketServer({ server: service.server });
  const seen: unknown[] = [];
  sockets.on("connection", (socket, { url, headers }) => {
    seen.push([url, headers.cookie]);
    // The reason repeats the message, so one exchange checks both directions and the close code
    // together.
    socket.on("message", (message) => socket.close(4001, `got ${message}`));
  });
  const host = await startTestHost(service.url);
  // The plus shows where the id is encoded: it becomes %2B in a query, but stays as it is in a
  // cookie.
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
  // On the first path the token is taken out. On the second it is replaced by the session's id, in
  // its old place among the parameters, and the front of the path is dropped. There is no third
  // entry, since the refused socket didn't get as far as the service.
  expect(seen).toEqual([
    ["/api/realtime?v=1", `session_id=${id}`],
    ["/socket.io/?rid=7&token=session%2B1&EIO=3", `session_id=${id}`],
  ]);
});

test("a debug build leads the app's calls through the developer's proxy, a release build doesn't", async () => {
  const service = await listen((request, response) => response.end(String(request.headers["x-developer-proxy"])));
  const proxy = await listen(() => {});
  const seen: unknown[] = [];
  // A request to open a tunnel comes as "connect", with the host and port to reach as its `url`.
  proxy.server.on("connect", ({ url }, socket) => {
    seen.push(url);
    socket.write("HTTP/1.1 200 OK\r\n\r\n");
    // Leads to the service whatever was asked for. The address that the host named is checked at
    // the end.
    const tunnel = connect(Number(new URL(service.url).port), "127.0.0.1");
    socket.pipe(tunnel).pipe(socket);
  });
  for (const DEBUG_BUILD of ["0", "1"]) {
    const host = await startTestHost(service.url, { DEBUG_BUILD });
    const headers = { "x-developer-proxy": new URL(proxy.url).host };
    // "undefined" is the missing header as a string: the service mustn't hear of the proxy in
    // either build.
    expect(await (await host.fetch("/api/x", { headers })).text()).toBe("undefined");
  }
  // One entry for two rounds, so only the debug build went through the proxy.
  expect(seen).toEqual([new URL(service.url).host]);
});
