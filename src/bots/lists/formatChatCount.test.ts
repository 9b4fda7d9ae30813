/*
 * Checks the short form on both sides of a step, as with 999 and 1000.
 */
import { expect, test } from "vitest";
import { formatChatCount } from "./formatChatCount";

test.each([
  [0, "0"],
  [9, "9"],
  [57, "50+"],
  [999, "900+"],
  [1000, "1K+"],
  [1_999_999, "1M+"],
  [2_500_000_000, "2B+"],
])("%d chats", (count, short) => {
  expect(formatChatCount(count)).toBe(short);
});
