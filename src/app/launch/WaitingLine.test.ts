/*
 * Checks the order in which a `WaitingLine` hands out its things, across a failing handler and a
 * change of handlers.
 */
import { expect, test } from "vitest";
import { WaitingLine } from "./WaitingLine";

test("each thing is handled once, in its turn, by the handler of that time", async () => {
  const line = new WaitingLine<string>();
  const seen: string[] = [];
  const deal = (name: string) => async (thing: string) => {
    seen.push(`${name} begins ${thing}`);
    await undefined;
    seen.push(`${name} ends ${thing}`);
    // The error comes after "ends a" is noted, so the list also proves that "b" still gets its
    // turn.
    if (thing === "a") throw new Error("it is broken");
  };
  const [first, second] = [new AbortController(), new AbortController()];
  line.add("a");
  line.handle(deal("first"), first.signal);
  // "b" arrives while "a" is still being handled. The loop already running takes it.
  line.add("b");
  await line.done;
  first.abort();
  line.add("c");
  await line.done;
  expect(line.isEmpty).toBe(false);
  line.handle(deal("second"), second.signal);
  first.abort();
  await line.done;
  expect(seen).toEqual(
    ["first a", "first b", "second c"].flatMap((each) => {
      const [name, thing] = each.split(" ");
      return [`${name} begins ${thing}`, `${name} ends ${thing}`];
    }),
  );
});
