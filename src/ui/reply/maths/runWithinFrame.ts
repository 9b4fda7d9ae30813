import { onNextFrame } from "../../../platform/frames";

/** How many milliseconds of a frame these tasks take together. */
const budget = 4;

const waiting = new Set<() => void>();
let spent = 0;
let nextFrameComes = false;

function work(): void {
  for (const task of waiting) {
    if (spent >= budget) break;
    waiting.delete(task);
    const began = performance.now();
    task();
    spent += performance.now() - began;
  }
  if (nextFrameComes || spent === 0) return;
  nextFrameComes = true;
  onNextFrame(() => {
    nextFrameComes = false;
    spent = 0;
    work();
  });
}

/**
 * Does something now if the frame has time left for it, otherwise in one of the next. Returns a function that cancels
 * it.
 */
export function runWithinFrame(task: () => void): () => void {
  waiting.add(task);
  work();
  return () => waiting.delete(task);
}
