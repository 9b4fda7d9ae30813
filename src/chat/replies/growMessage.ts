import { withStep, withThinkingTime } from "../../data/records/agentSteps";
import type { TextMessageData } from "../../data/records/MessageContent";
import { agentStatusList, createdAtOf } from "../../data/records/messageParts";
import type { ChatStreamItem } from "./ChatStreamItem";

/** A reply with one more streamed item. Its first words end its thinking. */
export function grownBy(message: TextMessageData, item: ChatStreamItem): TextMessageData {
  const { text, agentStatus, sources, suggestions } = item;
  const grown = {
    ...message,
    message: message.message + text,
    agentStatuses: agentStatus ? withStep(agentStatusList(message), agentStatus) : message.agentStatuses,
    sources: sources ?? message.sources,
    suggestions: suggestions ?? message.suggestions,
  };
  return text && !message.message ? thoughtOut(grown) : grown;
}

/** Keeps how long the reply has thought, which the service may not tell. */
export function thoughtOut(message: TextMessageData): TextMessageData {
  const seconds = Math.trunc((Date.now() - createdAtOf(message)) / 1000);
  const { agentStatuses } = message;
  return agentStatuses ? { ...message, agentStatuses: withThinkingTime(agentStatuses, seconds) } : message;
}
