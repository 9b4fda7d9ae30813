import { formatDate } from "./formatDate";
import { text } from "./texts";

const day = 24 * 3_600_000;

/** The group to which a time belongs in a list that is grouped by day, the newest first. */
export function dayGroupLabel(timeMs: number, now: number): string {
  const today = new Date(now).setHours(0, 0, 0, 0);
  if (timeMs >= today) return text("today");
  if (timeMs >= new Date(today - 1).setHours(0, 0, 0, 0)) return text("yesterday"); // not every day has 24 hours
  if (now - timeMs < 7 * day) return text("previous7Days");
  if (now - timeMs < 30 * day) return text("previous30Days");
  return formatDate(timeMs, { year: "numeric" });
}
