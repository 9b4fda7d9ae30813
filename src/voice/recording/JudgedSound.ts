import { Microphone } from "./Microphone";
import { SileroVad, type SpeechDecision } from "./SileroVad";

/** What the detector and the recogniser want, in Hz. */
export const speechRate = 16_000;

interface JudgedSoundListeners {
  readonly onDecision: (decision: SpeechDecision) => void;
  readonly onChunk?: (chunk: Int16Array) => void;
  /** There will be no decisions. */
  readonly onNoModel?: () => void;
  readonly onLost: () => void;
}

/** How long the detector may take for the rest of what was said, in ms. */
const patience = 500;

/**
 * The microphone with the detector at its side. It holds the sound from the place on that was last named, which counts
 * in samples from the beginning. So a decision that comes late still finds its sound.
 */
export class JudgedSound {
  readonly #microphone: Microphone;
  readonly #detector: SileroVad;
  #chunks: Int16Array[] = [];
  #start = 0;
  /** The place behind the last sample. */
  end = 0;

  /** How much silence ends speech, in ms. */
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

  /** Lets go of what lies before this place. */
  forgetUntil(place: number): void {
    while (this.#chunks[0] && this.#start + this.#chunks[0].length <= place)
      this.#start += this.#chunks.shift()!.length;
  }

  /** The sound from one place to another, as far as it is held. */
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

  /** Ends the recording. Resolves when the detector has told about all of it, as far as it is quick enough. */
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
