import { ImageModelCapabilityEnum } from "../../data/records/config/generationOptions";
import { flag, integer, lenient, list, openEnum, optional, type RecordOf, record, text } from "../../foundation/record";
import { withoutQuery } from "../../foundation/requests/webAddresses";
import { GenerationHistoryType } from "../history/GenerationHistoryType";
import { ImageToolsParams } from "./ImageToolsParams";

/** What a run has made. One picture stands in `cdnUrl`, several stand in the lists, each with its small one. */
const GenerationResult = record("GenerationResult", {
  cdnUrl: optional(text),
  cdnUrlList: optional(list(text)),
  errorMsg: optional(text),
  filename: optional(text),
  filenameList: optional(list(text)),
  objectUrl: optional(text),
  objectUrlList: optional(list(text)),
  targetUrl: optional(text),
  targetUrlList: optional(list(text)),
  thumbnailUrl: lenient(text),
  thumbnailUrlList: lenient(list(text)),
});

const fields = {
  /** The service's number of the run. */
  id: text,
  userId: integer,
  /** ISO 8601, as `updatedAt`, which may be empty. */
  createdAt: text,
  updatedAt: text,
  /** Also "workflow", or one that this version doesn't know. */
  taskType: openEnum(ImageModelCapabilityEnum),
  result: optional(GenerationResult),
  /** 0 when it is done, -1 while it runs, else why it failed. */
  resultCode: integer,
};

/** The service's record of one run. */
export const GenerationRecord = record("GenerationRecord", fields);
export type GenerationRecord = RecordOf<typeof GenerationRecord>;

/** The same as the history lists it: it also tells how the run was asked for. */
export const GenerationHistoryItem = record("GenerationHistoryItem", {
  ...fields,
  category: text,
  createInfo: lenient(ImageToolsParams),
  expectWaitTime: optional(integer),
  hasWaterMark: optional(flag),
  waitNumber: optional(integer),
});
export type GenerationHistoryItem = RecordOf<typeof GenerationHistoryItem>;

export const runningCode = -1;

const filmName = /\.(?:mp4|m4v|mov|webm)$/i;

/** Of a kind that this version doesn't know, the category tells it, or the name of the file. */
export function isVideoRun(run: Pick<GenerationHistoryItem, "taskType" | "category" | "result">): boolean {
  const { taskType, category } = run;
  if (taskType.endsWith("_to_video") || category === GenerationHistoryType.video) return true;
  return resultPictures(run).some(({ url }) => filmName.test(withoutQuery(url)));
}

export interface ResultPicture {
  readonly url: string;
  /** A small one, which stands in until the picture is there. */
  readonly thumbnail?: string | undefined;
}

/** All that a run has made, in its order and each once. */
export function resultPictures({ result = {} }: Pick<GenerationRecord, "result">): readonly ResultPicture[] {
  const { cdnUrl, cdnUrlList = [], thumbnailUrl, thumbnailUrlList = [] } = result;
  const several = cdnUrlList
    .map((url, index) => ({ url, thumbnail: thumbnailUrlList[index] || undefined }))
    .filter(({ url }, index) => cdnUrlList.indexOf(url) === index);
  return several.length || !cdnUrl ? several : [{ url: cdnUrl, thumbnail: thumbnailUrl || undefined }];
}

/** Which of them is in front at first: the one that the service names by itself. */
export function frontPicture(record: GenerationRecord): number {
  const { cdnUrl } = record.result ?? {};
  return Math.max(
    0,
    resultPictures(record).findIndex(({ url }) => url === cdnUrl),
  );
}
