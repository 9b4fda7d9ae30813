import { logInfo } from "../../foundation/log/logger";
import { ValueStream } from "../../platform/ValueStream";
import { JudgedSound, speechRate } from "./JudgedSound";
import { toWav } from "./toWav";

const tag = "SpeechRecorder";
/** How much silence ends the turn, in samples. */
const longestPause = 2 * speechRate;
/** How much sound from before the first word is kept, in seconds. */
const keptSeconds = 5;

/** Without the speech detector nothing can tell when the speaker has finished. */
export class NoDetectorError extends Error {
  override readonly name = "NoDetectorError";
}

/**
 * Records one turn of a speaker and ends it two seconds after the last word. Pauses are measured in the sound, not by
 * the clock, since a busy page gets the sound late.
 */
export class SpeechRecorder {
  readonly #recording = Promise.withResolvers<Blob>();
  readonly #sound: JudgedSound;
  #firstSpeech: number | undefined;
  #lastSpeech = 0;
  #isOver = false;
  /** The user speaks. */
  readonly isSpeaking = new ValueStream(false);

  constructor() {
    this.#sound = new JudgedSound(300, {
      onDecision: ({ isSpeaking = false, at }) => {
        if (isSpeaking) {
          this.#firstSpeech ??= at;
          this.#lastSpeech = at;
        }
        this.isSpeaking.set(isSpeaking);
        if (this.#firstSpeech === undefined) this.#sound.forgetUntil(at - (keptSeconds + 1) * speechRate);
        else if (at - this.#lastSpeech > longestPause) this.#end(at);
      },
      onNoModel: () => this.#fail(new NoDetectorError()),
      onLost: () => this.#fail(new Error("The microphone is gone.")),
    });
    this.isSpeaking.subscribe((isSpeaking) => logInfo(tag, `speaking: ${isSpeaking}`));
    this.#recording.promise.catch(() => {}); // after `cancel` perhaps nothing waits for it
  }

  /** Returns the turn as a WAV file when it's over. Fails without a microphone, and after `cancel`. */
  record(): Promise<Blob> {
    logInfo(tag, "start recording stream");
    this.#sound.open().catch((error) => this.#fail(error));
    return this.#recording.promise;
  }

  /** Ends the turn now. */
  stop(): void {
    this.#end();
  }

  cancel(): void {
    this.#fail(new Error("The recording was cancelled."));
  }

  /** Ends the turn at this place of the sound, or at its end so far. */
  #end(place?: number): void {
    if (this.#isOver) return;
    this.#isOver = true;
    logInfo(tag, "recording completed");
    void this.#sound.finish().then(() => {
      const firstSecond = Math.floor((this.#firstSpeech ?? 0) / speechRate);
      const recorded = this.#sound.cut(Math.max(0, firstSecond - keptSeconds) * speechRate, place);
      this.#recording.resolve(new Blob([toWav(recorded, speechRate)], { type: "audio/wav" }));
    });
  }

  #fail(reason: unknown): void {
    this.#sound.drop();
    this.#recording.reject(reason);
  }
}
