/*
 * Builds a constant bot in code, with a configuration in the shape that the `BotConfig` record
 * describes.
 */
import { AppBotUid } from "../../foundation/enumerations";
import type { ChatBot } from "./ChatBot";

/** The app's own bot, which exists without the service. */
export function builtInPersonaBot(): ChatBot {
  // Each call makes a new object, so a caller that changes its bot doesn't affect others. The five
  // UI flags that aren't set, such as `allowReading`, are undefined rather than false.
  return {
    uid: AppBotUid.persona,
    name: "Tessor",
    hasKnowledgeBase: false,
    botConfig: {
      homeViewOptions: { welcomeMsgStreamTime: 2 },
      modelOptions: { allowGpt4: true, sendTaskType: "chat", usageModule: "basic_query" },
      uiOptions: {
        allowAt: true,
        allowChatFile: true,
        allowChatImage: true,
        allowChatPdf: true,
        allowCompare: true,
        allowIntent: true,
        allowMention: true,
        allowPromptLibrary: true,
        allowSelectRespLang: true,
        allowVoiceResponse: true,
      },
    },
  };
}
