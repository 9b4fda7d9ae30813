import { anyJson, integer, list, openEnum, optional, type RecordOf, record, text } from "../../foundation/record";
import { lenientIsoTime } from "./isoTime";

/** How a drawing stands. "complete" and "failed" are its end, every other text means that it goes on. */
export const TaskStatusDataStatus = {
  prepare: "prepare",
  running: "running",
  upload: "upload",
  complete: "complete",
  failed: "failed",
  notFound: "not_found",
} as const;

/** What the picture bot draws from. */
export const CreateTaskCmdTaskType = {
  artistBotTextToImg: "artist_bot:text_to_img",
  artistBotImgToImg: "artist_bot:img_to_img",
  artistBotVariations: "artist_bot:variations",
} as const;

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
  taskType: openEnum(CreateTaskCmdTaskType),
  result: record("ArtistImageResult", {
    images: optional(
      list(record("ArtistImage", { seed: integer, finishReason: text, url: text, thumbnail: optional(text) })),
    ),
  }),
  status: openEnum(TaskStatusDataStatus),
  createCmd: optional(anyJson),
  resultCode: integer,
  failedReason: text,
});
export type ArtistImageTask = RecordOf<typeof ArtistImageTask>;
