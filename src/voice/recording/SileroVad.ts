import { logInfo, logWarning } from "../../foundation/log/logger";
import { inTime } from "../../platform/inTime";

/** Of the 64 ms of sound that end at a place, which counts in samples from the beginning. */
export interface SpeechDecision {
  /** Undefined while it can't be told yet. */
  readonly isSpeaking: boolean | undefined;
  /** By itself it could be speech. A short word has too little of it to count as speaking. */
  readonly mayBeSpeech: boolean;
  readonly at: number;
}

/** PCM16 mono at 16 kHz, or the wish to hear when all of it has been judged. */
export type DetectorRequest = Int16Array | "settle";
export type DetectorMessage = SpeechDecision | "settled";

/** An idle detector keeps its model in memory for so long, in ms. */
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
  // It says nothing itself but that there is no model. The next detector tries again.
  started.onmessage = started.onerror = () => {
    logWarning("SileroVad", "The model can't be had.");
    forget(started);
  };
  return started;
}

/**
 * Tells where in a sound somebody speaks, a moment after it was heard. The first one loads the model, and what it hears
 * meanwhile is judged later. Without the model there are no decisions.
 */
export class SileroVad {
  readonly #port: MessagePort;
  readonly #released = new AbortController();
  #settled: (() => void) | undefined;

  /** How much silence ends speech, in ms. `onNoModel` hears when the model can't be had. */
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
