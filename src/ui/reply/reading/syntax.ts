import type { InlineSource } from "./InlineSource";
import type { Piece } from "./pairMarks";

/** What the reply as a whole defines for the labels in its text. */
export interface Definitions {
  linkAddress(label: string): string | undefined;
  /** Undefined when no note has this label. */
  footnoteNumber(label: string): number | undefined;
  /** Whether a number in brackets names a source. */
  isSource(number: string): boolean;
}

export interface Match {
  readonly end: number;
  readonly piece: Piece;
  /** What follows it. */
  readonly more?: readonly Piece[];
}

/** What stands here can only be told with the text that follows. Until then nothing of it shows. */
export const unfinished = "unfinished";

/** How many characters what is open waits for its end. Then it shows as text. */
export const longestWait = 200;

/** Reads what begins at a place of the text, or returns undefined when it is something else. */
export type Syntax = (
  source: InlineSource,
  at: number,
  definitions: Definitions,
) => Match | typeof unfinished | undefined;

/** Where the pattern, a sticky one, fits the text. */
export function matchAt(pattern: RegExp, text: string, at: number): RegExpExecArray | null {
  pattern.lastIndex = at;
  return pattern.exec(text);
}
