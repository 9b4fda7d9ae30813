/*
 * Builds the sections of the bot picker from the user's lists, a chat and a keyword. It only reads
 * what it is given, and leaves out sections without bots.
 */
import { builtInPersonaBot } from "../../data/records/builtInPersonaBot";
import type { ChatBot } from "../../data/records/ChatBot";
import { AppBotUid } from "../../foundation/enumerations";
import { foldCase } from "../../foundation/values/foldCase";
import { text } from "../../l10n/texts";
import type { BotSection } from "../lists/BotSection";
import type { UserBots } from "../UserBots";

const mostRecent = 10;

/** The bots that can be mentioned in a chat with the given one: those used last, then the favourites. */
export function pickerSections({ recent, pinned }: UserBots, botUid: string, keyword: string): BotSection[] {
  const matches = ({ name }: ChatBot) => foldCase(name).includes(foldCase(keyword));
  // The persona is refused here because it is added by hand below.
  const isOffered = (bot: ChatBot) =>
    bot.botConfig.uiOptions.allowAt === true && bot.uid !== botUid && bot.uid !== AppBotUid.persona && matches(bot);
  // Filtering comes before the cut, so refused bots do not use up any of the ten places.
  const recents = recent.filter(isOffered).slice(0, mostRecent);
  // `includes` compares objects, so both lists must hold the same record for a bot.
  const favorites = pinned.filter((bot) => isOffered(bot) && !recents.includes(bot));
  const persona = builtInPersonaBot();
  if (botUid !== persona.uid && matches(persona)) favorites.unshift(persona);
  const sections: BotSection[] = [
    { title: text("recent"), bots: recents },
    { title: text("favoritesTab"), bots: favorites, swipe: "favorite" },
  ];
  return sections.filter(({ bots }) => bots.length > 0);
}
