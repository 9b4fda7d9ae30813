/*
 * Puts one mixed list of runs through `historyRows` and compares the headings and covers that come
 * out.
 */
import { expect, test } from "vitest";
import type { GenerationHistoryItem } from "../engine/GenerationRecord";
import { historyRows } from "./historyRows";

/**
 * Months count from 0, so 2 is March. The time is local, as in `dayOf`, so the days hold in
 * whatever time zone the test runs.
 */
const at = (day: number, hour: number) => new Date(2026, 2, day, hour).toISOString();
const run = (id: string, createdAt: string, changes: Partial<GenerationHistoryItem> = {}): GenerationHistoryItem => ({
  ...{ id, createdAt, updatedAt: "", userId: 1, category: "image", taskType: "text_to_image", resultCode: 0 },
  result: { cdnUrl: `${id}.png` },
  ...changes,
});

test("each day has one heading, what is under way stands on top, and every picture has its own tile", () => {
  // The second thumbnail is empty and the fourth is missing, so `c2` and `c4` themselves become
  // the covers.
  const several = { cdnUrlList: ["c1", "c2", "c3", "c4"], thumbnailUrl: "t1", thumbnailUrlList: ["t1", "", "t3"] };
  const rows = historyRows(
    [
      run("a", at(5, 9)),
      run("b", at(4, 23), { updatedAt: at(5, 1) }),
      run("c", at(4, 22), { result: several }),
      run("d", at(4, 21), { updatedAt: at(5, 2) }),
      run("e", at(3, 8), { resultCode: -1 }),
      run("f", at(3, 7), { taskType: "text_to_video" }),
      run("g", at(3, 6), { taskType: "text_to_video", result: { cdnUrlList: ["g.mp4"], thumbnailUrl: "g.png" } }),
    ],
    new Date(2026, 2, 5).getTime(),
  );
  // Run e is under way, so it leads day 5 though it was made on the 3rd. Runs b and d move there
  // by `updatedAt`, and d, as the fourth tile, begins a second row. Video f has no thumbnail,
  // hence the undefined cover on day 3.
  const seen = rows.map((row) => ("day" in row ? new Date(row.day).getDate() : row.tiles.map((tile) => tile.cover)));
  expect(seen).toEqual([
    5,
    [undefined, "a.png", "b.png"],
    ["d.png"],
    4,
    ["t1", "c2", "t3"],
    ["c4"],
    3,
    [undefined, "g.png"],
  ]);
});
