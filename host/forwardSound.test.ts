/*
 * Plays the page with a real websocket and the service with a bare HTTP server, and checks how the
 * host turns the one's messages into the other's POST. A test opens a socket, waits until the
 * request has arrived and then steers both ends by hand, since `requests` keeps the service's
 * request and response. The close code tells the outcome: 1000 for a whole answer, 1011 for a
 * failed one and 1006 for a connection that was cut.
 */
import { once } from "node:events";
import type { IncomingMessage, ServerResponse } from "node:http";
import { buffer } from "node:stream/consumers";
import { setTimeout as wait } from "node:timers/promises";
import { expect, test } from "vitest";
import { WebSocket } from "ws";
import { markOf } from "./sessions";
import { listen, startTestHost } from "./testHost";

const path = "/api/audio_translate/create_stream_task";
const query =
  "language=en&target_language=de&encoding=LINEAR16&sample_rate_hertz=16000&task_uid=task:1&X-Time-Zone=GMT%2B1";

async function openSound(url: string, search = query): Promise<WebSocket> {
  const id = "session-1";
  // The token names the cookie that holds the session, so both are made from the same id. The
  // content-length mustn't reach the service beside a chunked body.
  const socket = new WebSocket(`${url.replace("http", "ws")}${path}?${search}&token=${markOf(id)}`, {
    origin: url,
    headers: { cookie: `s_${markOf(id)}=${id}`, "content-length": "0" },
  });
  await once(socket, "open");
  return socket;
}

/** A host, and each request that reaches the service behind it. */
async function start(environment = {}) {
  const requests: [IncomingMessage, ServerResponse][] = [];
  const { url } = await listen((...exchange) => requests.push(exchange));
  // The websocket is open before the service has been asked, so a test must wait before it reads
  // `requests[0]`.
  const arrived = () => expect.poll(() => requests.length).toBeGreaterThan(0);
  return { host: await startTestHost(url, environment), requests, arrived };
}

test("sound reaches the service while one speaks, and the answer comes back with its type", async () => {
  const { host, requests, arrived } = await start();
  const socket = await openSound(host.url);
  const messages: unknown[] = [];
  socket.on("message", (data, isBinary) => messages.push(isBinary ? data : JSON.parse(String(data))));
  socket.send(new Uint8Array([1, 2]));
  await arrived();
  const [request, response] = requests[0]!;
  // Nothing has ended the body yet, so this piece can only come through if the host passes sound
  // on at once.
  expect((await once(request, "data"))[0]).toEqual(Buffer.from([1, 2]));
  expect([request.method, request.url, request.headers]).toMatchObject([
    "POST",
    path,
    {
      cookie: "session_id=session-1",
      "content-type": "application/octet-stream",
      "transfer-encoding": "chunked",
      language: "en",
      sample_rate_hertz: "16000",
      task_uid: "task:1",
      "x-time-zone": "GMT+1",
    },
  ]);
  expect(Object.keys(request.headers).filter((name) => name.startsWith("sec-") || name === "token")).toEqual([]);

  socket.send(new Uint8Array([3, 4]));
  socket.send("end");
  // The first piece was taken above, so the rest is 3 and 4. Without the text "end" this would
  // wait for more.
  expect(await buffer(request)).toEqual(Buffer.from([3, 4]));
  response.writeHead(200, { "content-type": "audio/mpeg" }).end("voice");
  expect((await once(socket, "close"))[0]).toBe(1000);
  expect(messages).toEqual([{ status: 200, type: "audio/mpeg" }, Buffer.from("voice")]);
});

test("half a sentence, a cut answer and a service that is down end as failures", async () => {
  const { host, requests, arrived } = await start();
  const left = await openSound(host.url);
  left.send(new Uint8Array(2));
  await arrived();
  // Breaks off without "end", so the service must see an aborted body and not a finished one.
  left.terminate();
  await expect(buffer(requests[0]![0])).rejects.toThrow("aborted");

  const cut = await openSound(host.url);
  cut.send("end");
  await expect.poll(() => requests.length).toBe(2);
  // Nine bytes are promised and three sent, which leaves the answer incomplete when it is
  // destroyed.
  requests[1]![1].writeHead(200, { "content-length": 9 }).write("voi");
  await once(cut, "message");
  requests[1]![1].destroy();
  expect((await once(cut, "close"))[0]).toBe(1011);

  const down = await startTestHost("http://127.0.0.1:1");
  expect((await once(await openSound(down.url), "close"))[0]).toBe(1011);
});

test("only the headers of this call go along", async () => {
  const { host } = await start({ DEBUG_BUILD: "1" });
  // Two names that aren't on the list, a value with a line break, and a proxy whose space passes
  // as a header's value but not in a URL.
  for (const search of ["language=en&cookie=x", "host=x", "language=en%0D%0Ax:y", "x-developer-proxy=a%20b"]) {
    await expect(openSound(host.url, search)).rejects.toThrow("400");
  }
  // To read so many would hold up everybody else.
  await expect(openSound(host.url, "language=a&".repeat(2 ** 14))).rejects.toThrow("414");
});

test("a page that sends its sound byte by byte is cut off", async () => {
  const { host } = await start();
  const socket = await openSound(host.url);
  // A hundred short messages are let through and the next one ends the socket, with no close
  // frame. The page reports that as 1006.
  for (let count = 0; count < 1000; count++) socket.send(new Uint8Array(1));
  expect((await once(socket, "close"))[0]).toBe(1006);
});

test("a service that doesn't listen holds the page back, which still hears the end", async () => {
  const { host, requests, arrived } = await start();
  const socket = await openSound(host.url);
  await arrived();
  requests[0]![0].pause();
  const piece = new Uint8Array(2 ** 15);
  // 2000 pieces of 32 KiB are about 65 MB. More than 16 MB of them must still lie with the page,
  // which shows that the host stopped reading.
  for (let count = 0; count < 2000; count++) socket.send(piece);
  await wait(500);
  expect(socket.bufferedAmount).toBeGreaterThan(2 ** 24);
  requests[0]![1].destroy();
  expect((await once(socket, "close"))[0]).toBe(1011);
});
