import type { ChatStream } from "../../foundation/requests/StreamingApiClient";
import { AudioClient, type SpeechRecognitionResult } from "../AudioClient";
import { speechRate } from "../recording/JudgedSound";
import { PhraseRecorder } from "../recording/PhraseRecorder";
import { toWav } from "../recording/toWav";
import { joinWords } from "./joinWords";

interface Phrase {
  readonly stream: ChatStream<SpeechRecognitionResult>;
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

/** How long the last words are waited for, from the service's latest line on, in ms. */
const patience = 3000;

/** Listens, and has each phrase recognised while the next one is being spoken. They stand in their own order. */
export class SpokenWords {
  readonly #client = new AudioClient();
  readonly #language: string;
  readonly #listeners: SpokenWordsListeners;
  readonly #recorder: PhraseRecorder;
  readonly #phrases: Phrase[] = [];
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
    this.#patienceEnds = Date.now() + patience;
    while (this.#phrases.some(({ isOver }) => !isOver) && Date.now() < this.#patienceEnds) {
      const timer = setTimeout(() => this.#wake?.(), this.#patienceEnds - Date.now());
      await new Promise<void>((resolve) => {
        this.#wake = resolve;
      });
      clearTimeout(timer);
    }
    if (this.#phrases.some(({ isOver }) => !isOver)) this.#listeners.onMissed();
    this.#cancel();
    return this.words;
  }

  drop(): void {
    this.#recorder.drop();
    this.#cancel();
  }

  #cancel(): void {
    for (const { stream } of this.#phrases) stream.cancel();
  }

  async #recognise(sound: Int16Array): Promise<void> {
    const recording = new Blob([toWav(sound, speechRate)]);
    const stream = this.#client.transformAudio2Text(recording, this.#language);
    const phrase: Phrase = { stream, text: "", isOver: false };
    this.#phrases.push(phrase);
    let isMissed = false;
    for await (const { item, error } of stream) {
      if (item?.finished) break;
      if (item) {
        phrase.text = item.text ?? "";
        this.#patienceEnds = Date.now() + patience;
        this.#listeners.onWords(this.words);
      }
      isMissed = error !== undefined;
    }
    if (isMissed) this.#listeners.onMissed();
    phrase.isOver = true;
    this.#wake?.();
  }
}
