import { expect, test } from "vitest";
import { FairMemory } from "./FairMemory";

test("whoever has too much loses their own oldest, and nobody else's", () => {
  const lost: string[] = [];
  const memory = new FairMemory<number>(3, 2, (name) => lost.push(name));
  memory.set("mira", "tea", 1);
  for (let at = 0; at < 5; at++) {
    memory.set("busy", `b${at}`, at);
    memory.get("b0");
  }
  expect(lost).toEqual(["b1", "b2"]);
  expect(memory.get("tea")).toBe(1);
  memory.set("new", "n", 1);
  expect([memory.get("tea"), memory.get("b0")]).toEqual([1, undefined]);
});
