import type { ChatViewModel } from "../../chat/ChatViewModel";
import { AppBotUid } from "../../foundation/enumerations";
import { readSetting } from "../../foundation/storage/readSetting";

/** The uid of the voice that reads a chat's answers: the bot's own one, or else the one from the settings. */
export function readAloudVoiceFor({ botUid, bot }: Pick<ChatViewModel, "botUid" | "bot">): string {
  const own = botUid === AppBotUid.persona ? readSetting("tessorVoice") : bot?.voice;
  return own || readSetting("chatVoiceSetting");
}
