import { currentTexts } from "./texts";

const day = 24 * 3_600_000;
const years = new Map<string, Intl.DateTimeFormat>();

/** The group to which a time belongs in a list that is grouped by day, the newest first. */
export function dayGroupLabel(timeMs: number, now: number): string {
  const { text, locale } = currentTexts.value;
  const today = new Date(now).setHours(0, 0, 0, 0);
  if (timeMs >= today) return text("today");
  if (timeMs >= new Date(today - 1).setHours(0, 0, 0, 0)) return text("yesterday"); // not every day has 24 hours
  if (now - timeMs < 7 * day) return text("previous7Days");
  if (now - timeMs < 30 * day) return text("previous30Days");
  return yearFormat(locale).format(timeMs);
}

/** To make one takes long, and a list asks for each row. */
function yearFormat(locale: string): Intl.DateTimeFormat {
  const known = years.get(locale);
  if (known) return known;
  const options = { year: "numeric", calendar: "gregory", numberingSystem: "latn" } as const;
  const made = new Intl.DateTimeFormat(locale.replace("_", "-"), options);
  years.set(locale, made);
  return made;
}
