import { anyJson, integer, list, optional, type RecordOf, record, text } from "../../foundation/record";
import { lenientIsoTime } from "./isoTime";

/** A request to the picture bot with the pictures that it drew. */
export const ArtistImageTask = record("ArtistImageTask", {
  id: integer,
  uid: text,
  createdAt: lenientIsoTime,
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
