import { readSetting } from "../../foundation/storage/readSetting";

const day = 24 * 60 * 60 * 1000;

/** After how long an unused tab closes, in ms, and what the events call that. */
export const autoClosePeriods = {
  never: { length: Number.POSITIVE_INFINITY, event: "never" },
  oneDay: { length: day, event: "one_day" },
  oneWeek: { length: 7 * day, event: "one_week" },
  oneMonth: { length: 30 * day, event: "one_month" },
} as const;
export type AutoClosePeriod = keyof typeof autoClosePeriods;

export function periodOf(stored: string): AutoClosePeriod {
  return stored in autoClosePeriods ? (stored as AutoClosePeriod) : "never";
}

/** Tabs that were last used before this time are outdated. */
export function autoCloseCutoffMs(): number {
  return Math.max(0, Date.now() - autoClosePeriods[periodOf(readSetting("autoClearTabs"))].length);
}
