/*
 * Sends raw requests to a real server that leaves all but `/short` unanswered, so that their
 * headers stay held, and checks whose socket is cut off. The `from` header takes the place of the
 * network address.
 */
import { once } from "node:events";
import type { IncomingMessage } from "node:http";
import { connect } from "node:net";
import { expect, onTestFinished, test } from "vitest";
import { HeldHeaders } from "./HeldHeaders";
import { listen } from "./testHost";

test.each([
  ["long", `long: ${"a".repeat(30_000)}`],
  ["many", Array(300).fill("a: b").join("\r\n")],
])("%s headers of open requests have a limit, and whoever has the most of them loses the oldest", async (_, lines) => {
  // Each request counts for some 30,000 in both cases, as 300 short lines take 102 each. Three
  // fit, a fourth doesn't.
  const headers = new HeldHeaders(100_000);
  const { url, server } = await listen((request, response) => {
    headers.hold(String(request.headers.from), request, response);
    if (request.url === "/short") response.end();
  });
  // Node's usual limit of 16 KiB would refuse the long header before it could be held.
  Object.assign(server, { maxHeaderSize: 2 ** 16 });
  const ask = async (path: string, from: string) => {
    const socket = connect(Number(new URL(url).port), "127.0.0.1");
    onTestFinished(() => void socket.destroy());
    socket.resume().write(`GET ${path} HTTP/1.1\r\nhost: a\r\nfrom: ${from}\r\n${lines}\r\n\r\n`);
    const [request] = (await once(server, "request")) as [IncomingMessage];
    return request.socket;
  };
  const [quiet, oldest, next] = [await ask("/", "b"), await ask("/", "a"), await ask("/", "a")];
  const ended = await ask("/short", "b"); // takes no room afterwards
  await ask("/", "a");
  expect([quiet, oldest, next, ended].map(({ destroyed }) => destroyed)).toEqual([false, true, false, false]);
});
