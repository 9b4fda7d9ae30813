import { useEffect } from "react";
import type { ChatBot } from "../../data/records/ChatBot";
import { AppBotUid } from "../../foundation/enumerations";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { isAtLeast, useWindowSize } from "../../ui/viewport";

const recommendedBotUid = "KRunybCz";

/** The bots that the user talked to last, without the persona. Before there are any, a recommended one. */
export function useRecentBots(): readonly ChatBot[] {
  const { recent, botsByUid } = useNotifier(services.userBotsManager.userBots);
  const { width } = useWindowSize();
  const isNew = recent.length === 0;
  useEffect(() => {
    if (isNew) void services.userBotsManager.findChatBotByUid(recommendedBotUid, true);
  }, [isNew]);
  const recommended = botsByUid.get(recommendedBotUid);
  if (isNew) return recommended ? [recommended] : [];
  return recent.filter(({ uid }) => uid !== AppBotUid.persona).slice(0, isAtLeast(width, "medium") ? 6 : 3);
}
