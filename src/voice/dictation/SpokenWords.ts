import { untilNextQuestion } from "../../data/requests/untilNextQuestion";
import { joined } from "../../foundation/joined";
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
  isFinal: boolean;
  /** Its sound. Undefined until that has been read from the device. */
  recording?: Blob;
  /** Where the device keeps the sound until it's recognised, also for the next run of the app. */
  path: string | undefined;
}

interface SpokenWordsListeners {
  readonly onWords: (words: string) => void;
  readonly onSound: (level: number, seconds: number) => void;
  /** The service has failed with a phrase so often that it's given up. */
  readonly onMissed: () => void;
  /** So much speech waits for the service that the recording has to end. */
  readonly onFull: () => void;
  /** The microphone is gone. What was said before counts. */
  readonly onLost: () => void;
}

/** How much speech may wait for the service, in ms. */
const mostWaiting = 600_000;
/** How long the service may be silent, and the pause before the next try, in ms. Both double after each failed try. */
const first = { silence: 15_000, pause: 1000 };
const longest = { silence: 600_000, pause: 30_000 };
/** How many times the service may fail with one phrase. */
const mostFailures = 4;

/** The files whose speech is being recognised for some input already. */
const taken = new Set<string>();
export const isFree = (path: string): boolean => !taken.has(path);

/**
 * Records, and has each phrase recognised while the next one is being spoken. The words keep the order in which they
 * were said. What doesn't reach the service waits until it does.
 */
export class SpokenWords {
  readonly #client = new AudioClient();
  readonly #language: string;
  /** Where speech waits until it's recognised. Undefined where nothing is kept, as in a temporary chat. */
  #folder: string | undefined;
  readonly #listeners: SpokenWordsListeners;
  #recorder: PhraseRecorder | undefined;
  readonly #phrases: Phrase[] = [];
  readonly #recognitions: Promise<void>[] = [];
  readonly #writes: Promise<void>[] = [];
  /** Only two requests at once: when the network is back, the chats need it, too. */
  readonly #turns = new TurnQueue(2);
  readonly #ended = new AbortController();
  #waiting = 0;

  constructor(language: string, folder: string | undefined, listeners: SpokenWordsListeners) {
    this.#language = language;
    this.#folder = folder;
    this.#listeners = listeners;
  }

  /** All words, also those that may still change. */
  get words(): string {
    return this.#join(this.#phrases);
  }

  get finalWords(): string {
    return this.#join(this.#phrases.filter(({ isFinal }) => isFinal));
  }

  open(): Promise<void> {
    this.#recorder = new PhraseRecorder({ ...this.#listeners, onPhrase: (sound) => this.#takePhrase(sound) });
    return this.#recorder.open();
  }

  /** Goes on with the speech in these files. */
  resume(paths: readonly string[]): void {
    for (const path of paths.toSorted()) this.#recognitions.push(this.#recogniseKept(this.#addPhrase(path), path));
  }

  /** Ends the recording and returns all that was said, as soon as the service has recognised it. */
  readonly finish = joined(async () => {
    await this.#recorder?.finish();
    await Promise.all(this.#recognitions);
    return this.words;
  });

  /** Stops recognising, since the input is gone. Resolves when everything that isn't recognised can be resumed. */
  async leave(): Promise<void> {
    this.#ended.abort();
    await this.finish();
    await Promise.all(this.#writes);
    for (const { isFinal, path } of this.#phrases) if (path && !isFinal) taken.delete(path);
  }

  drop(): void {
    this.#recorder?.drop();
    this.#ended.abort();
    this.#folder = undefined; // the recorder may still hand over a last phrase, which isn't kept
    for (const { path } of this.#phrases) this.#forget(path);
  }

  /** From now on, what isn't recognised yet waits in this folder. */
  moveTo(folder: string | undefined): void {
    this.#folder = folder;
    for (const phrase of this.#phrases) {
      const { isFinal, recording, path } = phrase;
      if (!isFinal && recording) this.#writes.push(this.#keep(phrase, recording).then(() => this.#forget(path)));
    }
  }

  #join(phrases: readonly Phrase[]): string {
    const texts = phrases.map(({ text }) => text);
    return joinWords(texts, this.#language);
  }

  #takePhrase(sound: Int16Array): void {
    const recording = new Blob([toWav(sound, speechRate)]);
    const phrase = this.#addPhrase();
    this.#writes.push(this.#keep(phrase, recording));
    this.#recognitions.push(this.#recognise(phrase, recording));
  }

  #addPhrase(path?: string): Phrase {
    const phrase: Phrase = { text: "", isFinal: false, path };
    this.#phrases.push(phrase);
    if (path) taken.add(path);
    return phrase;
  }

  async #keep(phrase: Phrase, recording: Blob): Promise<void> {
    const place = String(this.#phrases.indexOf(phrase)).padStart(4, "0");
    phrase.path = this.#folder && `${this.#folder}/${Date.now()}-${place}`;
    if (!phrase.path) return;
    taken.add(phrase.path);
    await files.write(phrase.path, recording).catch((error) => logWarning("record", "a phrase isn't kept", error));
  }

  async #recogniseKept(phrase: Phrase, path: string): Promise<void> {
    try {
      const file = await files.read(path);
      // Copied into memory, since the file may be removed before it's sent.
      if (file) await this.#recognise(phrase, new Blob([await file.arrayBuffer()]));
    } catch (error) {
      logWarning("record", "a phrase can't be read", error);
    }
  }

  async #recognise(phrase: Phrase, recording: Blob): Promise<void> {
    phrase.recording = recording;
    const duration = (1000 * recording.size) / (2 * speechRate);
    this.#waiting += duration;
    if (this.#waiting > mostWaiting) this.#listeners.onFull();
    const isHeard = await this.#askUntilAnswered(phrase, recording, duration);
    if (this.#ended.signal.aborted) return;
    this.#waiting -= duration;
    phrase.isFinal = true;
    this.#listeners.onWords(this.words);
    this.#forget(phrase.path);
    if (!isHeard) this.#listeners.onMissed();
  }

  async #askUntilAnswered(phrase: Phrase, recording: Blob, duration: number): Promise<boolean> {
    const { signal } = this.#ended;
    let failures = 0;
    for (let tries = 0; !signal.aborted; tries++) {
      const timeFor = (what: keyof typeof first) => Math.min(first[what] * 2 ** tries, longest[what]);
      // On a slow network a phrase may take as long to send as it took to say.
      const ask = () => this.#ask(phrase, recording, timeFor("silence") + duration);
      const error = await this.#turns.run(ask, signal).catch((reason) => reason);
      if (error === undefined) return true;
      if (!isLost(error) && ++failures === mostFailures) return false;
      await untilNextQuestion(timeFor("pause"), signal);
    }
    return false;
  }

  /** Returns the error that kept the service from recognising all of it, if there was one. */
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

  #forget(path: string | undefined): void {
    if (path) files.remove(path).catch((error) => logWarning("record", "a phrase stays", error));
  }
}
