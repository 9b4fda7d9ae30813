/*
 * Runs the view model on fake timers against an answer that takes 60 seconds: the wait must end in
 * "failed" first, and the answer must still win afterwards.
 */
import { expect, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { replaceService } from "../../foundation/services";
import { ValueStream } from "../../platform/ValueStream";
import { HomeVideoTabViewModel } from "./HomeVideoTabViewModel";

const answer = { data: { videoPage: { quickActions: [{ key: "a" }] } } };
// Vitest hoists this call above the imports. That works because `answer` is read only when a
// request is made.
vi.mock("../../data/requests/getAppConfigs", () => ({
  getAppConfigs: () => new Promise((resolve) => setTimeout(() => resolve(answer), 60_000)),
}));

test("one can try again when the service is silent for long, and a late answer still counts", async () => {
  vi.useFakeTimers();
  registerFakeServices();
  replaceService("connectionManager", () => ({ status: new ValueStream("connected") }) as never);
  const tab = new HomeVideoTabViewModel();
  vi.advanceTimersByTime(30_000);
  expect(tab.state).toBe("failed");
  // The async form also lets the code after each `await` run, and 30 + 30 seconds reach the
  // answer's 60.
  await vi.advanceTimersByTimeAsync(30_000);
  expect([tab.state, tab.quickActions.length]).toEqual(["loaded", 1]);
});
