import type { ChatBot } from "../../../data/records/ChatBot";
import { services } from "../../../foundation/services";
import { chosenModel } from "../chosenOptions";

/** The bots that can answer beside this one: not itself, and not the model that the user has chosen for the chat. */
export function offeredBots(
  bots: readonly ChatBot[] | undefined,
  chatBotUid: string,
  answeredBy = chatBotUid,
): readonly ChatBot[] {
  const modelName = chosenModel(chatBotUid)?.name;
  return (bots ?? []).filter(({ uid, name }) => uid !== answeredBy && name !== modelName);
}

/** The same as the service has them now, if none are known yet. */
export async function loadOfferedBots(chatBotUid: string): Promise<readonly ChatBot[]> {
  const { userBotsManager } = services;
  if (!userBotsManager.compareBots.value) await userBotsManager.loadCompareBots();
  return offeredBots(userBotsManager.compareBots.value, chatBotUid);
}
