/** One line of a streamed reply. */
export interface StreamItem {
  readonly text: string;
  readonly error?: { readonly code: number; readonly msg: string };
  readonly finished?: boolean;
  readonly agent_status?: Readonly<Record<string, unknown>>;
  readonly sources?: readonly Readonly<Record<string, unknown>>[];
  readonly suggestions?: readonly string[];
  readonly partial_start?: boolean;
}

/** Waits as long as this many items take. */
export interface Pause {
  readonly pause: number;
}

/**
 * A streamed reply and how it comes, line by line or as the messages of a websocket. A text among its parts is sent as
 * it is.
 */
export interface Answer<Item extends object = StreamItem> {
  readonly parts: readonly (Item | Pause | string)[];
  /** Items a second; `Infinity` sends all at once. Without it they come at a model's changing pace. */
  readonly pace?: number;
  /** After the last part the body ends, unless the connection is to break or to stay open in silence. */
  readonly ending?: "cut" | "silence";
}

/** Cuts a text into the small pieces in which a model writes. */
export function streamed(text: string): StreamItem[] {
  return (text.match(/\s*\S{1,12}|\s+$/gu) ?? []).map((piece) => ({ text: piece }));
}

export function plainAnswer(text: string): Answer {
  return { parts: [...streamed(text), { text: "", finished: true }] };
}
