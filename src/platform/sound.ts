let stopOwner: (() => void) | undefined;
const guests = new Set<() => void>();

/** For what may sound beside the app's own things, as web pages do. `stop` runs whenever one of those begins. */
export function yieldSound(stop: () => void): void {
  guests.add(stop);
}

/**
 * Only one thing in the app records or sounds at a time. It takes the sound when it begins, which stops the one before.
 * Returns a function that gives it back. What happens when the app is hidden is each owner's own decision.
 */
export function takeSound(stop: () => void): () => void {
  const stopFormer = stopOwner;
  stopOwner = stop;
  if (stopFormer !== stop) stopFormer?.();
  for (const stopGuest of guests) stopGuest();
  return () => {
    if (stopOwner === stop) stopOwner = undefined;
  };
}
