/*
 * Turns one question and its options into the body of a chat request, together with the empty
 * message that the answer will fill. Both carry the same item id, which ties the streamed text to
 * its row. Earlier messages are translated one by one into the service's item format, questions by
 * their stored data and answers by their kind. An answer that is to be replaced goes last and
 * marks the request as a repeat.
 */
import { AtBotInfo } from "../../data/records/AtBotInfo";
import type { BotToolData } from "../../data/records/botParts";
import { parentItemIdOf } from "../../data/records/ChatItem";
import { KnowledgeSourceKey } from "../../data/records/KnowledgeSource";
import type { MessageData } from "../../data/records/MessageContent";
import { sentErrorText } from "../../data/records/MessageError";
import type { ConversationEntity } from "../../data/tables/coreTables";
import { ChatItemCmdItemType, ChatItemDataType, MessageSender, MessageType } from "../../foundation/enumerations";
import { newMessage } from "../newMessage";
import { buildChatToolData } from "./buildChatToolData";
import { itemDataOf } from "./itemDataOf";
import { GenerateCustomBotChatPromptCmdTaskType, newTask } from "./newTask";
import type { ReplyOptions } from "./ReplyOptions";

/** One question and how it is to be answered. */
export interface ChatTurn extends ReplyOptions {
  readonly question: MessageData;
  /** The answer that another one is wanted for. */
  readonly replaced?: MessageData;
  /** What the service may not have yet, down to the question. Oldest first. */
  readonly unknown: readonly MessageData[];
}

/** The search in the user's notes is a skill, not a source. */
const sentSources: readonly unknown[] = Object.values(KnowledgeSourceKey).filter(
  (key) => key !== KnowledgeSourceKey.myMemo,
);

/** The request for an answer, and the empty answer with the id that the service will know it by. */
export function buildChatRequest(
  conversation: ConversationEntity,
  turn: ChatTurn,
  tools?: BotToolData,
): { request: object; message: MessageData } {
  const { question, replaced, unknown, chatModel, useModel, knowledgeSource } = turn;
  // An explicitly chosen bot wins. Otherwise a repeat stays with the bot of the replaced answer,
  // and if that names none, the question's bot isn't consulted.
  const atBotInfo = turn.atBot ?? (replaced ?? question).atBotInfo;
  const questionId = question.co?.itemId;
  const message = newMessage({
    conversationId: conversation.id,
    itemType: ChatItemCmdItemType.reply,
    parentItemId: questionId,
    data: {
      type: "text",
      content: "",
      at_bot_info: atBotInfo && AtBotInfo.write(atBotInfo),
      chat_model: chatModel,
      use_model: useModel,
    },
    userId: question.co?.userId,
  });
  // A source outside the sent ones, such as the user's notes, becomes undefined and so drops out
  // of the JSON; the notes are asked for through the tool data instead.
  const request = {
    ...newTask(GenerateCustomBotChatPromptCmdTaskType.chatWithCustomBot),
    bot_uid: conversation.botUid,
    data: {
      conversation_id: conversation.id,
      is_incognito: conversation.isIncognito,
      items: [...unknown.map((each) => requestItem(each)), ...(replaced ? [replacedItem(replaced, chatModel)] : [])],
      knowledge_source: sentSources.includes(knowledgeSource) ? knowledgeSource : undefined,
      pre_generated_reply_id: message.co?.itemId,
      pre_parent_item_id: questionId,
      trigger_by: replaced && "answer_again",
      use_memory_suggestion: true,
      use_model: useModel ?? "",
      use_new_memory: true,
    },
    tool_data: buildChatToolData(tools, turn),
  };
  return { request, message };
}

/**
 * Written after the spread, the two extra fields win over fields of the same name in the answer's
 * own data. The question_id holds the item id of the answer itself.
 */
function replacedItem(reply: MessageData, chatModel: string | undefined): object {
  return requestItem(reply, { ...replyJson(reply), question_id: reply.co?.itemId, chat_model: chatModel });
}

/**
 * Data passed in takes the place of what would be derived from the message. Missing ids and
 * summaries are sent as empty strings, not left out.
 */
function requestItem(message: MessageData, data?: object) {
  const { sender, co } = message;
  const isQuestion = sender === MessageSender.user;
  return {
    data: data ?? (isQuestion ? (co?.data ?? {}) : replyJson(message)),
    item_id: co?.itemId ?? "",
    item_type: isQuestion ? ChatItemCmdItemType.question : ChatItemCmdItemType.reply,
    parent_item_id: parentItemIdOf(co) ?? "",
    summary: co?.summary ?? "",
  };
}

/**
 * The order of the checks matters. Comparisons and reading answers with text keep their full data
 * even if they ended with an error, whereas a plain answer with an error is sent as that error
 * alone, without the words that had arrived. Other kinds of message yield an empty object.
 */
function replyJson(reply: MessageData): object {
  if (reply.type === MessageType.compare) return itemDataOf(reply);
  if (reply.type === MessageType.qaText && reply.isReadEnhance && reply.message) return itemDataOf(reply);
  if (reply.error) return { type: ChatItemDataType.error, content: sentErrorText(reply.error) };
  if (reply.type !== MessageType.qaText) return {};
  return { type: "text", content: reply.message, at_bot_info: reply.atBotInfo && AtBotInfo.write(reply.atBotInfo) };
}
