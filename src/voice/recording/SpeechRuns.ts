/** One frame of the model, in ms. */
const frame = 64;
/** Up to this many frames of speech may still be a noise. */
const speechFrames = Math.round(100 / frame);

/** Smooths the model's verdicts on single frames: a short noise is no speech, and a short pause doesn't end it. */
export class SpeechRuns {
  readonly #silenceFrames: number;
  #speech = 0;
  #silence = 0;

  /** `silence` is how much silence ends speech, in ms. */
  constructor(silence: number) {
    this.#silenceFrames = Math.round(silence / frame);
  }

  /** Returns true for speech, false for silence, and undefined while it's undecided. */
  decide(isSpeechFrame: boolean): boolean | undefined {
    if (isSpeechFrame) this.#speech = Math.min(this.#speech + 1, speechFrames + 1);
    else this.#silence = Math.min(this.#silence + 1, this.#silenceFrames + 1);
    const isSpeaking = this.#speech > speechFrames;
    if (isSpeechFrame && isSpeaking) this.#silence = 0;
    if (isSpeechFrame || this.#silence <= this.#silenceFrames) return isSpeaking || undefined;
    this.#speech = 0;
    return false;
  }
}
