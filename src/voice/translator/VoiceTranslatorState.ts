import type { LanguagePair } from "./languages";

/**
 * Idle: nobody has spoken yet, or the turn was stopped. Recognizing: the microphone is off, and the service finishes the
 * text of what was said.
 */
export type VoiceTranslatorStatus = "idle" | "listening" | "recognizing" | "translating" | "translated" | "error";

export interface VoiceTranslatorState {
  readonly status: VoiceTranslatorStatus;
  readonly languages?: LanguagePair;
  readonly transcription: string;
  readonly translation: string;
  /** The spoken translation. It stays in memory, since a full device has no room for it. */
  readonly voice?: Blob;
  /** The turn failed because there was no microphone. */
  readonly isRecordingError?: boolean;
}
