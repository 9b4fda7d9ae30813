/*
 * Checks the order and the content of the groups that `groupShowcase` makes.
 */
import { expect, test } from "vitest";
import { groupShowcase } from "./groupShowcase";

test("groups stand where their first sample does, also that of samples without one", () => {
  // The index becomes the description, so the result shows where each sample went.
  const samples = ["A", undefined, "B", "A"].map((groupKey, index) => ({ groupKey, description: String(index) }));
  const groups = groupShowcase(samples).map(({ name, items }) => [name, ...items.map((item) => item.description)]);
  expect(groups).toEqual([
    ["A", "0", "3"],
    ["", "1"],
    ["B", "2"],
  ]);
});
