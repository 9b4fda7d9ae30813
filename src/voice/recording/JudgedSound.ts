import { Microphone } from "./Microphone";
import { SileroVad, type SpeechDecision } from "./SileroVad";

/** The sample rate for the speech detector and for the service, in Hz. */
export const speechRate = 16_000;

interface JudgedSoundListeners {
  readonly onDecision: (decision: SpeechDecision) => void;
  readonly onChunk?: (chunk: Int16Array) => void;
  /** The detector's model can't be loaded, so there will be no decisions. */
  readonly onNoModel?: () => void;
  readonly onLost: () => void;
}

/** How long the detector may take for the end of a recording, in ms. */
const patience = 500;

/**
 * Records, and has the speech detector judge the sound. Its decisions come late, so the sound is held until
 * `forgetUntil`. A place in the sound is the number of samples before it.
 */
export class JudgedSound {
  readonly #microphone: Microphone;
  readonly #detector: SileroVad;
  #chunks: Int16Array[] = [];
  #start = 0;
  /** The place after the last sample. */
  end = 0;

  /** `silence` is how much silence ends speech, in ms. */
  constructor(silence: number, { onDecision, onChunk, onNoModel, onLost }: JudgedSoundListeners) {
    this.#detector = new SileroVad(silence, onDecision, onNoModel);
    this.#microphone = new Microphone({
      onLost,
      onChunk: (chunk) => {
        this.#chunks.push(chunk);
        this.end += chunk.length;
        this.#detector.hear(chunk);
        onChunk?.(chunk);
      },
    });
  }

  open(): Promise<void> {
    return this.#microphone.open({ sampleRate: speechRate });
  }

  /** Drops the sound before this place. */
  forgetUntil(place: number): void {
    while (this.#chunks[0] && this.#start + this.#chunks[0].length <= place)
      this.#start += this.#chunks.shift()!.length;
  }

  /** Returns the sound from one place to another, as far as it's still held. */
  cut(from: number, to = this.end): Int16Array {
    const start = Math.max(from, this.#start);
    const cut = new Int16Array(Math.max(0, to - start));
    let place = this.#start;
    for (const chunk of this.#chunks) {
      if (place >= to) break;
      cut.set(chunk.subarray(Math.max(0, start - place), to - place), Math.max(0, place - start));
      place += chunk.length;
    }
    return cut;
  }

  /** Ends the recording. Resolves when the detector has judged all of it, or has taken too long. */
  async finish(): Promise<void> {
    this.#microphone.close();
    await this.#detector.settle(patience);
    this.#detector.release();
  }

  /** Ends the recording and throws it away. */
  drop(): void {
    this.#microphone.close();
    this.#detector.release();
    this.#chunks = [];
  }
}
