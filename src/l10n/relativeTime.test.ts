/*
 * Checks relativeTimeText on a frozen clock, with ages on both sides of several of its borders.
 */
import { afterEach, expect, test, vi } from "vitest";
import { relativeTimeText } from "./relativeTime";

/**
 * Noon in local time, so eight days earlier is still May 12 in any time zone, even across an
 * hour's clock change.
 */
const now = new Date(2024, 4, 20, 12).getTime();
const minutes = (count: number) => count * 60_000;
const days = (count: number) => minutes(count * 24 * 60);

afterEach(() => void vi.useRealTimers());

test.each([
  [-minutes(5), "Just now"],
  [minutes(2) - 1, "Just now"],
  [minutes(2), "2 minutes ago"],
  [minutes(59), "59 minutes ago"],
  [minutes(60), "1 hour ago"],
  [minutes(120), "2 hours ago"],
  [days(1), "Yesterday"],
  [days(7) - minutes(60), "6 days ago"],
  [days(7), "Last week"],
  [days(8), "May 12, 2024"],
])("a time %d ms ago reads %s", (elapsed, expected) => {
  vi.useFakeTimers({ now });
  expect(relativeTimeText(now - elapsed)).toBe(expected);
});
