import type { ChatBot } from "../../data/records/ChatBot";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";

/** The user's bots with the keyword in their names, as far as the device knows them. */
export function useFoundBots(keyword: string): readonly ChatBot[] {
  const { userBotsManager } = services;
  return useNotifier(userBotsManager.userBots, () => (keyword ? userBotsManager.searchLocalBots(keyword, true) : []));
}
