import { lifeCycle } from "./lifeCycle";

// A hidden page draws no frames and its timers slow down, but messages still arrive at once.
const tasks: (() => void)[] = [];
const channel = new MessageChannel();
channel.port1.onmessage = () => tasks.shift()?.();

function runSoon(run: () => void): void {
  tasks.push(run);
  channel.port2.postMessage(undefined);
}

const waiting = new Set<() => void>();

function schedule(callback: () => void, requestFrame: (run: () => void) => void): () => void {
  const run = () => {
    if (waiting.delete(run)) callback();
  };
  waiting.add(run);
  const framesCome = typeof requestAnimationFrame === "function" && lifeCycle.state.value === "resumed";
  (framesCome ? requestFrame : runSoon)(run);
  return () => waiting.delete(run);
}

/**
 * Does something right before the next frame is drawn, or at once while the page is hidden. Returns a function that
 * cancels it.
 */
export function onNextFrame(callback: () => void): () => void {
  return schedule(callback, (run) => requestAnimationFrame(run));
}

/**
 * Does something once the next frame has been drawn, or at once while the page is hidden. Returns a function that
 * cancels it.
 */
export function afterFrame(callback: () => void): () => void {
  return schedule(callback, (run) => requestAnimationFrame(() => runSoon(run)));
}

/** Resolves once the next frame has been drawn. */
export function drawnFrame(): Promise<void> {
  return new Promise((resolve) => {
    afterFrame(resolve);
  });
}

// What waits when the page is hidden is done before anybody else hears of it, so that they save a finished state.
lifeCycle.state.follow((state) => {
  if (state === "resumed") return;
  for (const run of [...waiting]) {
    try {
      run();
    } catch (error) {
      reportError(error);
    }
  }
});
