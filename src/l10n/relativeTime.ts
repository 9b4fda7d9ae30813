import { formatDate } from "./formatDate";
import { text } from "./texts";

const minute = 60_000;
const hour = 60 * minute;
const day = 24 * hour;

/** How long ago something was, as lists show it. From the eighth day on it is the date. */
export function relativeTimeText(timeMs: number): string {
  const elapsed = Date.now() - timeMs;
  const count = (unit: number) => Math.floor(elapsed / unit);
  if (elapsed < 2 * minute) return text("justNow");
  if (elapsed < hour) return text("minutesAgo", { count: count(minute) });
  if (elapsed < 2 * hour) return text("oneHourAgo");
  if (elapsed < day) return text("hoursAgo", { count: count(hour) });
  if (elapsed < 2 * day) return text("yesterday");
  if (elapsed < 7 * day) return text("daysAgo", { count: count(day) });
  if (elapsed < 8 * day) return text("lastWeek");
  return formatDate(timeMs, { dateStyle: "long" });
}
