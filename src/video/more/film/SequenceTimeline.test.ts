/*
 * Checks which clip the timeline finds at a moment, and how times are written.
 */
import { expect, test } from "vitest";
import { timeLabel } from "../../../ui/video/timeLabel";
import { SequenceTimeline } from "./SequenceTimeline";

const still = { path: "still" };
const timeline = new SequenceTimeline([still, { path: "clip", duration: 5041, stillImage: still }, still]);

// The clips end at 1500, 6541 and 8041. A shared edge belongs to the earlier clip, and 9999 lies
// past the end.
test.each([
  [0, 0],
  [1500, 0],
  [1501, 1],
  [6541, 1],
  [6542, 2],
  [9999, 2],
])("at %i ms the clip at place %i is seen", (position, place) => {
  expect(timeline.indexAt(position)).toBe(place);
  expect(timeline.duration).toBe(8041);
});

test.each([
  [0, "00:00"],
  [65_999, "01:05"],
  [3_723_000, "01:02:03"],
])("%i ms read as %s", (ms, label) => expect(timeLabel(ms)).toBe(label));
