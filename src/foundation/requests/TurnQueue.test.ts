/*
 * An `enter` whose signal has already fired must take up no turn, as no later event would give it
 * back.
 */
import { expect, test } from "vitest";
import { TurnQueue } from "./TurnQueue";

test("a request that ended before it could begin keeps no other waiting", async () => {
  const turns = new TurnQueue(1);
  await turns.enter(AbortSignal.abort());
  const next = turns.enter(new AbortController().signal).then(() => "goes");
  expect(await Promise.race([next, new Promise((resolve) => setTimeout(resolve, 5, "waits"))])).toBe("goes");
});
