import { onAbort } from "../platform/onAbort";

/** A notifier, a value that changes, or anything else that tells of its changes. */
export interface Source {
  subscribe(listener: () => void): () => void;
}

/** Resolves as soon as it is so, or when the signal has fired. */
export async function until(source: Source, isSo: () => boolean, givenUp?: AbortSignal): Promise<void> {
  if (isSo() || givenUp?.aborted) return;
  await new Promise<void>((resolve) => {
    const stop = source.subscribe(() => isSo() && end());
    const stopWaiting = givenUp && onAbort(givenUp, () => end());
    function end(): void {
      stop();
      stopWaiting?.();
      resolve();
    }
  });
}

/** Tells of the changes of each. */
export function anyOf(...sources: readonly Source[]): Source {
  return {
    subscribe(listener) {
      const stops = sources.map((source) => source.subscribe(listener));
      return () => {
        for (const stop of stops) stop();
      };
    },
  };
}
