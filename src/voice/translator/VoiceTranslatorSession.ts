/*
 * Runs a single turn from the opening of the microphone to its last state. `run` opens the
 * recorder, then waits for two things side by side: the spoken voice from the upload, and the
 * lines of a progress request that is tied to the upload by the same task id. Changes go through
 * `#show`, which merges them into the state and hands it on. The abort signal `#ended` is the one
 * mark of whether the turn still runs, so a session can't be used for a second turn.
 */
import { logDebug, logError, logInfo } from "../../foundation/log/logger";
import { services } from "../../foundation/services";
import type { LanguagePair } from "./languages";
import { SoundUpload } from "./SoundUpload";
import { StreamSpeechRecorder } from "./StreamSpeechRecorder";
import { TranslatorResponse } from "./TranslatorResponse";
import type { VoiceTranslatorState } from "./VoiceTranslatorState";

const tag = "VoiceTranslator";
/** How long the service may send no words, in ms. They come while somebody speaks. */
const longestSilence = 120_000;

/**
 * One turn of a speaker. The sound goes to the service while it's being recorded, and comes back as a spoken
 * translation. A second request brings the words. After `stop`, the turn reports nothing more.
 */
export class VoiceTranslatorSession {
  readonly languages: LanguagePair;
  readonly #ended = new AbortController();
  readonly #onState: (state: VoiceTranslatorState) => void;
  readonly #recorder: StreamSpeechRecorder;
  readonly #taskUid = `task:${crypto.randomUUID()}`;
  readonly #upload: SoundUpload;
  #state: VoiceTranslatorState;

  constructor(languages: LanguagePair, onState: (state: VoiceTranslatorState) => void) {
    this.languages = languages;
    this.#onState = onState;
    this.#state = { status: "listening", languages, transcription: "", translation: "" };
    this.#upload = new SoundUpload(this.#taskUid, languages, this.#ended.signal);
    this.#recorder = new StreamSpeechRecorder({
      onChunk: (chunk) => this.#upload.send(chunk),
      // Stopping the turn stops the recorder too, and such an end is ignored. The words may also
      // be complete before the recording ends, and then "translating" must not fall back to
      // "recognizing".
      onEnd: () => {
        if (!this.isRunning) return;
        this.#upload.end();
        if (this.#state.status === "listening") this.#show({ status: "recognizing" });
      },
    });
  }

  get isRunning(): boolean {
    return !this.#ended.signal.aborted;
  }

  async run(): Promise<void> {
    this.#show({});
    try {
      await this.#recorder.open();
    } catch (error) {
      // A turn that was stopped while the microphone was opening isn't logged as a failure.
      if (this.isRunning) logError(tag, "error start recording", error);
      this.#end({ status: "error", isRecordingError: true });
    }
    // Covers both a failed opening, where `#end` has just aborted the signal, and a stop during
    // the opening.
    if (!this.isRunning) return;
    try {
      // The turn succeeds when both are done. The first failure ends it, and the abort in `#end`
      // then cancels the progress request.
      await Promise.all([this.#takeVoice(), this.#followProgress()]);
      logInfo(tag, `translation completed, audio ${this.#state.voice?.size}`);
      this.#end({ status: "translated" });
    } catch (error) {
      if (this.isRunning) logError(tag, "translate failure", error);
      this.#end({ status: "error" });
    }
  }

  /** Translates what was said so far. */
  finishRecording(): void {
    this.#recorder.stop();
  }

  stop(): void {
    this.#ended.abort();
    this.#recorder.stop();
  }

  #end(changes: Partial<VoiceTranslatorState>): void {
    // The last state must be shown before the stop, since `#show` drops whatever comes after the
    // abort.
    this.#show(changes);
    this.stop();
  }

  #show(changes: Partial<VoiceTranslatorState>): void {
    if (!this.isRunning) return;
    this.#state = { ...this.#state, ...changes };
    this.#onState(this.#state);
  }

  async #takeVoice(): Promise<void> {
    const voice = await this.#upload.voice;
    // An empty blob means that there is no spoken version. The turn can still succeed with its
    // text alone.
    if (voice.size) this.#show({ voice });
  }

  async #followProgress(): Promise<void> {
    logInfo(tag, `start to listen task progress: ${this.#taskUid}`);
    const { streamingApiClient } = services;
    const body = { task_uid: this.#taskUid };
    const progress = streamingApiClient.streamRequest("/audio_translate/get_task", body, TranslatorResponse.read, {
      longestSilence,
    });
    // Nothing is awaited between the check in `run` and this line, so the abort can't slip by
    // before the listener is there.
    this.#ended.signal.addEventListener("abort", () => progress.cancel());
    let isOriginComplete = false;
    let isTranslationComplete = false;
    for await (const { item, error } of progress) {
      if (!item) throw error;
      const { type, content } = item.text;
      logDebug(tag, `receive event: ${type}`);
      if (type === "error") throw new Error(`get audio translate task failure: ${content}`);
      // With the lines text "Good day", `origin_complete`, text "Guten " and `translate_complete`
      // "Tag", the first two give the transcription "Good day", and the last two add up to "Guten
      // Tag".
      const isTranslation = type === "translate_complete" || (type === "text" && isOriginComplete);
      isOriginComplete ||= type === "origin_complete";
      isTranslationComplete ||= type === "translate_complete";
      const { transcription, translation } = this.#state;
      // Each line has the whole transcription so far, or the next piece of the translation.
      if (isTranslation) this.#show({ translation: translation + content });
      else if (type === "text" || type === "origin_complete") this.#show({ transcription: content || transcription });
      // Even complete words leave the turn at "translating", because "translated" also needs the
      // voice and is set in `run`.
      if (type.endsWith("_complete")) this.#show({ status: "translating" });
      if (item.finished) return;
    }
    // A stream may end after `translate_complete` or at a line marked `finished`. Any other end is
    // a failure, though the text received so far stays in the state.
    if (!isTranslationComplete) throw new Error("The translation broke off.");
  }
}
