/*
 * Checks which message wins when a description holds several of the known words: "codec" goes
 * before "size", and "size" before "decoder".
 */
import { expect, test } from "vitest";
import { en } from "../../l10n/en";
import { videoErrorText } from "./videoErrorText";

test.each([
  ["The MediaCodec gave up on this size", en.videoPlayCodecError],
  ["a size that no decoder takes", en.videoPlayResolutionError],
  ["PIPELINE_ERROR_DECODE: decoder", en.videoPlayCodecError],
  [undefined, en.videoPlayError],
])("%s", (description, told) => {
  expect(videoErrorText(description)).toBe(told);
});
