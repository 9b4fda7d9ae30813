import type { TextMessageData } from "../../data/records/MessageContent";
import { hasToolsCapability } from "../../data/records/ModelInfo";
import { agentStatusList } from "../../data/records/messageParts";
import { AgentStatusType, AppBotUid } from "../../foundation/enumerations";
import type { ChatMessageList } from "../ChatMessageList";
import { chosenModel } from "./chosenOptions";

/** The bots that search the web by themselves. */
export const webSearchers: readonly string[] = [AppBotUid.persona, AppBotUid.genius];

/**
 * Whether the bot may search for its answer: not with a chosen model that lacks the tools for it, nor where the chat is
 * about one page or video.
 */
export function searchesTheWeb(botUid: string, messageList: ChatMessageList): boolean {
  const model = chosenModel(botUid);
  return webSearchers.includes(botUid) && (!model || hasToolsCapability(model)) && !beginsWithSummary(messageList);
}

/** A chat that goes on with a summary has it before the first question, below an opening and a link. */
function beginsWithSummary({ shownItems }: ChatMessageList): boolean {
  const place = shownItems.findIndex(
    ({ data }) => data && "isReadEnhance" in data && (data.isReadEnhance || data.isVideoSummary),
  );
  return place >= 0 && (place < 2 || shownItems.slice(0, place).every(({ isFromUser }) => !isFromUser));
}

export function hasSearched(answer: TextMessageData): boolean {
  return agentStatusList(answer).some(({ type }) => type === AgentStatusType.webSearch);
}
