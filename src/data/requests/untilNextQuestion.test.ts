/*
 * Runs the wait before a repeated question on fake time, with a network status and an app state
 * that the test sets by hand.
 */
import { expect, test, vi } from "vitest";
import { replaceService } from "../../foundation/services";
import { lifeCycle } from "../../platform/lifeCycle";
import { ValueStream } from "../../platform/ValueStream";
import { untilNextQuestion } from "./untilNextQuestion";

test("the next question waits for the network, and no longer than until the app is back", async () => {
  vi.useFakeTimers();
  const status = new ValueStream("none");
  replaceService("connectionManager", () => ({ status, startConnectionWatch() {} }) as never);
  const asked: string[] = [];
  const ask = (name: string) => untilNextQuestion(1000, new AbortController().signal).then(() => asked.push(name));
  ask("in the network");
  // The 1000 ms timer fires in here and does nothing while offline, so the wait now hangs on the
  // events alone.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(asked).toEqual([]);
  status.set("connected");
  await vi.advanceTimersByTimeAsync(0);
  expect(asked).toEqual(["in the network"]);

  ask("in the app");
  lifeCycle.state.set("paused");
  // The clock stands still from here on, so the timer can't have ended this wait.
  await vi.advanceTimersByTimeAsync(0);
  expect(asked).toHaveLength(1);
  lifeCycle.state.set("resumed");
  await vi.advanceTimersByTimeAsync(0);
  expect(asked).toEqual(["in the network", "in the app"]);
  vi.useRealTimers();
});
