import type { ChatBot } from "../../data/records/ChatBot";
import { services } from "../../foundation/services";

/** What every list does when the user sets a bot's star or takes it away. */
export function setBotFavorite(bot: ChatBot, mark: boolean): void {
  services.eventTracker.reportEvent(mark ? "my_bots_favorite_click" : "my_bots_unfavorite_click");
  void services.userBotsManager.pinBot(bot, mark);
}
