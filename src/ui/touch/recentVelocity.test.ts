/*
 * Checks the speed along one axis against moves with made-up times.
 */
import { expect, test } from "vitest";
import { recentVelocity } from "./recentVelocity";

const move = (y: number, time: number) => ({ x: 0, y, time });

// First row: at 290 the move at 200 is still recent, so 60 px in 80 ms make 750.
test.each([
  ["the last moments count", [move(0, 0), move(10, 200), move(40, 250), move(70, 280)], 290, 750],
  ["a busy browser reports one move", [move(0, 0), move(60, 120)], 125, 500],
  ["the finger has come to rest", [move(0, 0), move(60, 50)], 200, 0],
  ["it never moved", [move(0, 0)], 10, 0],
])("%s", (_name, moves, now, speed) => expect(recentVelocity(moves, now).y).toBeCloseTo(speed));
