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
export function searchesTheWeb(botUid: string, { shownItems }: ChatMessageList): boolean {
  const model = chosenModel(botUid);
  const isReading = shownItems
    .slice(0, 2)
    .some(({ data }) => data && "isReadEnhance" in data && (data.isReadEnhance || data.isVideoSummary));
  return webSearchers.includes(botUid) && (!model || hasToolsCapability(model)) && !isReading;
}

export function hasSearched(answer: TextMessageData): boolean {
  return agentStatusList(answer).some(({ type }) => type === AgentStatusType.webSearch);
}
