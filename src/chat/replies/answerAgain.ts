/*
 * Chooses how to repeat an answer from the last message shown: a comparison is compared again, an
 * answer about a page is read again, and everything else, even an empty list, becomes a plain chat
 * reply.
 */
import type { ChatBot } from "../../data/records/ChatBot";
import { MessageType } from "../../foundation/enumerations";
import type { OpenConversation } from "../OpenConversation";
import { startComparison } from "./compare/startComparison";
import { startChatReply } from "./startChatReply";
import { startReadingReply } from "./startReadingReply";

/** Has the last question answered once more, in the way in which it was answered. */
export function answerAgain(conversation: OpenConversation, bot: ChatBot | undefined): Promise<void> {
  const last = conversation.messageList.shownItems.at(-1)?.data;
  if (last?.type === MessageType.compare) return startComparison(conversation, true);
  // A reading answer without a word in it doesn't count as one and falls through to the plain
  // reply.
  if (last?.type === MessageType.qaText && last.isReadEnhance && last.message) {
    return startReadingReply(conversation, bot);
  }
  return startChatReply(conversation, bot, {});
}
