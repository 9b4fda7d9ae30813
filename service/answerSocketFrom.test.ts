/*
 * Tries the service's request and websocket handling over real local connections, with small
 * tables of calls in place of the full ones. Each test starts its own server through serve, which
 * also hands out the Control for planning faults and looking at past requests. For websockets,
 * listen boils a whole connection down to a list of strings, so messages, errors and the closing
 * code can be compared in their order.
 */
import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { Writable } from "node:stream";
import { buffer } from "node:stream/consumers";
import { pipeline } from "node:stream/promises";
import { expect, onTestFinished, test } from "vitest";
import { WebSocket } from "ws";
import { answerFrom, withRawBody } from "./answerFrom";
import { answerSocketFrom } from "./answerSocketFrom";
import type { Calls, LocalService } from "./Call";
import { Control } from "./Control";
import { Refusal } from "./envelope";
import type { Sockets } from "./Sockets";
import { State } from "./State";

/** A service with these calls alone. */
async function serve({ api = {}, sockets = {} }: { api?: Calls; sockets?: Sockets }) {
  const control = new Control(new State());
  // The service has nothing but its control, so calls in these tests can't use its other fields.
  const service = { control } as LocalService;
  const [answer, answerSocket] = [answerFrom({ api, web: {} }), answerSocketFrom(sockets)];
  const server = createServer((request, response) => answer(service, request, response));
  server.on("upgrade", (request, socket, head) => answerSocket(service, request, socket, head));
  // Port 0 lets the system choose a free one, so tests can run side by side.
  await new Promise<void>((resolve) => server.listen(0, "127.0.0.1", resolve));
  onTestFinished(() => void server.close());
  // The address includes "/api" because answerFrom looks into the api table only for such paths.
  // The web table is empty here.
  return { control, address: `127.0.0.1:${(server.address() as AddressInfo).port}/api` };
}

/** All that a websocket brings, and how it ends. */
function listen(address: string, say: readonly string[] = []): Promise<string[]> {
  const socket = new WebSocket(`ws://${address}`);
  const heard: string[] = [];
  socket.on("open", () => say.forEach((message) => void socket.send(message)));
  socket.on("message", (message) => heard.push(String(message)));
  socket.on("error", (error) => heard.push(error.message));
  // The promise never rejects: errors are entries in the list, and the close comes last. Without a
  // reason, trim leaves the bare code, as in "1006".
  return new Promise((resolve) => {
    socket.on("close", (code, reason) => resolve([...heard, `${code} ${reason}`.trim()]));
  });
}

test("a websocket plays answers, breaks as a test wishes, and ends with the reason when its client errs", async () => {
  const { control, address } = await serve({
    sockets: {
      "/talk": (call) => {
        if (call.query.has("stranger")) throw new Refusal(403, "Please sign in");
        call.accept(async ({ say }) => {
          if (say === "bye") throw new Refusal(400, "Nobody says bye");
          await call.play({ parts: [{ type: "heard", say }, { pause: 1 }, "plain"], pace: Infinity });
        });
      },
    },
  });
  // The first message brings two entries, as the pause sends nothing. The second makes the call
  // throw, and its refusal becomes the reason of the close.
  expect(await listen(`${address}/talk`, ['{"say":1}', '{"say":"bye"}'])).toEqual([
    '{"type":"heard","say":1}',
    "plain",
    "1008 Nobody says bye",
  ]);
  expect(control.requests[0]).toMatchObject({ path: "/talk", refusal: "Nobody says bye" });
  expect(await listen(`${address}/talk`, ["no JSON"])).toEqual(["1008 The message is no JSON object"]);
  // A refusal before the socket is accepted is a plain HTTP reply. The client reports its status
  // as an error and then closes with 1006, the code for an end without a closing frame.
  expect(await listen(`${address}/talk?stranger`)).toEqual(["Unexpected server response: 403", "1006"]);
  expect(await listen(`${address}/nowhere`)).toEqual(["Unexpected server response: 404", "1006"]);

  control.failNext("/talk", { status: 503 });
  expect(await listen(`${address}/talk`)).toEqual(["Unexpected server response: 503", "1006"]);
  // The count runs across answers: two messages from the first and one from the second make three,
  // and then the connection breaks.
  control.failNext("/talk", { cutAfter: 3 });
  const broken = await listen(`${address}/talk`, ['{"say":1}', '{"say":2}']);
  expect(broken).toEqual(['{"type":"heard","say":1}', "plain", '{"type":"heard","say":2}', "1006"]);
});

test("a call can read its body as it comes, or refuse it unread", async () => {
  // Every write fails, so pipeline destroys the request it was reading. answerFrom then finds the
  // request errored and destroys the response, which is why the last fetch fails instead of
  // getting a status.
  const fullDisk = new Writable({ write: (_piece, _coding, done) => done(new Error("No space")) });
  const { address } = await serve({
    api: {
      "POST /sound": withRawBody(async ({ request, query }) => {
        if (query.has("stranger")) throw new Refusal(403, "Please sign in");
        if (query.has("kept")) await pipeline(request, fullDisk);
        return { size: (await buffer(request)).length };
      }),
    },
  });
  const send = async (path: string) =>
    (await fetch(`http://${address}${path}`, { method: "POST", body: new Uint8Array(300_000) })).json();
  expect(await send("/sound")).toEqual({ size: 300_000 });
  expect(await send("/sound?stranger")).toMatchObject({ code: 403 });
  await expect(send("/sound?kept")).rejects.toThrow("fetch failed");
});

test("a body that would fill the memory isn't read to its end", async () => {
  const { address } = await serve({});
  // The body is twice the longest allowed, 2 ** 25 bytes against 2 ** 24. No call is needed, since
  // the body is read before the unknown path is answered.
  await expect(fetch(`http://${address}/x`, { method: "POST", body: new Uint8Array(2 ** 25) })).rejects.toThrow();
});
