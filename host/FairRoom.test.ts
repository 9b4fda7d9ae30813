/*
 * Checks both sides of the room: who is cut off when it is full, and in which order waiting work
 * begins. Plain streams serve as guests, and a list of names records what has begun.
 */
import { once } from "node:events";
import { PassThrough } from "node:stream";
import { setImmediate as turn } from "node:timers/promises";
import { expect, onTestFinished, test, vi } from "vitest";
import { FairRoom } from "./FairRoom";

test("the network with the most loses the oldest when there is no room, also with many addresses of one network", async () => {
  const room = new FairRoom(4);
  const enter = (address: string) => {
    const guest = new PassThrough();
    room.enter(address, guest);
    return guest;
  };
  const quiet = enter("10.0.0.1");
  // All four share their first 64 bits and count as one network. With the quiet guest the first
  // three fill the room, so the fourth costs `::1` its place, and `next` then costs `::2` its own.
  const greedy = ["2001:db8::1", "2001:db8::2", "2001:db8:0:0:9::", "2001:db8::3"].map(enter);
  const next = enter("10.0.0.2");
  expect(greedy.map(({ destroyed }) => destroyed)).toEqual([true, true, false, false]);

  // A guest that leaves makes room.
  greedy[2]!.destroy();
  await once(greedy[2]!, "close");
  const last = enter("10.0.0.3");
  expect([quiet, greedy[3]!, next, last].map(({ destroyed }) => destroyed)).toEqual([false, false, false, false]);
});

test("one network address's many requests let everybody else's go ahead, and none begins that nobody waits for", async () => {
  const room = new FairRoom();
  const begun: string[] = [];
  const ask = (address: string, name: string) => {
    const guest = new PassThrough();
    room.enter(address, guest, () => begun.push(name));
    return guest;
  };
  const [, , gone] = ["a", "b", "c", "d", "e"].map((name) => ask("10.0.0.1", name));
  gone!.destroy();
  // "a" began at once on entering. This lets one turn pass, which begins "b", and lets the room
  // hear that "c" has closed.
  await turn();
  ask("10.0.0.2", "quiet");
  expect(begun).toEqual(["a", "b", "quiet"]);
  await expect.poll(() => begun).toEqual(["a", "b", "quiet", "d", "e"]);
});

test("new connections come in before one network address's many requests go on, but for a moment only", async () => {
  // The clock stands still, but `setImmediate` stays real, so turns pass without any time between
  // them.
  vi.useFakeTimers({ toFake: ["performance"] });
  onTestFinished(() => void vi.useRealTimers());
  const room = new FairRoom();
  const begun: string[] = [];
  for (const name of ["a", "b", "c"]) room.enter("10.0.0.1", new PassThrough(), () => begun.push(name));
  const connect = () => room.enter("10.0.0.2", new PassThrough());
  connect();
  await turn();
  expect(begun).toEqual(["a"]);
  // Far beyond the longest pause of 20 ms, so the second connection can't hold "b" up any more.
  vi.advanceTimersByTime(1000);
  connect();
  await turn();
  expect(begun).toEqual(["a", "b"]);
  await expect.poll(() => begun).toEqual(["a", "b", "c"]);
});
