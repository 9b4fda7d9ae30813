import { flag, longId, openEnum, optional, record, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";

export const FeedbackTargetType = {
  chatItem: "chat_item",
  artistItem: "artist_item",
  agentItem: "agent_item",
  newSearch: "new_search",
} as const;

/** Says whether something that the service has made is good. The reply's id is that of the rating. */
export const feedbackGenResult = serviceCall("POST", "/task/feedback_gen_result_v2", {
  fields: { groupId: optional(text), targetType: openEnum(FeedbackTargetType), targetId: text, like: flag },
  wholeReply: record("GenResultFeedbackReply", { id: longId }),
  hasLongIds: true,
});

/** Adds a reason to such a rating. */
export const commentFeedback = serviceCall("POST", "/task/comment_feedback_v2", {
  fields: { id: longId, comment: text, commentType: openEnum({ chat: "chat", report: "report" }) },
});
