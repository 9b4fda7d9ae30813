/*
 * Checks that isVideoRun knows a film by its task type, its category or the file name in its
 * address, and that file names within the query don't count.
 */
import { expect, test } from "vitest";
import { isVideoRun } from "./GenerationRecord";

test.each([
  ["image_to_video", "", "", true],
  ["lip_sync", "video", "https://cdn.example/1", true],
  ["lip_sync", "tools", "https://cdn.example/1.MP4?sign=a.jpg", true],
  ["outfit", "image", "https://cdn.example/1.jpg?from=a.mp4", false],
])("whether a run of the kind %s in the category %j made a film: %s", (taskType, category, cdnUrl, isVideo) => {
  expect(isVideoRun({ taskType, category, result: { cdnUrl } })).toBe(isVideo);
});
