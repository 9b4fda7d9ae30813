import { logWarning } from "../../foundation/log/logger";
import { inTime } from "../../platform/inTime";

/** Of the 64 ms of sound that end at a place, which counts in samples from the beginning. */
export interface SpeechDecision {
  /** Undefined while it can't be told yet. */
  readonly isSpeaking: boolean | undefined;
  readonly at: number;
}

/** PCM16 mono at 16 kHz, or the wish to hear when all of it has been judged. */
export type DetectorRequest = Int16Array | "settle";
export type DetectorMessage = SpeechDecision | "settled" | "failed";

/** An idle detector keeps its model in memory for so long, in ms. */
const idleTime = 60_000;

let worker: Worker | undefined;
let users = 0;

function forget(unusable: Worker | undefined): void {
  unusable?.terminate();
  if (worker === unusable) worker = undefined;
}

/**
 * Tells where in a sound somebody speaks, a moment after it was heard. The first one loads the model, and what it hears
 * meanwhile is judged later. Without the model there are no decisions.
 */
export class SileroVad {
  readonly #port: MessagePort;
  readonly #ending = new AbortController();
  #settled: (() => void) | undefined;

  /** The silence ends speech. It is given in ms. */
  constructor(silence: number, onDecision: (decision: SpeechDecision) => void) {
    worker ??= new Worker(new URL("./speechDetector.worker.ts", import.meta.url), { type: "module" });
    const used = worker;
    const fail = () => {
      logWarning("SileroVad", "The model can't be had.");
      forget(used); // the next detector tries again
      this.#settled?.();
    };
    used.addEventListener("error", fail, { signal: this.#ending.signal });
    users++;
    const { port1, port2 } = new MessageChannel();
    this.#port = port1;
    port1.onmessage = ({ data }: MessageEvent<DetectorMessage>) => {
      if (data === "failed") fail();
      else if (data === "settled") this.#settled?.();
      else if (!this.#ending.signal.aborted) onDecision(data);
    };
    used.postMessage(silence, [port2]);
  }

  hear(chunk: Int16Array): void {
    this.#port.postMessage(chunk);
  }

  /** Resolves when all that was heard has been judged, or after so many ms. */
  async settle(limit: number): Promise<void> {
    const settled = new Promise<void>((resolve) => {
      this.#settled = resolve;
    });
    this.#port.postMessage("settle" satisfies DetectorRequest);
    await inTime(settled, limit);
  }

  release(): void {
    if (this.#ending.signal.aborted) return;
    this.#ending.abort();
    this.#port.close();
    users--;
    setTimeout(() => users === 0 && forget(worker), idleTime);
  }
}
