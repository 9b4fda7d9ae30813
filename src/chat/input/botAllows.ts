/*
 * Tells from a chat's bot what may be attached to a question. Both checks refuse while the bot is
 * undefined, and both let the persona through whatever its options say.
 */
import { type ChatBot, chatBotAcceptsFiles } from "../../data/records/ChatBot";
import { AppBotUid } from "../../foundation/enumerations";

/** Nothing can be attached before the bot is known. */
export function botAllowsImages(bot: ChatBot | undefined): boolean {
  // A missing bot or missing options yield an empty object, so both flags are undefined and fail
  // the comparison with true.
  const { allowChatFile, allowChatImage } = bot?.botConfig.uiOptions ?? {};
  return bot?.uid === AppBotUid.persona || allowChatFile === true || allowChatImage === true;
}

export function botAllowsFiles(bot: ChatBot | undefined): boolean {
  return bot !== undefined && (bot.uid === AppBotUid.persona || chatBotAcceptsFiles(bot));
}
