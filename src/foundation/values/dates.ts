/** The service writes times as ISO 8601 texts; the app keeps milliseconds since the epoch. */
export function timeMsToIso(timeMs: number): string;
export function timeMsToIso(timeMs: number | undefined): string | undefined;
export function timeMsToIso(timeMs: number | undefined): string | undefined {
  return timeMs === undefined ? undefined : new Date(timeMs).toISOString();
}

/** 0 for a text that is no date. */
export function parseTimeMs(iso: string): number;
export function parseTimeMs(iso: string | undefined): number | undefined;
export function parseTimeMs(iso: string | undefined): number | undefined {
  return iso === undefined ? undefined : timeMsOrNaN(iso) || 0;
}

export function timeMsOrNaN(iso: string): number {
  // The browser would also find a date in "page 1".
  if (!/^\d{4}-\d\d-\d\d/.test(iso)) return Number.NaN;
  // An offset may be as short as "+02", which browsers don't read.
  return Date.parse(
    iso.replace(/(:\d\d(?:\.\d+)?[+-]\d\d):?(\d\d)?$/, (_, time, minutes = "00") => `${time}:${minutes}`),
  );
}
