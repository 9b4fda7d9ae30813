/** The kinds of answers that the service keeps, by what they are about. */
export const EmbeddingReplyResultCacheCmdType = {
  readEnhance: "read_enhance",
  youtubeSummarize: "youtube_summarize",
  chatPdf: "chat_pdf",
} as const;

/** Which summary of a video is wanted. */
export const GenerateCmdTaskType = {
  youtubeSummarize: "youtube_summarize",
  bilibiliSummarize: "bilibili_summarize",
  youtubeSummarizeNoSubtitle: "youtube_summarize:no_subtitle",
  bilibiliSummarizeNoSubtitle: "bilibili_summarize:no_subtitle",
} as const;

/** How far the highlights of a video are. */
export const SegmentationResultDataStatus = {
  pending: "pending",
  processing: "processing",
  done: "done",
  failed: "failed",
  notFound: "not_found",
  summarizing: "summarizing",
} as const;
