import { integer, keyed, list, optional, type RecordOf, real, record, text } from "../../foundation/record";

const TranscriptLine = record("TranscriptLine", { text, start: real, dur: real });

/** What the video's page says about it. */
export const YoutubeVideoInfo = record("YoutubeVideoInfo", {
  videoId: keyed("videoId", text),
  title: text,
  link: text,
  lengthSeconds: keyed("lengthSeconds", integer),
  transcript: optional(record("VideoTranscript", { language: text, list: list(TranscriptLine) })),
  /** Where the player lies in the page. */
  boxRect: keyed("boxRect", optional(record("VideoBoxRect", { bottom: real }))),
});
export type YoutubeVideoInfo = RecordOf<typeof YoutubeVideoInfo>;
