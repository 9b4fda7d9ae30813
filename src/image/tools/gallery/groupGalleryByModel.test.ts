/*
 * Checks how gallery examples are sorted into titled rows: by film, by model or by style, with
 * unnamed ones left out. The helpers build short items and boil the result down to titles and
 * joined uids, so that a whole grouping can be compared at a glance.
 */
import { expect, test } from "vitest";
import type { GalleryItem } from "./GalleryItem";
import { groupGalleryByModel } from "./groupGalleryByModel";

const styles = [
  { key: "ink", name: "Ink" },
  { key: "oil", name: "Oil" },
];
/**
 * The extras are spread last and replace the payload whole, so "c" loses its style and "d" has to
 * repeat its own.
 */
const item = (uid: string, imageStyle?: string, more: Partial<GalleryItem> = {}): GalleryItem => ({
  ...{ uid, payload: { imageStyle } },
  ...more,
});
const rows = (items: readonly GalleryItem[], known = styles) =>
  groupGalleryByModel(items, known, "Film").map(({ title, examples }) => [
    title,
    examples.map(({ item }) => item.uid).join(""),
  ]);

test("each example stands in the row of its film, model or style, in the service's order", () => {
  const items = [
    item("a", undefined, { video: "a.mp4", seq: 9 }),
    item("b", "oil"),
    item("c", "ink", { video: "c.mp4", payload: { modelType: "recraft3" } }),
    item("d", "oil", { payload: { modelType: "recraft3", imageStyle: "oil" } }),
    item("e", "unheard of"),
    item("f"),
    item("g", "oil", { video: "" }),
    { uid: "h" },
    item("i", "ink"),
  ];
  // Rows follow their first member: a, b, d, i. "e" has an unknown style, "f" none and "h" no
  // payload, so they are missing; the empty video of "g" counts as no film.
  expect(rows(items)).toEqual([
    ["Film", "ac"],
    ["Oil", "bg"],
    ["Recraft", "d"],
    ["Ink", "i"],
  ]);
  expect(rows(items, [])).toEqual([
    ["Film", "ac"],
    ["Recraft", "d"],
  ]);
});

test("a style may be called like another row", () => {
  // Style keys get a prefix, so this one becomes "style video" and stays apart from the films'
  // "video".
  const items = [item("a", "video"), item("b", undefined, { video: "b.mp4" })];
  expect(rows(items, [{ key: "video", name: "Video art" }])).toEqual([
    ["Video art", "a"],
    ["Film", "b"],
  ]);
});
