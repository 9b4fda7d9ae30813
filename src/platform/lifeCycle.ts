import { ValueStream } from "./ValueStream";

/**
 * Resumed: the user sees the app. Paused: the page is hidden. Detached: the page is being left, maybe for good;
 * from the browser's page cache it comes back as resumed.
 */
export type LifeCycleState = "resumed" | "paused" | "detached";

const state = new ValueStream<LifeCycleState>("resumed");
let left = false;

function update(): void {
  state.set(left ? "detached" : document.hidden ? "paused" : "resumed");
}

// View models also run without a page, in unit tests.
if (typeof document !== "undefined") {
  update();
  document.addEventListener("visibilitychange", update);
  addEventListener("pagehide", () => {
    left = true;
    update();
  });
  addEventListener("pageshow", () => {
    left = false;
    update();
  });
}

/** The one place that tells the app's state. A closed tab goes from resumed to detached without a pause between. */
export const lifeCycle = { state };
