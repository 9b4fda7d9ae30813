import type { TextMessageData } from "../../data/records/MessageContent";
import { agentStatusList } from "../../data/records/messageParts";
import { AgentStatusType, AppBotUid } from "../../foundation/enumerations";
import type { ChatMessageList } from "../ChatMessageList";

/** The bots that search the web by themselves. */
export const webSearchers: readonly string[] = [AppBotUid.persona, AppBotUid.genius];

/** Not where the chat is about one page or video. */
export function searchesTheWeb(botUid: string, { shownItems }: ChatMessageList): boolean {
  const isReading = shownItems
    .slice(0, 2)
    .some(({ data }) => data && "isReadEnhance" in data && (data.isReadEnhance || data.isVideoSummary));
  return webSearchers.includes(botUid) && !isReading;
}

export function hasSearched(answer: TextMessageData): boolean {
  return agentStatusList(answer).some(({ type }) => type === AgentStatusType.webSearch);
}
