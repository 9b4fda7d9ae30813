/*
 * Runs each string of frames through a fresh SpeechRuns and compares its decisions, one sign per
 * frame.
 */
import { expect, test } from "vitest";
import { SpeechRuns } from "./SpeechRuns";

// "#" is a frame of speech, "." one of silence.
test.each([
  ["speech from the third frame on, silence after a pause of 300 ms", 300, "###......", "  ######-"],
  ["a longer pause for who wants it", 500, "###.........", "  #########-"],
  ["single frames add up until there is silence", 300, "#.#.#......", "    ######-"],
])("%s", (_name, silence, frames, decisions) => {
  const runs = new SpeechRuns(silence);
  // 300 ms round to 5 frames of 64 ms, so the sixth silent frame gives "-".
  const signs = [...frames].map(
    (frame) => ({ true: "#", false: "-", undefined: " " })[`${runs.decide(frame === "#")}`],
  );
  expect(signs.join("")).toBe(decisions);
});
