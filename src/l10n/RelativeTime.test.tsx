// @vitest-environment happy-dom
import { act } from "react";
import { createRoot } from "react-dom/client";
import { afterEach, expect, test, vi } from "vitest";
import { lifeCycle } from "../platform/lifeCycle";
import { RelativeTime } from "./RelativeTime";
import { loadTexts } from "./texts";

// Runs after a failed test too, so the fake clock doesn't leak into others.
afterEach(() => void vi.useRealTimers());

test("a time that stays on the screen grows older, also while the phone sleeps", async () => {
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });
  await loadTexts("en");
  // Replaces `Date` as well, so the start time and the component share one clock.
  vi.useFakeTimers();
  const page = document.createElement("div");
  const root = createRoot(page);
  await act(() => root.render(<RelativeTime timeMs={Date.now()} />));
  expect(page.textContent).toBe("Just now");
  await act(() => vi.advanceTimersByTime(3 * 60_000));
  expect(page.textContent).toBe("3 minutes ago");

  // Moves the clock without firing timers, as in a sleeping phone; the change from paused to
  // resumed has to bring the new text.
  vi.setSystemTime(Date.now() + 25 * 60 * 60_000);
  await act(() => {
    lifeCycle.state.set("paused");
    lifeCycle.state.set("resumed");
  });
  expect(page.textContent).toBe("Yesterday");
  await act(() => root.unmount());
});
