import type { OpenEnumValue } from "../../../foundation/record";

/** What a tap on a notification does. */
export const PushNotificationAction = { openUrl: "open_url", unknown: "unknown" } as const;

/** What the push platform delivers. Only messages with a notification are shown. */
export interface PushMessage {
  readonly messageId?: string;
  /** In ms since the epoch. */
  readonly sentTime?: number;
  readonly notification?: { readonly title?: string; readonly body?: string };
  readonly data?: {
    /** Where the message comes from, for usage events. */
    readonly tag?: string;
    readonly action?: OpenEnumValue<typeof PushNotificationAction>;
    /** What the action needs, as JSON. For "open_url": `{ "url": "…" }`. */
    readonly extra?: string;
  };
}
