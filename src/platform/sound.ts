let stopOwner: (() => void) | undefined;

/**
 * One thing in the app records or sounds at a time. Whoever begins to takes the sound, which stops the one before.
 * Answers how to give it back. What happens when the app is hidden is each owner's own decision.
 */
export function takeSound(stop: () => void): () => void {
  const stopFormer = stopOwner;
  stopOwner = stop;
  if (stopFormer !== stop) stopFormer?.();
  return () => {
    if (stopOwner === stop) stopOwner = undefined;
  };
}
