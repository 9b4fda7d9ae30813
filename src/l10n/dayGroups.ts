import { currentTexts } from "./texts";

const day = 24 * 3_600_000;

/**
 * The headings of a list that is grouped by day, the newest first: answers to which group a time belongs. It knows what
 * day it is, so a list that is made anew asks for it anew.
 */
export function dayGroups(now = Date.now()): (timeMs: number) => string {
  const { text, locale } = currentTexts.value;
  const today = new Date(now).setHours(0, 0, 0, 0);
  const yesterday = new Date(today - 1).setHours(0, 0, 0, 0); // not every day has 24 hours
  const year = new Intl.DateTimeFormat(locale.replace("_", "-"), {
    year: "numeric",
    calendar: "gregory",
    numberingSystem: "latn",
  });
  return (timeMs) => {
    if (timeMs >= today) return text("today");
    if (timeMs >= yesterday) return text("yesterday");
    if (now - timeMs < 7 * day) return text("previous7Days");
    if (now - timeMs < 30 * day) return text("previous30Days");
    return year.format(timeMs);
  };
}
