import type { ChatBot } from "../../data/records/ChatBot";
import { services } from "../../foundation/services";

/** Begins a chat with the bot. `event` is reported, and tells from which list. */
export function openBotFromList(event: string, bot: ChatBot): Promise<void> {
  services.eventTracker.reportEvent(event, { bot_id: bot.uid });
  return services.openChat({ botUid: bot.uid, bot });
}
