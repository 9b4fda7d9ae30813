import { expect, test } from "vitest";
import { TurnQueue } from "./TurnQueue";

test("who has ended before asking keeps nobody waiting", async () => {
  const turns = new TurnQueue(1);
  await turns.enter(AbortSignal.abort());
  const next = turns.enter(new AbortController().signal).then(() => "goes");
  expect(await Promise.race([next, new Promise((resolve) => setTimeout(resolve, 5, "waits"))])).toBe("goes");
});
