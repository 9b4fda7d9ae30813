/*
 * Checks which names `FairMemory` forgets, and in what order, by collecting them in its callback.
 */
import { expect, test } from "vitest";
import { FairMemory } from "./FairMemory";

test("a share that has too many loses its oldest, and nobody else's", () => {
  const lost: string[] = [];
  const memory = new FairMemory<number>(3, 100, (name) => lost.push(name));
  memory.set("mira", "tea", 1);
  for (let at = 0; at < 5; at++) {
    memory.set("busy", `b${at}`, at);
    memory.get("b0");
  }
  // Reading b0 each round keeps it newest, so b3 pushes out b1 and b4 pushes out b2.
  expect(lost).toEqual(["b1", "b2"]);
  expect(memory.get("tea")).toBe(1);
});

test("when all are too large, the oldest of whichever share has the most goes, and then of the one not used for longest", () => {
  const lost: string[] = [];
  const memory = new FairMemory<number>(100, 10, (name) => lost.push(name));
  memory.set("mira", "tea", 1, 5);
  for (let at = 0; at < 4; at++) memory.set("busy", `b${at}`, at);
  memory.set("new", "n", 1, 2);
  expect(lost).toEqual(["b0"]);
  memory.set("new", "n", 1, 5); // it has grown
  // 5 + 3 + 5 = 13: busy loses b1 and b2, then all shares have one name and mira's is the longest
  // unused.
  expect(lost).toEqual(["b0", "b1", "b2", "tea"]);
  expect(memory.get("b3")).toBe(3);
});
