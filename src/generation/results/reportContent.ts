import { commentFeedback, FeedbackTargetType, feedbackGenResult } from "../../data/requests/resultFeedback";
import { text } from "../../l10n/texts";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { coverWhile } from "../../ui/overlay/showLoading";
import { showToast } from "../../ui/overlay/showToast";

/** Tells the service that something is wrong with what a run has made, and the user whether it knows. */
export async function reportContent(targetId: string): Promise<void> {
  if (await coverWhile(report(targetId))) showToast(text("thanksForFeedback"), { icon: "v3/fill/heart" });
}

async function report(targetId: string): Promise<boolean> {
  const rating = await feedbackGenResult({ targetType: FeedbackTargetType.artistItem, targetId, like: false });
  if (commonHandleRespError(rating)) return false;
  const comment = await commentFeedback({ id: rating.data.id, comment: "report", commentType: "report" });
  return !commonHandleRespError(comment);
}
