import type { Notifier } from "../../foundation/Notifier";

/** Words that are spoken into an input in place of typed ones, as its bar shows them. */
export interface InputDictation extends Notifier {
  /** What was recognised so far. */
  readonly words: string;
  /** Those that can't change any more. After a reload the others are recognised anew from their sound. */
  readonly finalWords: string;
  /** The microphone is on. Before, the service is asked whether it listens. */
  readonly isRecording: boolean;
  /** The microphone is off, and the service has still to recognise something. */
  readonly isFinishing: boolean;
  /** How loud it is, from 0 to 1. */
  readonly level: number;
  readonly seconds: number;
  /** As "zh_CN" */
  readonly language: string;
  /** Puts the words into the field. */
  finish(): Promise<void>;
  /** The user has turned to something else. What was said goes into the field all the same. */
  leave(): void;
  /** Nobody wants the words, or the rest of them once the microphone is off. */
  drop(): void;
  /** The input is for another conversation now, and so is what was said. */
  moveAlong(): void;
  /** Drops the words so far and listens in this language. */
  changeLanguage(language: string): Promise<void>;
}
