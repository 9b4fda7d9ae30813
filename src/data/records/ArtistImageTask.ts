import { anyJson, type Codec, integer, list, optional, type RecordOf, record, text } from "../../foundation/record";
import { parseTimeMs, timeMsToIso } from "../../foundation/values/dates";

/** The picture bot's times read as 0 when they are none. */
const looseTime: Codec<number> = { read: (json) => parseTimeMs(text.read(json)), write: timeMsToIso };

/** A request to the picture bot with the pictures that it drew. */
export const ArtistImageTask = record("ArtistImageTask", {
  id: integer,
  uid: text,
  createdAt: looseTime,
  seq: integer,
  data: record("ArtistImageTaskData", {
    originInput: text,
    prompt: text,
    image: optional(text),
    thumbnail: optional(text),
  }),
  taskType: text,
  result: record("ArtistImageResult", {
    images: optional(
      list(record("ArtistImage", { seed: integer, finishReason: text, url: text, thumbnail: optional(text) })),
    ),
  }),
  status: text,
  createCmd: optional(anyJson),
  resultCode: integer,
  failedReason: text,
});
export type ArtistImageTask = RecordOf<typeof ArtistImageTask>;
