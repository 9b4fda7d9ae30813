import { logError, logInfo } from "../../foundation/log/logger";
import { JudgedSound, speechRate } from "../recording/JudgedSound";

/** How much silence ends a turn: before its first word, and after its last one. In samples. */
const longestWait = 5 * speechRate;
const longestPause = 2 * speechRate;
/** The service accepts no longer turn. In samples. */
const longestTurn = 3600 * speechRate;

interface StreamListeners {
  readonly onChunk: (chunk: Int16Array<ArrayBuffer>) => void;
  /** Called after the last chunk. */
  readonly onEnd: () => void;
}

/** Hands over one turn of a speaker while it's being recorded, and keeps nothing of it. */
export class StreamSpeechRecorder {
  readonly #sound: JudgedSound;
  readonly #onEnd: () => void;
  #lastSpeech: number | undefined;
  #isOver = false;

  constructor({ onChunk, onEnd }: StreamListeners) {
    this.#onEnd = onEnd;
    this.#sound = new JudgedSound(500, {
      onChunk: (chunk) => {
        onChunk(chunk as Int16Array<ArrayBuffer>);
        this.#sound.forgetUntil(this.#sound.end);
        if (this.#sound.end > longestTurn) this.stop();
      },
      onDecision: ({ isSpeaking, at }) => {
        if (isSpeaking) this.#lastSpeech = at;
        const silence = at - (this.#lastSpeech ?? 0);
        if (silence > (this.#lastSpeech === undefined ? longestWait : longestPause)) this.stop();
      },
      onLost: () => {
        logError("StreamSpeechRecorder", "recording error");
        this.stop();
      },
    });
  }

  /** Fails when the microphone can't be had. */
  open(): Promise<void> {
    return this.#sound.open();
  }

  stop(): void {
    if (this.#isOver) return;
    this.#isOver = true;
    logInfo("StreamSpeechRecorder", `recording done, received length: ${(1000 * this.#sound.end) / speechRate}`);
    this.#sound.drop();
    this.#onEnd();
  }
}
