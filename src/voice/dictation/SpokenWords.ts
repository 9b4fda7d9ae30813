import { untilNextQuestion } from "../../data/requests/untilNextQuestion";
import { logWarning } from "../../foundation/log/logger";
import { isLost } from "../../foundation/requests/RequestError";
import { TurnQueue } from "../../foundation/requests/TurnQueue";
import { files } from "../../platform/files";
import { onAbort } from "../../platform/onAbort";
import { AudioClient } from "../AudioClient";
import { speechRate } from "../recording/JudgedSound";
import { PhraseRecorder } from "../recording/PhraseRecorder";
import { toWav } from "../recording/toWav";
import { joinWords } from "./joinWords";

interface Phrase {
  text: string;
  isOver: boolean;
  /** Where its sound waits for the next run of the app. */
  readonly path: string | undefined;
}

interface SpokenWordsListeners {
  readonly onWords: (words: string) => void;
  readonly onSound: (level: number, seconds: number) => void;
  /** The service has answered, and yet a phrase isn't recognised. */
  readonly onMissed: () => void;
  /** So much waits for the service that no more is to be recorded. */
  readonly onFull: () => void;
  /** The microphone is gone. What was said before counts. */
  readonly onLost: () => void;
}

/** What may wait for the service, in ms. */
const mostWaiting = 600_000;
/** In ms. After each try that has failed they are twice as long. */
const first = { silence: 15_000, pause: 1000 };
const longest = { silence: 600_000, pause: 30_000 };
/** So often the service may fail with one phrase. */
const mostFailures = 4;

/**
 * Listens, and has each phrase recognised while the next one is being spoken. They stand in their own order. What doesn't
 * reach the service waits until it does.
 */
export class SpokenWords {
  readonly #client = new AudioClient();
  readonly #language: string;
  /** Undefined where nothing is kept, as in a temporary chat. */
  readonly #folder: string | undefined;
  readonly #listeners: SpokenWordsListeners;
  #recorder: PhraseRecorder | undefined;
  readonly #phrases: Phrase[] = [];
  readonly #recognitions: Promise<void>[] = [];
  /** When the network is back, the chats need it, too. */
  readonly #turns = new TurnQueue(2);
  readonly #ended = new AbortController();
  #waiting = 0;

  constructor(language: string, folder: string | undefined, listeners: SpokenWordsListeners) {
    this.#language = language;
    this.#folder = folder;
    this.#listeners = listeners;
  }

  /** Also those that may still change. */
  get words(): string {
    return this.#join(this.#phrases);
  }

  get finalWords(): string {
    return this.#join(this.#phrases.filter(({ isOver }) => isOver));
  }

  open(): Promise<void> {
    this.#recorder = new PhraseRecorder({ ...this.#listeners, onPhrase: (sound) => this.#takePhrase(sound) });
    return this.#recorder.open();
  }

  /** Goes on with what an earlier run of the app has recorded. */
  async resume(): Promise<void> {
    for (const name of (await files.list(this.#folder!)).sort()) {
      const path = `${this.#folder}/${name}`;
      const recording = await files.read(path);
      if (recording) this.#recognitions.push(this.#recognise(recording, path));
    }
  }

  /** Ends the recording and answers all that was said, as soon as the service has recognised it. */
  async finish(): Promise<string> {
    await this.#recorder?.finish();
    await Promise.all(this.#recognitions);
    return this.words;
  }

  /** Nobody waits here any more. What isn't recognised can be resumed. */
  leave(): void {
    this.#ended.abort();
  }

  drop(): void {
    this.#recorder?.drop();
    this.#ended.abort();
    for (const phrase of this.#phrases) this.#forget(phrase);
  }

  #join(phrases: readonly Phrase[]): string {
    const texts = phrases.map(({ text }) => text);
    return joinWords(texts, this.#language);
  }

  #takePhrase(sound: Int16Array): void {
    const recording = new Blob([toWav(sound, speechRate)]);
    const path = this.#folder && `${this.#folder}/${Date.now()}-${this.#phrases.length}`;
    if (path) files.write(path, recording).catch((error) => logWarning("record", "a phrase isn't kept", error));
    this.#recognitions.push(this.#recognise(recording, path));
  }

  async #recognise(recording: Blob, path: string | undefined): Promise<void> {
    const phrase: Phrase = { text: "", isOver: false, path };
    this.#phrases.push(phrase);
    const duration = (1000 * recording.size) / (2 * speechRate);
    this.#waiting += duration;
    if (this.#waiting > mostWaiting) this.#listeners.onFull();
    const isHeard = await this.#askUntilAnswered(phrase, recording, duration);
    if (this.#ended.signal.aborted) return;
    this.#waiting -= duration;
    phrase.isOver = true;
    this.#listeners.onWords(this.words);
    this.#forget(phrase);
    if (!isHeard) this.#listeners.onMissed();
  }

  async #askUntilAnswered(phrase: Phrase, recording: Blob, duration: number): Promise<boolean> {
    const { signal } = this.#ended;
    let failures = 0;
    for (let tries = 0; !signal.aborted; tries++) {
      const timeFor = (what: keyof typeof first) => Math.min(first[what] * 2 ** tries, longest[what]);
      // On a slow line a phrase may take as long to get there as it took to be said.
      const ask = () => this.#ask(phrase, recording, timeFor("silence") + duration);
      const error = await this.#turns.run(ask, signal).catch((reason) => reason);
      if (error === undefined) return true;
      if (!isLost(error) && ++failures === mostFailures) return false;
      await untilNextQuestion(timeFor("pause"), signal);
    }
    return false;
  }

  /** Answers why the service has not recognised all of it, if so. */
  async #ask(phrase: Phrase, recording: Blob, longestSilence: number): Promise<unknown> {
    const stream = this.#client.transformAudio2Text(recording, this.#language, longestSilence);
    const stopListening = onAbort(this.#ended.signal, () => stream.cancel());
    let failure: unknown;
    for await (const { item, error } of stream) {
      failure = error;
      if (item?.finished) break;
      if (!item) continue;
      phrase.text = item.text ?? "";
      this.#listeners.onWords(this.words);
    }
    stopListening();
    return failure;
  }

  #forget({ path }: Phrase): void {
    if (path) files.remove(path).catch((error) => logWarning("record", "a phrase stays", error));
  }
}
