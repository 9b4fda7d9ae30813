import { jsonObject } from "../../../data/records/jsonObject";
import { integer, list, openEnum, optional, type RecordOf, real, record, text } from "../../../foundation/record";
import { serviceCall } from "../../../foundation/requests/serviceCall";

/** The states of a task that makes a picture or clips. Any other word from the service is a failure. */
export const MakeItMoreTaskStatus = {
  pending: "pending",
  running: "running",
  success: "success",
  fail: "fail",
  cancel: "cancel",
  notFound: "not_found",
  retryFailed: "retry_failed",
} as const;
const status = openEnum(MakeItMoreTaskStatus);

/** The service's own record of a step. The app doesn't read it, and sends it back as it came. */
const toolCallsInfo = optional(jsonObject);

/** A question, or an answer with all that the next step needs of it. */
export const MakeItMoreMessage = record("MakeItMoreMessage", {
  content: text,
  role: text,
  prompt: optional(text),
  imageUrl: optional(text),
  /** The id of the step that has drawn the picture. */
  taskId: optional(text),
  toolCallsInfo,
});
export type MakeItMoreMessage = RecordOf<typeof MakeItMoreMessage>;

const TaskInfo = record("MakeItMoreTaskInfo", { language: text, taskType: text, taskUid: text });
export type MakeItMoreTaskInfo = RecordOf<typeof TaskInfo>;

export const createGenImageTask = serviceCall("POST", "/make_it_more/create_gen_image_task", {
  fields: {
    data: record("MakeItMoreGenImageData", {
      /** The example that was tapped, or an empty text. */
      exampleInput: text,
      messages: list(
        record("MakeItMoreRequestMessage", { content: text, imageUrl: optional(text), role: text, toolCallsInfo }),
      ),
      sessionId: text,
      signature: text,
      timestamp: integer,
    }),
    taskInfo: TaskInfo,
  },
});

export const loopGenImageTask = serviceCall("POST", "/make_it_more/loop_gen_image_task", {
  fields: { taskInfo: TaskInfo },
  reply: record("LoopGenImageResult", {
    status,
    /** The service's words about the status, for the user. */
    statusDetail: text,
    result: optional(record("GenImageStepResult", { content: text, imageUrl: text, prompt: text, toolCallsInfo })),
  }),
});

export const cancelGenImageTask = serviceCall("POST", "/make_it_more/cancel_gen_image_task", {
  fields: { taskUid: text, sessionId: text },
});

export const requestGenVideoTask = serviceCall("POST", "/make_it_more/create_task_gen_video", {
  fields: { taskGenVideoUid: text, taskImagesUids: list(text) },
});

export const GenVideoResult = record("GenVideoResult", { taskImageUid: optional(text), videoUrl: optional(text) });
export type GenVideoResult = RecordOf<typeof GenVideoResult>;

export const getGenVideoTask = serviceCall("POST", "/make_it_more/get_task_gen_video", {
  fields: { taskGenVideoUid: text },
  reply: record("GenVideoTaskProgress", {
    pendingMsg: optional(text),
    /** From 0 to 1. */
    progPercent: optional(real),
    result: optional(list(GenVideoResult)),
    status: optional(status),
  }),
});

export const cancelGenVideoTask = serviceCall("POST", "/make_it_more/cancel_task_gen_video", {
  fields: { taskId: text },
});
