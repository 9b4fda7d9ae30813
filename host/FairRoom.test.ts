import { once } from "node:events";
import { PassThrough } from "node:stream";
import { expect, test } from "vitest";
import { FairRoom } from "./FairRoom";

test("whoever has the most loses the oldest when there is no room, also with many addresses of one network", async () => {
  const room = new FairRoom(4);
  const enter = (address: string) => {
    const guest = new PassThrough();
    room.enter(address, guest);
    return guest;
  };
  const quiet = enter("10.0.0.1");
  const greedy = ["2001:db8::1", "2001:db8::2", "2001:db8:0:0:9::", "2001:db8::3"].map(enter);
  const next = enter("10.0.0.2");
  expect(greedy.map(({ destroyed }) => destroyed)).toEqual([true, true, false, false]);

  // Whoever leaves makes room.
  greedy[2]!.destroy();
  await once(greedy[2]!, "close");
  const last = enter("10.0.0.3");
  expect([quiet, greedy[3]!, next, last].map(({ destroyed }) => destroyed)).toEqual([false, false, false, false]);
});
