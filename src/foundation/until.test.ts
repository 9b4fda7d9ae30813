/*
 * Checks with two streams that a wait ends by its condition or by its signal, and that the sources
 * are no longer listened to afterwards.
 */
import { expect, test } from "vitest";
import { ValueStream } from "../platform/ValueStream";
import { anyOf, until } from "./until";

test("waiting ends when it is so, or is given up, and nobody listens any longer", async () => {
  const [count, other] = [new ValueStream(0), new ValueStream(0)];
  let looks = 0;
  const isSo = () => {
    looks++;
    return count.value >= 2;
  };
  const givenUp = new AbortController();
  const [counted, left] = [until(anyOf(count, other), isSo), until(count, () => false, givenUp.signal)];
  count.set(1);
  count.set(2);
  await counted;
  other.set(1);
  // One look comes before subscribing and one with each set of `count`, the second of which ends
  // the wait. `other.set(1)` adds none, as ending leaves both sources.
  expect(looks).toBe(3);
  givenUp.abort();
  await left;
  await until(count, () => false, givenUp.signal);
});
