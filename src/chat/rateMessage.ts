/*
 * Records a thumbs up or down locally first and only then tells the service, so what reads the
 * ratings needn't wait for the network. A like, or a reply without a usable feedback id, ends with
 * a toast; a dislike first opens the sheet for details.
 */
import { FeedbackTargetType, feedbackGenResult } from "../data/requests/resultFeedback";
import { services } from "../foundation/services";
import { text } from "../l10n/texts";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { showDislikeFeedbackSheet } from "../ui/feedback/showDislikeFeedbackSheet";
import { showToast } from "../ui/overlay/showToast";
import type { ChatViewModel } from "./ChatViewModel";

/** Says whether an answer is good. Once the service has heard of a bad one, the user can say what is wrong with it. */
export async function rateMessage(chat: ChatViewModel, itemId: string, like: boolean): Promise<void> {
  const { id: conversationId, isIncognito } = chat.conversation;
  const rating = like ? "like" : "dislike";
  const { messageRatings } = services;
  messageRatings.rate(itemId, rating);
  if (!isIncognito) {
    void services.chatItemStore.updateMessageLikeRecord({ convId: conversationId, msgUid: itemId, likeRecord: rating });
  }
  const reply = await feedbackGenResult({
    groupId: conversationId,
    targetType: FeedbackTargetType.chatItem,
    targetId: itemId,
    like,
  });
  if (commonHandleRespError(reply)) return;
  if (!like && Number(reply.data.id) > 0) {
    // The user may have changed the rating, or left the chat, while the request ran. Then the
    // sheet would ask about a dislike that no longer holds, so it stays away, and the thanks with
    // it.
    const isRatedAnew = messageRatings.value.get(itemId) !== rating;
    if (chat.disposed || isRatedAnew) return;
    await showDislikeFeedbackSheet({ conversationId, targetId: itemId, feedbackId: reply.data.id });
  }
  showToast(text("thanksForFeedback"), { icon: "v3/fill/heart" });
}
