import type { AtBotInfo } from "../data/records/AtBotInfo";
import type { ChatBot } from "../data/records/ChatBot";

/** A bot as the questions to it name it. */
export function addressedBot({ uid, name, logoUrl, toolData, botConfig }: ChatBot): AtBotInfo {
  return { uid, name, logoUrl, useMode: toolData?.useModel, usageModule: botConfig.modelOptions.usageModule };
}
