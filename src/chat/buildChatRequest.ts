import { AtBotInfo } from "../data/records/AtBotInfo";
import type { BotToolData } from "../data/records/botParts";
import type { MessageData, TextMessageData } from "../data/records/MessageContent";
import { textMessageDataInit } from "../data/records/messageDataInit";
import type { ConversationEntity } from "../data/tables/coreTables";
import { clientLocale } from "../foundation/device/clientLocale";
import { ChatItemCmdItemType, MessageSender, MessageType } from "../foundation/enumerations";
import { services } from "../foundation/services";
import { buildChatToolData } from "./buildChatToolData";
import { messageErrorText } from "./messageErrors";
import { parentItemIdOf, rootId } from "./messageTree";
import { newChatItem } from "./newChatItem";
import { newId } from "./newId";

/** One question and the place for its answer. */
export interface ChatTurn {
  readonly conversation: ConversationEntity;
  readonly question: MessageData;
  /** The message that the question hangs under. Absent at the conversation's beginning. */
  readonly above?: MessageData;
  /** The latest turns that ended before the service kept an answer, oldest first. */
  readonly unanswered?: readonly MessageData[];
  /** The answer that another one is wanted for. */
  readonly replaced?: MessageData;
  readonly tools?: BotToolData;
  readonly useModel?: string;
  readonly webSearch: boolean;
}

/** The request for an answer, and the empty answer with the id that the service will know it by. */
export function buildChatRequest(turn: ChatTurn): { request: object; reply: TextMessageData } {
  const { conversation, question, replaced, useModel } = turn;
  const { atBotInfo } = replaced ?? question;
  const { chatModel } = question;
  const questionId = question.co?.itemId ?? "";
  const replyId = newId("item");
  const co = newChatItem({
    conversationId: conversation.id,
    itemId: replyId,
    itemType: ChatItemCmdItemType.reply,
    parentItemId: questionId,
    data: { at_bot_info: atBotInfo && AtBotInfo.write(atBotInfo), chat_model: chatModel, use_model: useModel },
    userId: question.co?.userId,
  });
  const request = {
    bot_uid: conversation.botUid,
    data: {
      conversation_id: conversation.id,
      is_incognito: conversation.isIncognito,
      items: requestItems(turn),
      pre_generated_reply_id: replyId,
      pre_parent_item_id: questionId,
      trigger_by: replaced && "answer_again",
      use_memory_suggestion: true,
      use_model: useModel ?? "",
      use_new_memory: true,
    },
    language: services.configManager.readConfigValue("currentRespondLanguage", "auto"),
    locale: clientLocale(),
    task_type: "chat_with_custom_bot",
    task_uid: newId("task"),
    tool_data: buildChatToolData(turn.webSearch, turn.tools),
  };
  const reply = textMessageDataInit({ sender: MessageSender.bot, message: "", atBotInfo, chatModel, co });
  return { request, reply: { ...reply, useModel } };
}

/** The newest message, behind the one before it if the service may not have that yet. */
function requestItems({ above, question, replaced, unanswered = [] }: ChatTurn): object[] {
  if (unanswered.length > 0) return [...unanswered.map(requestItem), requestItem(question)];
  const before = replaced ? question : above;
  const latest = replaced ? replacedItem(replaced, question) : requestItem(question);
  // The opening message was made on the device, and a question without an answer may not have arrived.
  const mayBeUnknown = parentItemIdOf(before?.co) === rootId || (replaced && lacksAnswer(replaced));
  return before && mayBeUnknown ? [requestItem(before), latest] : [latest];
}

/** The reply failed, or the app ended before its first word. */
export function lacksAnswer(reply: MessageData): boolean {
  return reply.error !== undefined || (reply.type === MessageType.qaText && reply.message === "");
}

function replacedItem(reply: MessageData, { chatModel }: MessageData): object {
  const data = { ...replyJson(reply), question_id: reply.co?.itemId, chat_model: chatModel };
  return { ...requestItem(reply), data };
}

function requestItem({ sender, co }: MessageData) {
  return {
    data: co?.data ?? {},
    item_id: co?.itemId ?? "",
    item_type: sender === MessageSender.user ? ChatItemCmdItemType.question : ChatItemCmdItemType.reply,
    parent_item_id: parentItemIdOf(co) ?? "",
    summary: co?.summary ?? "",
  };
}

function replyJson(reply: MessageData): object {
  if (reply.error) return { type: "error", content: messageErrorText(reply.error) };
  if (reply.type !== MessageType.qaText) return {};
  return { type: "text", content: reply.message, at_bot_info: reply.atBotInfo && AtBotInfo.write(reply.atBotInfo) };
}
