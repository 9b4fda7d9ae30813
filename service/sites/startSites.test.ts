/*
 * Checks that a request that fails in a site or breaks off on the way costs only its own
 * connection, and that the server still answers the next one.
 */
import { once } from "node:events";
import { connect } from "node:net";
import { expect, onTestFinished, test } from "vitest";
import { startSites } from "./startSites";

test.each([
  ["a site's own fault", "GET /fault HTTP/1.1\r\nHost: odd.test\r\n\r\n"],
  ["a body that breaks off", "POST / HTTP/1.1\r\nHost: odd.test\r\nContent-Length: 9\r\n\r\nhalf"],
])("%s ends that request alone", async (_, request) => {
  const sites = await startSites({
    "odd.test": ({ url }) => {
      if (url.pathname === "/fault") throw new Error("A fault");
      return "A page";
    },
  });
  onTestFinished(() => sites.close());
  const address = sites.addresses["odd.test"]!;
  // Unread data would hold back the "close" event, so whatever comes is thrown away.
  const socket = connect(Number(new URL(address).port), "127.0.0.1").resume();
  // Four of the nine promised bytes are sent before the socket ends.
  socket.write(request, () => request.endsWith("half") && socket.end());
  await once(socket, "close");
  expect((await fetch(address)).status).toBe(404);
});
