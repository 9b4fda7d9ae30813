import { JudgedSound, speechRate } from "./JudgedSound";

interface PhraseListeners {
  /** PCM16 at `speechRate`. */
  readonly onPhrase: (sound: Int16Array) => void;
  /** How loud the sound is, from 0 to 1, and how long the recording is. */
  readonly onSound: (level: number, seconds: number) => void;
  readonly onLost: () => void;
}

/** A phrase's first word may have begun this many samples before the detector notices it. */
const lead = speechRate;
/** How much silence ends a phrase, in samples. */
const pause = speechRate / 2;
/** Every word has a sample that is louder than this. */
const audible = 300;
/** Where speech without a pause is cut, and all sound while there is no detector. In samples. */
const longestPhrase = 50 * speechRate;

/** Records until it's ended, and hands over each phrase at the pause after it. Silence between phrases is left out. */
export class PhraseRecorder {
  readonly #sound: JudgedSound;
  readonly #onPhrase: (sound: Int16Array) => void;
  /** Where the current phrase begins, or the next one at the earliest. */
  #start = 0;
  #lastSpeech = 0;
  #judged = 0;

  constructor({ onPhrase, onSound, onLost }: PhraseListeners) {
    this.#onPhrase = onPhrase;
    this.#sound = new JudgedSound(500, {
      onLost,
      onChunk: (chunk) => {
        onSound(levelOf(chunk), Math.floor(this.#sound.end / speechRate));
        if (this.#sound.end - this.#start > longestPhrase) this.#endPhrase(this.#sound.end);
      },
      // `mayBeSpeech`, since in a dictation every word counts, however short.
      onDecision: ({ mayBeSpeech, at }) => {
        this.#judged = at;
        if (at <= this.#start) return;
        if (mayBeSpeech) this.#lastSpeech = at;
        if (this.#isInPhrase && at - this.#lastSpeech > pause) this.#endPhrase(at);
        if (this.#isInPhrase) return;
        this.#start = Math.max(this.#start, at - lead);
        this.#sound.forgetUntil(this.#start);
      },
    });
  }

  open(): Promise<void> {
    return this.#sound.open();
  }

  /** Ends the recording and hands over what was said last, also when the detector couldn't judge it. */
  async finish(): Promise<void> {
    await this.#sound.finish();
    const isJudged = this.#sound.end - this.#judged < lead;
    if (!isJudged || this.#isInPhrase) this.#endPhrase(this.#sound.end);
  }

  drop(): void {
    this.#sound.drop();
  }

  get #isInPhrase(): boolean {
    return this.#lastSpeech > this.#start;
  }

  #endPhrase(place: number): void {
    const phrase = this.#sound.cut(this.#start, place);
    if (this.#isInPhrase || phrase.some((sample) => sample > audible)) this.#onPhrase(phrase);
    this.#start = place;
    this.#sound.forgetUntil(place);
  }
}

/** Ears hear a quiet voice nearly as well as a loud one, and a microphone that is on always shows a little. */
function levelOf(chunk: Int16Array): number {
  const power = chunk.reduce((sum, sample) => sum + sample * sample, 0) / chunk.length;
  const loudness = Math.min(1, Math.sqrt(power) / 2500);
  return Math.max(0.1, Math.sqrt(loudness));
}
