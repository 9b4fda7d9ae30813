/*
 * Holds at most one running session and passes its states on to `state`, which outlives the
 * sessions. A finished session stays in its field until the next one replaces it, so whether a
 * turn runs is asked of the session and not judged by the field.
 */
import { logInfo, logWarning } from "../../foundation/log/logger";
import { ValueStream } from "../../platform/ValueStream";
import type { LanguagePair } from "./languages";
import { VoiceTranslatorSession } from "./VoiceTranslatorSession";
import type { VoiceTranslatorState } from "./VoiceTranslatorState";

const tag = "VoiceTranslator";
const describe = ({ source, target }: LanguagePair) => `source: ${source.code}, target: ${target.code}`;

/** Translates one turn at a time. */
export class VoiceTranslator {
  #session: VoiceTranslatorSession | undefined;
  readonly state = new ValueStream<VoiceTranslatorState>({ status: "idle", transcription: "", translation: "" });

  get isTranslating(): boolean {
    return this.#session?.isRunning === true;
  }

  start(languages: LanguagePair): void {
    logInfo(tag, `start translate with ${describe(languages)}`);
    if (this.isTranslating) logWarning(tag, "try to start an already started session");
    else this.#begin(languages);
  }

  /** Begins the running turn again if the languages have changed. */
  restart(languages: LanguagePair): void {
    // Either the running turn's pair or a falsy value. The languages are compared as objects, so
    // an equal copy of a language would also restart the turn.
    const running = this.#session?.isRunning && this.#session.languages;
    if (!running || (running.source === languages.source && running.target === languages.target)) return;
    logInfo(tag, `restart translate with ${describe(languages)}`);
    this.#begin(languages);
  }

  /** Translates what was said so far. */
  interrupt(): void {
    logInfo(tag, `interrupt voice translator, status: ${this.state.value.status}`);
    this.#session?.finishRecording();
  }

  /** Drops the running turn. Its text stays. */
  stop(): void {
    if (!this.isTranslating) return;
    logInfo(tag, "stop voice translator");
    this.#session?.stop();
    // Set here because a stopped session no longer reports anything, not even its own end.
    this.state.set({ ...this.state.value, status: "idle" });
  }

  #begin(languages: LanguagePair): void {
    // The old session must be silenced first, or its late results would overwrite the new turn's
    // state.
    this.#session?.stop();
    this.#session = new VoiceTranslatorSession(languages, (state) => this.state.set(state));
    void this.#session.run();
  }
}
