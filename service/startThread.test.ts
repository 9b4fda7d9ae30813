/*
 * Writes a small TypeScript module into a temporary folder and calls it through startThread, to
 * see that answers and errors reach the right callers and that a crash is survived.
 */
import { mkdtemp, rm, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { pathToFileURL } from "node:url";
import { expect, onTestFinished, test } from "vitest";
import { startThread } from "./startThread";

test("a TypeScript file works in a thread, and a new one takes the place of one that has died", async () => {
  const folder = await mkdtemp(join(tmpdir(), "tessor-thread-"));
  onTestFinished(() => rm(folder, { recursive: true }));
  const file = join(folder, "halve.mts");
  await writeFile(
    file,
    `export default function halve(numbers: Float64Array): Float64Array {
      if (numbers.length === 0) throw new RangeError("nothing there");
      if (numbers[0] === 13) setTimeout(() => { throw new Error("dead"); });
      return numbers.map((number: number) => number / 2);
    }`,
  );
  const halve = startThread<(numbers: Float64Array) => Float64Array>(pathToFileURL(file));
  // All three are sent at once and share one thread. The error in the middle must reject its own
  // call only.
  const results = await Promise.allSettled([
    halve(Float64Array.of(4)),
    halve(new Float64Array()),
    halve(Float64Array.of(6)),
  ]);
  expect(results).toMatchObject([
    { value: Float64Array.of(2) },
    { reason: { message: "nothing there" } },
    { value: Float64Array.of(3) },
  ]);
  // For 13 the module throws from a timer, outside the call, which ends the whole thread.
  await halve(Float64Array.of(13)).catch(() => {}); // it may die before its answer is here
  // Calls may still fail until the end of the old thread is noticed, so this asks again until a
  // new one halves 8.
  await expect.poll(() => halve(Float64Array.of(8)).catch(() => undefined)).toEqual(Float64Array.of(4));
});
