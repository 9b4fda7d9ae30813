import { formatDate } from "../l10n/formatDate";

const day = 24 * 60 * 60 * 1000;

/** When a note was changed: today the time of day, within a week the weekday, else the date. */
export function formatMemoTime(timeMs: number): string {
  const now = Date.now();
  if (new Date(timeMs).toDateString() === new Date(now).toDateString()) {
    // The app's language doesn't tell whether the phone counts 12 hours or 24.
    const { hour12 } = new Intl.DateTimeFormat(undefined, { hour: "numeric" }).resolvedOptions();
    // With the option "hour12" the first hour would be 24:05 or 0:05 AM in some languages.
    const hours = { hour: hour12 ? "numeric" : "2-digit", hourCycle: hour12 ? "h12" : "h23" } as const;
    return formatDate(timeMs, { ...hours, minute: "2-digit" });
  }
  if (Math.abs(now - timeMs) < 7 * day) return formatDate(timeMs, { weekday: "long" });
  return formatDate(timeMs, { year: "numeric", month: "numeric", day: "numeric" });
}
