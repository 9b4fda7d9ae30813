import type { AtBotInfo } from "../../data/records/AtBotInfo";
import type { ModelInfo } from "../../data/records/ModelInfo";
import { AppBotUid } from "../../foundation/enumerations";
import { services } from "../../foundation/services";
import type { ReplyOptions } from "./ReplyOptions";

/** The model that the user has chosen for chats with this bot. Only the persona's have a choice. */
export function chosenModel(botUid: string): ModelInfo | undefined {
  return botUid === AppBotUid.persona ? services.appConfigManager.selectedModel.value : undefined;
}

/** What the user has chosen for all chats with the persona. It doesn't count for a question to another bot. */
export function chosenOptions(
  botUid: string,
  atBot: AtBotInfo | undefined,
): Pick<ReplyOptions, "chatModel" | "knowledgeSource"> {
  if (botUid !== AppBotUid.persona || atBot) return {};
  const { selectedKnowledgeSource } = services.appConfigManager;
  return { chatModel: chosenModel(botUid)?.key, knowledgeSource: selectedKnowledgeSource.value?.key };
}
