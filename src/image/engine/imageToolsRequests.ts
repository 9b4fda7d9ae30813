import { integer, lenientList, list, optional, type RecordOf, real, record, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";
import { GenerationHistoryItem, GenerationRecord } from "./GenerationRecord";

/** Without its number the run hasn't begun. The time is in seconds. */
const StartedRun = record("ImageToolsTaskInfo", { imageToolsId: integer, expectedTime: optional(integer) });
export type StartedRun = RecordOf<typeof StartedRun>;

const run = { taskUid: text, taskType: text, modelType: text };

export const createTextToImage = serviceCall("POST", "/image_tools/text_to_image", {
  fields: {
    ...run,
    prompt: text,
    aspectRatio: optional(text),
    imageStyle: optional(text),
    imageCount: optional(integer),
    originUrl: optional(text),
  },
  reply: StartedRun,
});

/** Seconds and ratios are texts on the wire. */
const video = {
  ...run,
  mode: optional(text),
  duration: text,
  prompt: optional(text),
  negativePrompt: optional(text),
  quality: optional(text),
  templateId: optional(integer),
};

/** Its texts may be empty, but not missing. */
export const createImageToVideo = serviceCall("POST", "/image_tools/image_to_video", {
  fields: {
    ...video,
    originUrl: text,
    originTailUrl: optional(text),
    seed: text,
    cfgScale: text,
    motionBucketId: text,
  },
  reply: StartedRun,
});

export const createTextToVideo = serviceCall("POST", "/image_tools/text_to_video", {
  fields: {
    ...video,
    aspectRatio: optional(text),
    cameraControl: optional(record("CameraControlParam", { range: real, type: text })),
    cfgScale: optional(text),
  },
  reply: StartedRun,
});

export const createWorkflow = serviceCall("POST", "/image_tools/workflow", {
  fields: {
    extraImageUrl: optional(text),
    originUrl: optional(text),
    prompt: optional(text),
    taskUid: text,
    template: text,
  },
  reply: StartedRun,
});

/** How a run stands. */
export const loopResult = serviceCall("POST", "/image_tools/loop_result", {
  fields: { imageToolsId: integer },
  reply: record("LoopResultData", { record: GenerationRecord }),
});

const HistoryListData = record("HistoryListData", { historyList: optional(lenientList(GenerationHistoryItem)) });

/** Another client may have given the run no name. */
function withName(item: GenerationHistoryItem): GenerationHistoryItem {
  const { id, createInfo } = item;
  return createInfo?.taskUid ? item : { ...item, createInfo: { ...createInfo, taskUid: `run:${id}` } };
}

/** The category is "all", "image" or "video". */
export const getHistoryList = serviceCall("POST", "/image_tools/get_history_list", {
  fields: { category: text, limit: integer, offset: integer },
  reply: { read: (data) => (HistoryListData.read(data).historyList ?? []).map(withName) },
});

/** Takes a run away with all that it has made. */
export const deleteItem = serviceCall("POST", "/image_tools/delete_item", { fields: { imageToolsId: text } });

/** A style of the page that draws while one types. */
export const RealtimeStyle = record("RealtimeStyle", {
  coverUrl: optional(text),
  name: optional(text),
  type: optional(text),
});
export type RealtimeStyle = RecordOf<typeof RealtimeStyle>;

export const getRealtimeImageConfig = serviceCall("POST", "/image_tools/get_realtime_image_config", {
  reply: record("RealtimeImageConfig", { supportedStyleList: optional(list(RealtimeStyle)) }),
});

export const createRealtimeImage = serviceCall("POST", "/image_tools/realtime_image", {
  fields: { prompt: text, imageStyle: optional(text) },
  reply: record("RealtimeImage", { url: text, costTime: real }),
});
