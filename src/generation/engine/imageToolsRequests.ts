/*
 * Declares the calls to the image tools service, with the fields each one takes and the shape of
 * its reply. The four create calls answer with a StartedRun, whose imageToolsId is what loopResult
 * takes to ask how the run stands. getHistoryList reads its reply in two steps, so that one
 * unreadable entry doesn't cost the whole page. The realtime calls stand apart and know no run
 * number.
 */
import {
  ImageGenAspectRatioEnum,
  ImageModelCapabilityEnum,
  PixverseQualityEnum,
  WorkflowTemplateEnum,
} from "../../data/records/config/generationOptions";
import { ImageGenStyleTypeEnum } from "../../data/records/config/ImageGenStyleTypeEnum";
import {
  anyJson,
  integer,
  lenientList,
  list,
  longId,
  openEnum,
  optional,
  type RecordOf,
  real,
  record,
  text,
} from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";
import { GenerationHistoryType } from "../history/GenerationHistoryType";
import { GenerationHistoryItem, GenerationRecord } from "./GenerationRecord";
import { CameraControlType, VideoMode } from "./VideoModel";

/** Without its number the run hasn't begun. The time is in seconds. */
const StartedRun = record("ImageToolsTaskInfo", { imageToolsId: longId, expectedTime: optional(integer) });
export type StartedRun = RecordOf<typeof StartedRun>;

/** The models that make pictures. */
export const ImageToolsTextToImageCmdModelType = {
  fluxPro: "flux_pro",
  fluxDev: "flux_dev",
  fluxSchnell: "flux_schnell",
  sdxl: "sdxl",
  sd3: "sd3",
  sd35: "sd3_5",
  dalle3: "dalle3",
  playground25: "playground2_5",
  ideogram2: "ideogram2",
  recraft3: "recraft3",
} as const;

/** The models that make videos. */
export const ImageToolsImageToVideoCmdModelType = {
  svd: "svd",
  kling: "kling",
  runway: "runway",
  minimax: "minimax",
  pixverse: "pixverse",
} as const;

/**
 * Spread into the picture request and, through video, into both video requests. createWorkflow
 * names its own taskUid and sends no taskType.
 */
const run = { taskUid: text, taskType: openEnum(ImageModelCapabilityEnum) };

/**
 * The reply holds a longId, and hasLongIds goes along with it in each call that answers with a
 * StartedRun.
 */
export const createTextToImage = serviceCall("POST", "/image_tools/text_to_image", {
  fields: {
    ...run,
    modelType: openEnum(ImageToolsTextToImageCmdModelType),
    prompt: text,
    aspectRatio: optional(openEnum(ImageGenAspectRatioEnum)),
    imageStyle: optional(openEnum(ImageGenStyleTypeEnum)),
    imageCount: optional(integer),
    originUrl: optional(text),
  },
  reply: StartedRun,
  hasLongIds: true,
});

/** Seconds and ratios are texts on the wire. */
const video = {
  ...run,
  modelType: openEnum(ImageToolsImageToVideoCmdModelType),
  mode: optional(openEnum(VideoMode)),
  duration: text,
  prompt: optional(text),
  negativePrompt: optional(text),
  quality: optional(openEnum(PixverseQualityEnum)),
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
  hasLongIds: true,
});

/**
 * Unlike in createImageToVideo, cfgScale may be missing here, so a model without that slider
 * simply sends none. A cameraControl needs both its range and its type.
 */
export const createTextToVideo = serviceCall("POST", "/image_tools/text_to_video", {
  fields: {
    ...video,
    aspectRatio: optional(openEnum(ImageGenAspectRatioEnum)),
    cameraControl: optional(record("CameraControlParam", { range: real, type: openEnum(CameraControlType) })),
    cfgScale: optional(text),
  },
  reply: StartedRun,
  hasLongIds: true,
});

/**
 * Both pictures are optional to this call. That there is at least one is checked in workflowArgs,
 * for runs that come from the history.
 */
export const createWorkflow = serviceCall("POST", "/image_tools/workflow", {
  fields: {
    extraImageUrl: optional(text),
    originUrl: optional(text),
    prompt: optional(text),
    taskUid: text,
    template: openEnum(WorkflowTemplateEnum),
  },
  reply: StartedRun,
  hasLongIds: true,
});

/** How a run stands. */
export const loopResult = serviceCall("POST", "/image_tools/loop_result", {
  fields: { imageToolsId: longId },
  reply: record("LoopResultData", { record: GenerationRecord }),
});

/**
 * The entries are taken as plain JSON at first, so that they can be counted before any of them is
 * dropped.
 */
const HistoryListData = record("HistoryListData", { historyList: optional(list(anyJson)) });
const runs = lenientList(GenerationHistoryItem);

/**
 * Paging has to go by count, not by the length of runs. If 3 of 20 entries can't be read, runs has
 * 17, but the next offset must still grow by 20, or the next page would bring some entries again.
 * A page with no readable run at all can also have more behind it.
 */
export interface HistoryPage {
  readonly runs: readonly GenerationHistoryItem[];
  /** How many the service has sent, with those that can't be read. Only none at all are the end. */
  readonly count: number;
}

/** Another client may have given the run no name. */
function withName(item: GenerationHistoryItem): GenerationHistoryItem {
  const { id, createInfo } = item;
  // The name is made from the id, so the same run gets the same one each time the list is loaded:
  // id 42 becomes "run:42". An empty name is replaced like a missing one. The item is copied, not
  // changed.
  return createInfo?.taskUid ? item : { ...item, createInfo: { ...createInfo, taskUid: `run:${id}` } };
}

export const getHistoryList = serviceCall("POST", "/image_tools/get_history_list", {
  fields: { category: openEnum(GenerationHistoryType), limit: integer, offset: integer },
  reply: {
    read(data): HistoryPage {
      // A reply without a list counts as an empty one, so its count is 0 and findInHistory stops
      // there.
      const { historyList = [] } = HistoryListData.read(data);
      return { runs: runs.read(historyList).map(withName), count: historyList.length };
    },
  },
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

/**
 * The picture's address comes with the reply itself, so there is nothing to ask loopResult for
 * afterwards.
 */
export const createRealtimeImage = serviceCall("POST", "/image_tools/realtime_image", {
  fields: { prompt: text, imageStyle: optional(text) },
  reply: record("RealtimeImage", { url: text, costTime: real }),
});
