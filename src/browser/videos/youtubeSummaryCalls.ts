/*
 * Holds the calls to the service that the summary task makes: the lookup of a stored summary, the
 * question for the highlights, and the request to summarise a video without subtitles. The first
 * two declare their fields and replies as records, while the last passes its request on as it is.
 */
import { VideoHighlight } from "../../data/records/VideoHighlight";
import { list, openEnum, optional, record, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";
import { services } from "../../foundation/services";
import { EmbeddingReplyResultCacheCmdType, SegmentationResultDataStatus } from "./summaryKinds";

/** What the service has kept of the same content. With a conversation's id it also notes that this is about it. */
export const getExistResult = serviceCall("POST", "/youtube_summarize/get_exist_result", {
  fields: { type: openEnum(EmbeddingReplyResultCacheCmdType), contentHash: text, extId: text, conversationId: text },
  reply: optional(record("ExistResultData", { summary: text, segmentationInfo: optional(list(VideoHighlight)) })),
});

/** How far the highlights are. */
export const loopSegmentationResult = serviceCall("POST", "/youtube_summarize/loop_segmentation_result", {
  fields: { videoId: text, taskUid: text },
  reply: record("SegmentationResult", {
    status: openEnum(SegmentationResultDataStatus),
    items: optional(list(VideoHighlight)),
    summaryResult: text,
  }),
});

const TaskCreated = record("TaskCreatedData", { uid: text });

/**
 * The caller puts its own task_uid into the request and polls with that, so the uid in the reply
 * only shows that the task was accepted.
 */
export const generateWithoutSubtitle = (request: object) =>
  services.apiClient.executeRequest("POST", "/youtube_summarize/generate_without_subtitle", {
    parameters: request,
    convert: ({ data }) => TaskCreated.read(data),
  });
