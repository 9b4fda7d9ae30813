import { anyJson, integer, openEnum, optional, record, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";
import { ArtistImageTask, CreateTaskCmdTaskType, TaskStatusDataStatus } from "../records/ArtistImageTask";

/** Has the picture bot draw. */
export const createGenerateImageTask = serviceCall("POST", "/artist_bot/create_generate_image_task", {
  fields: { taskUid: text, taskType: openEnum(CreateTaskCmdTaskType), botUid: text, data: anyJson },
  reply: record("TaskCreatedData", { uid: text, expectedTime: integer }),
});

/** How far it is. */
export const loopTaskStatus = serviceCall("GET", "/artist_bot/loop_task_status", {
  fields: { taskUid: text },
  reply: record("ArtistTaskStatusData", {
    object: optional(ArtistImageTask),
    status: openEnum(TaskStatusDataStatus),
    msg: text,
  }),
});
