import type { TextMessageData } from "../../data/records/MessageContent";
import { services } from "../../foundation/services";
import { findCustomBotModel, modelNameOf } from "./modelOfReply";
import { hasSearched, webSearchers } from "./searchesTheWeb";

/** A better way to answer the same question. */
export type RecommendedAction = "webSearch" | "strongerModel";

/** What could improve the newest answer, if anything: first a search, then the stronger model. */
export function recommendedAction(botUid: string, answer: TextMessageData): RecommendedAction | undefined {
  const { atBotInfo, error, isReadEnhance, isVideoSummary } = answer;
  if (!webSearchers.includes(botUid) || atBotInfo || error || isReadEnhance || isVideoSummary) return undefined;
  if (!hasSearched(answer)) return "webSearch";
  return canBeStronger(answer) ? "strongerModel" : undefined;
}

function canBeStronger(answer: TextMessageData): boolean {
  const { chatModel } = answer;
  const name = modelNameOf(answer);
  if (chatModel === undefined || name === undefined) return true;
  if (chatModel === "gpt_4o" || services.appConfigManager.findModel(chatModel)) return false;
  return !findCustomBotModel(name);
}
