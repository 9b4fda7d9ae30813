/*
 * Builds the body of the request that puts one question to one bot. The question's stored data
 * goes along with that bot's own description in `at_bot_info`, and the model and tools come from
 * the bot's tool data. A comparison calls this once per bot, so each body gets its own task and
 * item ids.
 */
import { BotToolData } from "../../../data/records/botParts";
import { type ChatBot, customBotFromChatBot } from "../../../data/records/ChatBot";
import { CustomBot } from "../../../data/records/CustomBot";
import type { MessageData } from "../../../data/records/MessageContent";
import type { ConversationEntity } from "../../../data/tables/coreTables";
import { ChatItemCmdItemType } from "../../../foundation/enumerations";
import { newItemId } from "../../newMessage";
import { requestedTools } from "../buildChatToolData";
import { GenerateCustomBotChatPromptCmdTaskType, newTask } from "../newTask";

/** Asks one of several bots. The service keeps nothing of it, so its items need no place in the conversation. */
export function buildCompareRequest(conversation: ConversationEntity, question: MessageData, bot: ChatBot): object {
  // An ordinary chat turns `is_incognito` from false into undefined, which JSON leaves out.
  // `at_bot_info` comes after the spread so that it replaces a bot that the question's data may
  // already name.
  return {
    ...newTask(GenerateCustomBotChatPromptCmdTaskType.chat),
    bot_uid: bot.uid,
    data: {
      conversation_id: conversation.id,
      is_incognito: conversation.isIncognito || undefined,
      items: [
        {
          data: { ...question.co?.data, at_bot_info: CustomBot.write(customBotFromChatBot(bot)) },
          item_id: newItemId(),
          item_type: ChatItemCmdItemType.question,
          parent_item_id: newItemId(),
        },
      ],
      pre_generated_reply_id: newItemId(),
      pre_parent_item_id: newItemId(),
      trigger_by: "auto",
      use_memory_suggestion: true,
      use_model: bot.toolData?.useModel,
      use_new_memory: true,
    },
    tool_data: BotToolData.write(requestedTools(bot.toolData)),
  };
}
