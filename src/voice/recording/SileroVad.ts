import { logInfo, logWarning } from "../../foundation/log/logger";
import { inTime } from "../../platform/inTime";

/** The verdict on 64 ms of sound. They end at the place `at`, which is the number of samples before it. */
export interface SpeechDecision {
  /** Undefined while that can't be told yet. */
  readonly isSpeaking: boolean | undefined;
  /** These 64 ms sound like speech. A short word has too few such pieces to count as speaking. */
  readonly mayBeSpeech: boolean;
  readonly at: number;
}

/** Sound as PCM16 mono at 16 kHz. "settle" is answered when all sound before it has been judged. */
export type DetectorRequest = Int16Array | "settle";
export type DetectorMessage = SpeechDecision | "settled";

/** How long the model stays in memory when no detector needs it, in ms. */
const idleTime = 60_000;

let worker: Worker | undefined;
let users = 0;

function forget(unusable: Worker | undefined): void {
  unusable?.terminate();
  if (worker === unusable) worker = undefined;
}

function startWorker(): Worker {
  logInfo("SileroVad", "start load asset");
  const started = new Worker(new URL("./speechDetector.worker.ts", import.meta.url), { type: "module" });
  // The worker itself tells only that there is no model: all else goes through ports. The next detector tries again.
  started.onmessage = started.onerror = () => {
    logWarning("SileroVad", "The model can't be had.");
    forget(started);
  };
  return started;
}

/**
 * Tells where in a sound somebody speaks, a moment after it was heard. The first detector loads the model, and judges
 * later what it has heard meanwhile. Without the model there are no decisions.
 */
export class SileroVad {
  readonly #port: MessagePort;
  readonly #released = new AbortController();
  #settled: (() => void) | undefined;

  /** `silence` is how much silence ends speech, in ms. `onNoModel` is called when the model can't be loaded. */
  constructor(silence: number, onDecision: (decision: SpeechDecision) => void, onNoModel = () => {}) {
    worker ??= startWorker();
    users++;
    const { signal } = this.#released;
    for (const type of ["message", "error"]) worker.addEventListener(type, onNoModel, { signal });
    const { port1, port2 } = new MessageChannel();
    this.#port = port1;
    port1.onmessage = ({ data }: MessageEvent<DetectorMessage>) => {
      if (data === "settled") this.#settled?.();
      else if (!signal.aborted) onDecision(data);
    };
    worker.postMessage(silence, [port2]);
  }

  hear(chunk: Int16Array): void {
    this.#port.postMessage(chunk);
  }

  /** Resolves when all that was heard has been judged, but no later than after `limit` ms. */
  async settle(limit: number): Promise<void> {
    const settled = new Promise<void>((resolve) => {
      this.#settled = resolve;
    });
    this.#port.postMessage("settle" satisfies DetectorRequest);
    await inTime(settled, limit);
  }

  release(): void {
    if (this.#released.signal.aborted) return;
    logInfo("SileroVad", "release model: assets/model/silero_vad.onnx");
    this.#released.abort();
    this.#port.close();
    users--;
    setTimeout(() => users === 0 && forget(worker), idleTime);
  }
}
