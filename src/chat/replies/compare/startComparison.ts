/*
 * Turns the last question into a comparison: it loads the bots on offer, settles which question
 * they answer, prepares a message with an empty answer per bot and hands a CompareReply to the
 * conversation. The order of `bots` ties it all together, since the reply asks by index and writes
 * into the answer at the same index.
 */
import { type ChatBot, customBotFromChatBot } from "../../../data/records/ChatBot";
import { CompareBotData } from "../../../data/records/ChatItemData";
import type { CompareMessageData, MessageData } from "../../../data/records/MessageContent";
import { ChatItemCmdItemType, ChatItemDataType, MessageType } from "../../../foundation/enumerations";
import { logWarning } from "../../../foundation/log/logger";
import { networkErrorText } from "../../../l10n/texts";
import { questionData } from "../../input/questionData";
import { NotSentError } from "../../NotSentError";
import { newItemId, newMessage } from "../../newMessage";
import type { OpenConversation } from "../../OpenConversation";
import { postStream } from "../postStream";
import { questionAgain } from "../questionAgain";
import { buildCompareRequest } from "./buildCompareRequest";
import { CompareReply } from "./CompareReply";
import { loadOfferedBots } from "./offeredBots";

/**
 * Asks all bots on offer the last question, side by side. They answer it as a new question below the last answer, or
 * once more where it stands.
 */
export async function startComparison(conversation: OpenConversation, again = false): Promise<void> {
  const { record, messageList } = conversation;
  const bots = await loadOfferedBots(record.botUid);
  // The caller hears of this as an error, whereas a missing question below is only logged.
  if (!bots.length) throw new NotSentError(networkErrorText());
  const shown = messageList.shownItems.flatMap(({ data }) => data ?? []);
  const asked = messageList.lastQuestion?.data;
  // This also catches a chat without a question, where `asked` is undefined.
  if (asked?.type !== MessageType.qaText) {
    logWarning("message", "compareAnswer lastMessage is null or not user message");
    return;
  }
  // After q1 and a1, a new comparison copies q1 under a1. With `again`, q1 itself is the parent of
  // the answers.
  const question = again ? asked : copyBelow(shown.at(-1)!, asked);
  const message = newMessage({
    conversationId: record.id,
    itemType: ChatItemCmdItemType.reply,
    parentItemId: question.co?.itemId,
    data: {
      content: "",
      type: ChatItemDataType.compare,
      compare_payload: bots.map((bot) => CompareBotData.write(emptyAnswer(record.id, bot))),
    },
    userId: question.co?.userId,
  }) as CompareMessageData;
  // With `again`, what follows the question is left out: for q1, a1, q2, a2 and q2 asked, the
  // slice ends at 3 and keeps q1, a1, q2. `indexOf` compares by identity, so `asked` has to be the
  // very object in `shown`.
  const reply = new CompareReply(conversation, {
    message,
    ask: (index) => postStream("/custom_bot/compare_chat", buildCompareRequest(record, question, bots[index]!)),
    before: again ? shown.slice(0, shown.indexOf(asked) + 1) : [...shown, question],
  });
  // A repeated question already stands in the conversation, so only the new message is added.
  await conversation.startReply(reply, again ? [message] : [question, message]);
}

function copyBelow({ co }: MessageData, asked: MessageData): MessageData {
  return newMessage({
    conversationId: co?.conversationId,
    itemType: ChatItemCmdItemType.question,
    parentItemId: co?.itemId,
    data: questionData(questionAgain(asked)),
    userId: co?.userId,
  });
}

function emptyAnswer(conversationId: string, bot: ChatBot): CompareBotData {
  return {
    conversationId,
    data: {
      content: "",
      atBotInfo: customBotFromChatBot(bot),
      useModel: bot.botConfig.modelOptions.usageModule,
    },
    itemId: newItemId(),
    itemType: ChatItemCmdItemType.reply,
    parentItemId: newItemId(),
    summary: "",
  };
}
