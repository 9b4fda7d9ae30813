/*
 * Looks up a bot by its uid, and gives undefined when the request fails, so a caller has to be
 * ready for a missing bot.
 */
import type { ChatBot } from "../data/records/ChatBot";
import { CustomBot } from "../data/records/CustomBot";
import { AppBotUid } from "../foundation/enumerations";
import { services } from "../foundation/services";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { builtInPersonaBot } from "./builtInPersonaBot";

/** The app's own bot comes at once, any other one from the service. */
export async function findChatBotByUid(uid: string): Promise<ChatBot | undefined> {
  if (uid === AppBotUid.persona) return builtInPersonaBot();
  const reply = await services.apiClient.executeRequest("POST", "/custom_bot/get_bot_detail", {
    parameters: { uid },
    convert: ({ data }): ChatBot => CustomBot.read(data),
  });
  // The reply goes through the shared error handling first, and its data counts only if no error
  // was found there.
  return commonHandleRespError(reply, false) ? undefined : reply.data;
}
