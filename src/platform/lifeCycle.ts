/**
 * Resumed: the user sees the app. Paused: the page is hidden. Detached: the page is being left, maybe for good;
 * from the browser's page cache it comes back as resumed.
 */
export type LifeCycleState = "resumed" | "paused" | "detached";

const subscribers = new Set<(state: LifeCycleState) => void>();
let left = false;
let current: LifeCycleState = "resumed";

function update(): void {
  const state = left ? "detached" : document.hidden ? "paused" : "resumed";
  if (state === current) return;
  current = state;
  for (const subscriber of [...subscribers]) subscriber(state);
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
export const lifeCycle = {
  state: {
    get value(): LifeCycleState {
      return current;
    },
    /** The subscriber hears the present state at once, then every change. */
    subscribe(subscriber: (state: LifeCycleState) => void): () => void {
      subscribers.add(subscriber);
      subscriber(current);
      return () => subscribers.delete(subscriber);
    },
  },
};
