/*
 * Describes one section of a video: when it starts, how long it lasts and what it says.
 */
import { list, type RecordOf, real, record, text } from "../../foundation/record";

/** Start and length are seconds. */
export const VideoHighlight = record("VideoHighlight", { start: real, dur: real, title: text, abstract: list(text) });
export type VideoHighlight = RecordOf<typeof VideoHighlight>;
