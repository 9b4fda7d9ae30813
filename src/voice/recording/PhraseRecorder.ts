import { JudgedSound, speechRate } from "./JudgedSound";

interface PhraseListeners {
  /** PCM16 at `speechRate`. */
  readonly onPhrase: (sound: Int16Array) => void;
  /** How loud it is, from 0 to 1, and how much was recorded. */
  readonly onSound: (level: number, seconds: number) => void;
  readonly onLost: () => void;
}

/** A first word is noticed late: how many samples earlier it may have begun. */
const lead = speechRate;
/** How much silence ends a phrase, in samples. */
const pause = speechRate / 2;
/** No word has only quieter samples. */
const audible = 300;
/** Speech without any pause is cut here, and so is what no detector judges. */
const longestPhrase = 50 * speechRate;

/** Records as long as somebody wants, and hands over each phrase at the pause behind it. Silence belongs to none. */
export class PhraseRecorder {
  readonly #sound: JudgedSound;
  readonly #onPhrase: (sound: Int16Array) => void;
  /** Where the present phrase begins, or the next one at the earliest. */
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
      // In a dictation each word counts, however short.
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

function levelOf(chunk: Int16Array): number {
  const power = chunk.reduce((sum, sample) => sum + sample * sample, 0) / chunk.length;
  return Math.min(1, Math.sqrt(power) / 4000);
}
