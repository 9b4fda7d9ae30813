/** What the push platform delivers. Only messages with a notification are shown. */
export interface PushMessage {
  readonly messageId?: string;
  /** In ms since the epoch. */
  readonly sentTime?: number;
  readonly notification?: { readonly title?: string; readonly body?: string };
  readonly data?: {
    /** Names where it comes from. */
    readonly tag?: string;
    /** What a tap does: "open_url", and nothing else so far. */
    readonly action?: string;
    /** For "open_url" `{ "url": "…" }`, as a text. */
    readonly extra?: string;
  };
}
