/** They count as the user's own doing, as far as they are one: moving a finger over the page isn't. */
const events = ["keydown", "pointerdown", "pointerup", "touchend"];

const hasTouched = () => globalThis.navigator?.userActivation?.hasBeenActive ?? true;

/** Resolves when the user has tapped or typed anything since the app was loaded, or when the signal fires. */
export function firstTouch(givenUp: AbortSignal): Promise<void> {
  return new Promise((resolve) => {
    if (hasTouched() || givenUp.aborted) return resolve();
    const over = new AbortController();
    const check = () => {
      if (!hasTouched() && !givenUp.aborted) return;
      over.abort();
      resolve();
    };
    for (const event of events) addEventListener(event, check, { capture: true, signal: over.signal });
    givenUp.addEventListener("abort", check, { signal: over.signal });
  });
}
