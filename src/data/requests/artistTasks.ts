import { anyJson, integer, optional, record, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";
import { ArtistImageTask } from "../records/ArtistImageTask";

/** Has the picture bot draw. */
export const createGenerateImageTask = serviceCall("POST", "/artist_bot/create_generate_image_task", {
  fields: { taskUid: text, taskType: text, botUid: text, data: anyJson },
  reply: record("TaskCreatedData", { uid: text, expectedTime: integer }),
});

/** How far it is: "complete" and "failed" are the end, every other text means that it goes on. */
export const loopTaskStatus = serviceCall("GET", "/artist_bot/loop_task_status", {
  fields: { taskUid: text },
  reply: record("ArtistTaskStatusData", { object: optional(ArtistImageTask), status: text, msg: text }),
});
