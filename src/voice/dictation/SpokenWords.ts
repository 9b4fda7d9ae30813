import { untilNextQuestion } from "../../data/requests/untilNextQuestion";
import { AudioClient } from "../AudioClient";
import { speechRate } from "../recording/JudgedSound";
import { PhraseRecorder } from "../recording/PhraseRecorder";
import { toWav } from "../recording/toWav";
import { joinWords } from "./joinWords";

interface Phrase {
  text: string;
  isOver: boolean;
}

interface SpokenWordsListeners {
  readonly onWords: (words: string) => void;
  readonly onSound: (level: number, seconds: number) => void;
  /** A phrase, or the end of one, isn't recognised. */
  readonly onMissed: () => void;
  /** The microphone is gone. What was said before counts. */
  readonly onLost: () => void;
}

/** How long the last words are waited for at least, from the service's latest line on, in ms. */
const patience = 3000;
/** Before what has failed is sent once more, in ms. */
const pause = 1000;

/** Listens, and has each phrase recognised while the next one is being spoken. They stand in their own order. */
export class SpokenWords {
  readonly #client = new AudioClient();
  readonly #language: string;
  readonly #listeners: SpokenWordsListeners;
  readonly #recorder: PhraseRecorder;
  readonly #phrases: Phrase[] = [];
  readonly #ended = new AbortController();
  #patienceEnds = 0;
  #wake: (() => void) | undefined;

  constructor(language: string, listeners: SpokenWordsListeners) {
    this.#language = language;
    this.#listeners = listeners;
    this.#recorder = new PhraseRecorder({ ...listeners, onPhrase: (sound) => void this.#recognise(sound) });
  }

  get words(): string {
    const texts = this.#phrases.map(({ text }) => text);
    return joinWords(texts, this.#language);
  }

  open(): Promise<void> {
    return this.#recorder.open();
  }

  /** Ends the recording and answers all that was said, as far as it is recognised in time. */
  async finish(): Promise<string> {
    await this.#recorder.finish();
    this.#waitFor(patience);
    while (this.#phrases.some(({ isOver }) => !isOver) && Date.now() < this.#patienceEnds) {
      const timer = setTimeout(() => this.#wake?.(), this.#patienceEnds - Date.now());
      await new Promise<void>((resolve) => {
        this.#wake = resolve;
      });
      clearTimeout(timer);
    }
    if (this.#phrases.some(({ isOver }) => !isOver)) this.#listeners.onMissed();
    this.#ended.abort();
    return this.words;
  }

  drop(): void {
    this.#recorder.drop();
    this.#ended.abort();
  }

  #waitFor(ms: number): void {
    this.#patienceEnds = Math.max(this.#patienceEnds, Date.now() + ms);
  }

  /** What was said while the network was away is still there when it comes back. */
  async #recognise(sound: Int16Array): Promise<void> {
    const phrase: Phrase = { text: "", isOver: false };
    this.#phrases.push(phrase);
    let isHeard = await this.#ask(phrase, sound);
    if (!isHeard) {
      await untilNextQuestion(pause, this.#ended.signal);
      isHeard = await this.#ask(phrase, sound);
    }
    if (!isHeard) this.#listeners.onMissed();
    phrase.isOver = true;
    this.#wake?.();
  }

  /** Answers whether the service has recognised all of it. On a slow line that may take as long as it took to be said. */
  async #ask(phrase: Phrase, sound: Int16Array): Promise<boolean> {
    if (this.#ended.signal.aborted) return true;
    this.#waitFor((1000 * sound.length) / speechRate);
    const recording = new Blob([toWav(sound, speechRate)]);
    const stream = this.#client.transformAudio2Text(recording, this.#language);
    this.#ended.signal.addEventListener("abort", () => stream.cancel());
    let isHeard = true;
    for await (const { item, error } of stream) {
      if (item?.finished) return true;
      if (item) {
        phrase.text = item.text ?? "";
        this.#waitFor(patience);
        this.#listeners.onWords(this.words);
      }
      isHeard = error === undefined;
    }
    return isHeard;
  }
}
