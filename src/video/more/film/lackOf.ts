import type { PlainMessageKey } from "../../../l10n/texts";

const lacks: Partial<Record<string, PlainMessageKey>> = {
  QuotaExceededError: "videoNeedsSpace",
  NotSupportedError: "videoNeedsEncoder",
};

/** Returns the text that says what the device lacks for a film, if that is why there is none. */
export const lackOf = (error: unknown): PlainMessageKey | undefined =>
  error instanceof DOMException ? lacks[error.name] : undefined;
