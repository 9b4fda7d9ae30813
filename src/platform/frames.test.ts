// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from "vitest";
import { afterFrame, onNextFrame } from "./frames";
import { lifeCycle } from "./lifeCycle";

let frames: FrameRequestCallback[] = [];
vi.stubGlobal("requestAnimationFrame", (callback: FrameRequestCallback) => frames.push(callback));
vi.stubGlobal("reportError", vi.fn());

const drawFrame = () => {
  // `splice(0)` empties the list first, so a frame requested by a callback waits for the next
  // drawing.
  for (const callback of frames.splice(0)) callback(0);
};
const nextTask = () => new Promise((resolve) => setTimeout(resolve, 5));

function showPage(shown: boolean): void {
  Object.defineProperty(document, "hidden", { value: !shown, configurable: true });
  document.dispatchEvent(new Event("visibilitychange"));
}

beforeEach(() => {
  frames = [];
  // The life cycle is one object for all tests, so each starts from a visible page.
  showPage(true);
});

test("work waits for its frame, later work until the frame is drawn, cancelled work for ever", async () => {
  const done: string[] = [];
  afterFrame(() => done.push("after"));
  onNextFrame(() => done.push("next"));
  // The second pair of parentheses cancels at once. The requested frame still comes, but its run
  // is no longer waiting and does nothing.
  onNextFrame(() => done.push("cancelled"))();
  await nextTask();
  expect(done).toEqual([]);
  drawFrame();
  expect(done).toEqual(["next"]);
  await nextTask();
  expect(done).toEqual(["next", "after"]);
});

test("a hidden page draws no frames: what waits is done before others hear of it, new work at once", async () => {
  const done: string[] = [];
  const stop = lifeCycle.state.follow((state) => done.push(state));
  onNextFrame(() => {
    throw new Error("one failure costs the others nothing");
  });
  onNextFrame(() => done.push("waiting"));
  showPage(false);
  // `follow` tells "resumed" right away. `frames.ts` began to follow when it was imported, before
  // this test, so "waiting" comes ahead of "paused".
  expect(done).toEqual(["resumed", "waiting", "paused"]);
  afterFrame(() => done.push("new"));
  await nextTask();
  expect(done.at(-1)).toBe("new");
  expect(reportError).toHaveBeenCalledOnce();
  showPage(true);
  // The frames requested before the page was hidden come now. Their work has already left the
  // waiting set, so "waiting" isn't pushed twice.
  drawFrame();
  expect(done).toEqual(["resumed", "waiting", "paused", "new", "resumed"]);
  stop();
});

test("a page that is left stays detached until it comes back", () => {
  const states: string[] = [];
  const stop = lifeCycle.state.follow((state) => states.push(state));
  dispatchEvent(new Event("pagehide"));
  showPage(false);
  showPage(true);
  dispatchEvent(new Event("pageshow"));
  // Being left outranks being hidden: both `showPage` calls set "detached" again, and an equal
  // value isn't told.
  expect(states).toEqual(["resumed", "detached", "resumed"]);
  stop();
});
