/*
 * Checks that SpokenAnswer keeps waiting after a part with `partialStart`, though that part is
 * also `finished`.
 */
import { expect, test, vi } from "vitest";
import { SpokenAnswer } from "./SpokenAnswer";

// Each sound holds its own words, so the test can read back what was spoken.
vi.mock("../AudioClient", () => ({
  AudioClient: class {
    transformText2Audio = async (words: string) => new Blob([words]);
  },
}));

test("an answer is spoken on after a part of it that is marked as complete", async () => {
  const answer = new SpokenAnswer("voice", new AbortController().signal);
  answer.hear({ text: "One", finished: true, partialStart: true });
  const spoken: string[] = [];
  for await (const sound of answer) {
    spoken.push(await sound.text());
    // The second item comes only after the first sound was taken.
    if (spoken.length === 1) setTimeout(() => answer.hear({ text: "Two", finished: true }));
  }
  expect(spoken).toEqual(["One", "Two"]);
});
