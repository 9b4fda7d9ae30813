import type { AtBotInfo } from "../../data/records/AtBotInfo";
import { services } from "../../foundation/services";
import type { ChatViewModel } from "../ChatViewModel";
import { chosenModel } from "./chosenOptions";
import { startComparison } from "./compare/startComparison";
import { questionAgain } from "./questionAgain";
import type { ReplyOptions } from "./ReplyOptions";
import type { RecommendedAction } from "./recommendedAction";
import { searchesTheWeb } from "./searchesTheWeb";
import { startChatReply } from "./startChatReply";

const strongerModel = { useModel: "gpt-4", chatModel: "gpt_4o" } satisfies ReplyOptions;

/** Asks the last question anew, of this bot. */
export function askBotAgain(chat: ChatViewModel, atBot: AtBotInfo): void {
  services.eventTracker.reportEvent("chat_compare_answer_click", { bot_id: atBot.uid });
  askAnew(chat, { atBot });
}

/** Has all bots on offer answer the last question side by side. */
export function compareWithAllBots(chat: ChatViewModel): void {
  services.eventTracker.reportEvent("chat_compare_answer_all_click");
  chat.ask((conversation) => startComparison(conversation));
}

/** Answers the last question in the better way. Where that way isn't open to its answer, the question is asked anew. */
export function takeRecommendedAction(chat: ChatViewModel, action: RecommendedAction): void {
  const { botUid, messageList } = chat;
  services.readAloud.stop();
  const type = action === "webSearch" ? "web_search" : "gpt4";
  chat.trackChatEvent("chat_message_action_web_search_click");
  services.eventTracker.reportEvent("chat_message_recommend_action_click", { action_type: type });
  const model = chosenModel(botUid)?.key;
  if (!searchesTheWeb(botUid, messageList) || model === "gemini_1.5_pro") {
    askAnew(chat, { chatModel: strongerModel.chatModel, webSearch: "forced" });
    return;
  }
  const answeredBy = action === "strongerModel" ? strongerModel : { chatModel: model };
  chat.ask((conversation) => startChatReply(conversation, chat.bot, { ...answeredBy, webSearch: "forced" }));
}

/** Sends an instruction about the last answer to the bot that wrote it. What the user is typing stays as it is. */
export function sendAdjustmentText(chat: ChatViewModel, text: string): void {
  if (chat.disposed) return;
  const atBot = chat.messageList.shownItems.at(-1)?.data?.atBotInfo;
  chat.ask((conversation) => startChatReply(conversation, chat.bot, { text, atBot }));
}

function askAnew(chat: ChatViewModel, options: ReplyOptions): void {
  const asked = chat.messageList.lastQuestion?.data;
  if (asked) {
    chat.ask((conversation) => startChatReply(conversation, chat.bot, { ...questionAgain(asked), ...options }));
  }
}
