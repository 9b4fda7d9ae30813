/*
 * Checks the order, the day headings and the favourites' toggle that `buildConversationItems`
 * produces. `linesOf` reduces the items to strings, so that one array shows the whole list from
 * top to end.
 */
import { afterEach, expect, test, vi } from "vitest";
import type { ConversationEntity } from "../../data/tables/coreTables";
import { buildConversationItems } from "./buildConversationItems";

// The first test replaces the clock. Without this its fixed date would carry over into the tests
// after it.
afterEach(() => void vi.useRealTimers());

/**
 * Only `id` and `time` matter here. The builder groups by `updatedAtMs` and takes favourites from
 * their own array, so `isFavorite` can stay false even for them.
 */
const conversation = (id: string, time: string): ConversationEntity => ({
  id,
  botUid: "tessor",
  isLocal: false,
  isFavorite: false,
  isIncognito: false,
  createdAtMs: 0,
  updatedAtMs: new Date(time).getTime(),
});

/** The headings, and the conversations below them. */
const linesOf = (...parameters: Parameters<typeof buildConversationItems>) =>
  buildConversationItems(...parameters).map((item) => {
    if (item.kind === "separator") return item.label;
    return item.kind === "conversation" ? item.conversation.id : item.kind;
  });

test("each conversation stands under its day, also right after midnight on the first of a month", () => {
  // Five minutes into 1 March, c1 is six minutes old and still belongs to "Yesterday": calendar
  // days count, not spans of 24 hours. Times without a zone are read as local, like this clock.
  vi.useFakeTimers({ now: new Date("2025-03-01T00:05:00") });
  const times = ["2025-03-01T00:01", "2025-02-28T23:59", "2025-02-24T12:00", "2025-02-10T12:00", "2024-12-31T12:00"];
  const all = times.map((time, index) => conversation(`c${index}`, time));
  expect(linesOf([], all, false)).toEqual([
    ...["Today", "c0", "Yesterday", "c1", "Previous 7-day", "c2", "Previous 30-day", "c3"],
    ...["2024", "c4"],
  ]);
});

test("five favourites show until somebody asks for more", () => {
  const favorites = Array.from({ length: 6 }, (_, index) => conversation(`f${index}`, "2025-01-01"));
  const firstFive = ["Favorites", "f0", "f1", "f2", "f3", "f4"];
  expect(linesOf(favorites, [], false)).toEqual([...firstFive, "favExpand"]);
  expect(linesOf(favorites, [], true)).toEqual([...firstFive, "f5", "favCollapse"]);
  // Exactly five leave nothing to hide, so no toggle appears even when expanded.
  expect(linesOf(favorites.slice(0, 5), [], true)).toEqual(firstFive);
});
